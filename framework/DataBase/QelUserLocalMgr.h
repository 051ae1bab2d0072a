#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Model/QelModelBase.h"

#include <optional>

namespace Qel {

// How the player came to the game, as far as the phone's side has told.
class QelUserLocalData : public QelModelBase
{
public:
    bool mIsDeferred = false; // by a link that was followed before the game was installed
    std::string mNetwork;     // "Organic" for nobody's advertisement

    MEMBERS_AND_BASE(QelUserLocalData, QelModelBase, mIsDeferred, mNetwork)
};

// Keeps that record.
class QelUserLocalMgr : public QelInstance<QelUserLocalMgr>
{
public:
    void InitData() override;

    Qel::QelUserLocalData& QelUserLocalData();
    void SaveQelUserLocalData();

private:
    std::optional<Qel::QelUserLocalData> m_QelUserLocalData;
};

}
