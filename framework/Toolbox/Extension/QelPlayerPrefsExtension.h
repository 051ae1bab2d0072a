#pragma once

#include <string>
#include <vector>

namespace Qel {

// Lists of numbers and texts under one key of the settings. Nothing stored, or an empty text, reads as an empty list.
class QelPlayerPrefsExtension
{
public:
    // False for an empty list, which is stored as such.
    static bool SetIntArray(const std::string& key, const std::vector<int>& intArray);
    static std::vector<int> GetIntArray(const std::string& key);
    static std::vector<int> GetIntArray(const std::string& key, int defaultValue, int defaultSize);
    static std::vector<int> GetIntArrayDefaultInts(const std::string& key, const std::vector<int>& defaultValue,
                                                   int defaultSize);

    // False for an empty list, which changes nothing.
    static bool SetStringArray(const std::string& key, const std::vector<std::string>& stringArray,
                               char separator = '\n');
    static std::vector<std::string> GetStringArray(const std::string& key, char separator = '\n');
    static std::vector<std::string> GetStringArray(const std::string& key, const std::string& defaultValue,
                                                   int defaultSize, char separator = '\n');
};

}
