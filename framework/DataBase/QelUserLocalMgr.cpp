/*
 * Holds one record in memory and hands it out by reference; what callers change in it is kept only
 * once SaveQelUserLocalData is called.
 */
#include "framework/DataBase/QelUserLocalMgr.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Definition/QelConstant.h"

namespace Qel {

void QelUserLocalMgr::InitData()
{
    if (QelGameEntryBase::Setting)
        m_QelUserLocalData =
            QelGameEntryBase::Setting->GetObject<Qel::QelUserLocalData>(QelConstant::Player::QelUserLocalData);
}

Qel::QelUserLocalData& QelUserLocalMgr::QelUserLocalData()
{
    if (!m_QelUserLocalData)
        InitData();
    // Without settings InitData leaves nothing, so an empty record begins here and stays until
    // InitData is called again.
    if (!m_QelUserLocalData)
        m_QelUserLocalData.emplace();
    return *m_QelUserLocalData;
}

void QelUserLocalMgr::SaveQelUserLocalData()
{
    if (!QelGameEntryBase::Setting)
        return;
    QelGameEntryBase::Setting->SetObject(QelConstant::Player::QelUserLocalData, QelUserLocalData());
    QelGameEntryBase::Setting->Save();
}

}
