/*
 * On a pause or at the end, has each record of the DataManager save itself and only then saves the
 * settings, so that what the records change there is included.
 */
#include "framework/DataBase/QelGamePlayerData.h"

#include "framework/DataBase/Data.h"

namespace Qel {

static const Engine::RegisteredComponent<QelGamePlayerData> sRegistered("QelGamePlayerData");

void QelGamePlayerData::OnPause(bool isPaused)
{
    if (isPaused)
        SavePlayerData();
}

void QelGamePlayerData::SavePlayerData()
{
    for (IData* data : DataManager::Instance().datas)
        Engine::Guarded("saving a record", [data] { data->Save(); });
    if (QelGameEntryBase::Setting)
        QelGameEntryBase::Setting->Save();
}

}
