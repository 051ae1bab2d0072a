/*
 * Keeps the developers' switches as one settings string, such as "True#False#...", in the order of
 * Index. An accepted Set rewrites the whole string, so reordering Index would change the meaning
 * of what is stored.
 */
#include "game/Modules/UI/GM/Data/QelGMData.h"

#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"

using Qel::QelGameEntryBase;

namespace Lumara {

QelGMData::QelGMData()
{
    if (QelGameEntryBase::Setting->HasSetting(StorageKey))
        LoadData();
    else
        SaveData();
}

void QelGMData::Set(Index index, bool isOn)
{
    if (index >= StoredCount)
        return;
    mSwitches[std::size_t(index)] = isOn;
    SaveData();
}

void QelGMData::SaveData() const
{
    std::vector<std::string> parts;
    for (const bool isOn : mSwitches)
        parts.emplace_back(isOn ? "True" : "False");
    QelGameEntryBase::Setting->SetString(StorageKey, Engine::Join(parts, "#"));
}

void QelGMData::LoadData()
{
    const std::vector<std::string> parts = Engine::Split(QelGameEntryBase::Setting->GetString(StorageKey), '#');
    // A string with too few parts changes nothing, so at construction all switches stay off;
    // surplus parts are ignored.
    if (parts.size() < mSwitches.size())
        return;
    for (std::size_t i = 0; i < mSwitches.size(); ++i)
        mSwitches[i] = ParseBool(parts[i]);
}

bool QelGMData::ParseBool(std::string_view text)
{
    return Engine::ToLower(Engine::Trim(text)) == "true";
}

}
