#pragma once

#include <mutex>
#include <optional>
#include <string>

namespace Qel {

// Locks and opens the files of the resource server, which lie encrypted there and on the phone. Safe on any thread.
class QelFileCipher
{
public:
    QelFileCipher(std::string salt, std::string password) : mSalt(std::move(salt)), mPassword(std::move(password)) {}

    std::string Encrypt(std::string_view bytes) const;
    std::optional<std::string> Decrypt(std::string_view bytes) const; // none for damaged bytes

private:
    void EnsureKey() const;

    std::string mSalt, mPassword;
    mutable std::once_flag mIsStretched; // slow on purpose, so once and not on the main thread
    mutable std::string mKey, mVector;
};

}
