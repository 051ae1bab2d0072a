#pragma once

#include <array>
#include <string>
#include <string_view>

namespace Lumara {

// The developers' switches as they are kept between runs.
class QelGMData
{
public:
    static constexpr const char* StorageKey = "QelGMKey";

    enum Index
    {
        BIndex,
        WestIndex,
        FastGameIndex,
        FastPayIndex,
        FastAdsIndex,
        SanctAreaIndex,
        SkipLevelIndex,
        ShowPhotoInfo,
        StoredCount,
        ReviewIndex = StoredCount, // this and the next are always off
        ReissueIndex
    };

    QelGMData(); // what is stored, or everything off

    bool Get(Index index) const { return index < StoredCount && mSwitches[std::size_t(index)]; }
    void Set(Index index, bool isOn); // and stores it, unless it is always off

    void SaveData() const;
    void LoadData();
    static bool ParseBool(std::string_view text);

private:
    std::array<bool, StoredCount> mSwitches{};
};

}
