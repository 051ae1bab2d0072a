#pragma once

#include "engine/base/Delegate.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Model/QelModelBase.h"

namespace Qel {

// A saved game. Where another phone has written one too, both are here, for the player to choose.
class QelSnapshotData : public QelModelBase
{
public:
    int status = 0;
    bool isConflict = false;
    std::string playerId, snapshotData;
    std::string conflictQelSnapshotData, conflictId, saveName;
    std::int64_t snapshotSaveTime = 0, conflictSnapshotSaveTime = 0;

    MEMBERS_AND_BASE(QelSnapshotData, QelModelBase, status, isConflict, playerId, snapshotData, conflictQelSnapshotData,
                     conflictId, saveName, snapshotSaveTime, conflictSnapshotSaveTime)
};

class QelSnapshotDataList : public QelModelBase
{
public:
    std::vector<QelSnapshotData> snapshotDatas;

    MEMBERS_AND_BASE(QelSnapshotDataList, QelModelBase, snapshotDatas)
};

// Whether something was saved.
class QelSnapshotResult : public QelModelBase
{
public:
    int status = 0;
    std::string callBackName, snapshotData;

    MEMBERS_AND_BASE(QelSnapshotResult, QelModelBase, status, callBackName, snapshotData)
};

// Games that the phone's own games service keeps for the player, so that they go on on the next phone.
//
//     auto& games = QelGPSaveGameService::Instance();
//     games.OnGetSnapshotCallBack = {this, &CloudForm::OnGame};
//     games.LoadSnapshot("garden");
class QelGPSaveGameService : public QelInstance<QelGPSaveGameService>
{
public:
    using Text = const std::string&;
    using ResultCallBack = Engine::Delegate<void(const QelSnapshotResult&)>;

    // Hear what was asked for, and what the player picked on the phone's own page.
    Engine::Delegate<void(const Qel::QelSnapshotData&)> OnGetSnapshotCallBack;
    Engine::Delegate<void(const Qel::QelSnapshotDataList&)> OnGetMultipleSnapshotsCallBack;

    void LoadSnapshot(Text saveName);
    void LoadSnapshotByPlayerId() { LoadSnapshot({}); } // all of the player's
    void ShowSavedGamesUI();

    void WriteSnapshot(Text saveData, ResultCallBack callback);
    template <class T>
    requires std::is_base_of_v<QelModelBase, T>
    void WriteSnapshot(const T& saveData, ResultCallBack callback)
    {
        WriteSnapshot(QelModelBase::Serialization(saveData), std::move(callback));
    }
    void ResolvedSnapshot(bool isSaveConflict, ResultCallBack callback); // which of the two to keep

    // What came last.
    const Qel::QelSnapshotData& QelSnapshotData() const { return mSnapshotData; }
    const Qel::QelSnapshotDataList& QelSnapshotDataList() const { return mSnapshotDataList; }

    // The phone's answers.
    void OnGetSnapshot(Text jsonData);
    void OnGetMultipleSnapshots(Text jsonData);

private:
    Qel::QelSnapshotData mSnapshotData;
    Qel::QelSnapshotDataList mSnapshotDataList;
};

}
