/*
 * Encrypts and decrypts with a key and vector that the first call derives from password and salt.
 */
#include "framework/ResourceLoader/QelFileCipher.h"

#include "engine/base/Crypto.h"

namespace Qel {

void QelFileCipher::EnsureKey() const
{
    std::call_once(mIsStretched, [this] {
        // One stretch yields 48 bytes: the first 32 are the key, the last 16 the vector.
        const std::string bytes = Engine::StretchPassword(mPassword, mSalt, 10000, 32 + 16);
        mKey = bytes.substr(0, 32);
        mVector = bytes.substr(32);
    });
}

std::string QelFileCipher::Encrypt(std::string_view bytes) const
{
    EnsureKey();
    return Engine::EncryptAes(bytes, mKey, mVector);
}

std::optional<std::string> QelFileCipher::Decrypt(std::string_view bytes) const
{
    EnsureKey();
    return Engine::DecryptAes(bytes, mKey, mVector);
}

}
