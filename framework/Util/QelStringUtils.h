#pragma once

#include "engine/base/Crypto.h"
#include "framework/Util/QelString.h"

namespace Qel {

// Texts that travel or need a look at the clock: compressed and ciphered ones, sizes, countdowns.
class QelStringUtils
{
public:
    // --- The same as in QelString
    template <class T>
    static std::vector<T> GetArray(std::string_view str, char separator = '|')
    {
        return QelString::ToArray<T>(str, separator);
    }
    template <class T>
    static auto GetDictionary(std::string_view str, char separator = '|')
    {
        return QelString::ToDictionary<T>(str, separator);
    }
    template <class T1, class T2>
    static auto GetKeyValArray(std::string_view str)
    {
        return QelString::ToKeyValArray<T1, T2>(str);
    }
    template <class T1, class T2>
    static bool TryGetKeyVal(std::string_view str, std::pair<T1, T2>& keyValue)
    {
        return QelString::TryGetKeyVal(str, keyValue, "QelStringUtils.GetArray.keyValue.count is error");
    }
    static std::string GetHourAndMinAndSec(std::int64_t second) { return QelString::GetHourAndMinAndSec(second); }
    static std::string GetMinAndSec(std::int64_t second) { return QelString::GetMinAndSec(second); }
    static std::string GetDayAndHourAndMinAndSec(std::int64_t second)
    {
        return QelString::GetDayAndHourAndMinAndSec(second);
    }
    static std::string Base64Encode(std::string_view input) { return QelString::Base64Encode(input); }
    static std::string Base64Decode(std::string_view input) { return QelString::Base64Decode(input); }
    static std::string Base64Encode(std::string_view encodeType, std::string_view input)
    {
        return QelString::Base64Encode(encodeType, input);
    }
    static std::string Base64Decode(std::string_view encodeType, std::string_view input)
    {
        return QelString::Base64Decode(encodeType, input);
    }
    static std::string Wrap(std::string_view str) { return QelStringExt::ToWrap(str); }
    static std::string SpecialCharacters(std::string_view str)
    {
        return QelStringExt::ToBlank(QelStringExt::ToWrap(str));
    }

    // What the server reads and writes: a gzip member in Base64. Damaged texts throw.
    static std::string CompressString(std::string_view str);
    static std::string DecompressString(std::string_view str);

    static std::string GetLengthString(std::int64_t length); // "512 B", "1.50 KB"

    // To the end of the day, of the week on Sunday (type 2) or of the month (type 3); "1天 12:00:00", or all in hours.
    static std::string GetSurplusTime(int type, bool showDay = true);
    // To a moment, "1D 01:01:01" or all in hours; nothing when it is over.
    static std::string GetSurplusTime(std::int64_t endMillis, bool showDay = true);

    static int GetNumbers(std::string_view eName); // all digits and minus signs as one number: "Level-12" is -12
    // Whether the first is at least the second, character by character: "1.10" is less than "1.9".
    static bool CompareVersion(std::string_view softVersion1, std::string_view softVersion2)
    {
        return softVersion1 >= softVersion2;
    }
    static bool IsLegalName(std::string_view input); // Chinese characters, letters and digits only

    // With the game's own start value; the key is the first 32 characters. "0A-FF-3C"
    static std::string EncryptByAES(std::string_view input, std::string_view key);
    static std::string DecryptByAES(std::string_view input, std::string_view key);
    // In Base64; none for an empty text, and for one that can't be decrypted.
    using Mode = Engine::CipherMode;
    using Padding = Engine::CipherPadding;
    static std::optional<std::string> AesEncrypt(std::string_view str, std::string_view key, std::string_view iv,
                                                 Mode mode = Mode::CBC, Padding padding = Padding::PKCS7);
    static std::optional<std::string> AesDecrypt(std::string_view str, std::string_view key, std::string_view iv,
                                                 Mode mode = Mode::CBC, Padding padding = Padding::PKCS7);
};

}
