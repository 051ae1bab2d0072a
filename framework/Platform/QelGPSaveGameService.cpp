/*
 * Passes requests for saved games on to the platform component and turns its JSON answers into
 * models. Loading and the phone's own page answer through OnGetSnapshot and
 * OnGetMultipleSnapshots, which keep the result and then tell the public delegates, so those
 * should be set before asking. Writing and resolving a conflict answer to the callback given with
 * the call, and leave the kept data alone.
 */
#include "framework/Platform/QelGPSaveGameService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"

namespace Qel {

void QelGPSaveGameService::LoadSnapshot(Text saveName)
{
    QelGameEntryBase::Platform->LoadSnapshot(saveName);
}

void QelGPSaveGameService::ShowSavedGamesUI()
{
    QelGameEntryBase::Platform->ShowSavedGamesUI();
}

void QelGPSaveGameService::WriteSnapshot(Text saveData, ResultCallBack callback)
{
    // The callback is copied into the lambda, as the answer may come after this method has
    // returned.
    const auto onResult = [callback](Text json) { callback(QelModelBase::Create<QelSnapshotResult>(json)); };
    QelGameEntryBase::Platform->WriteSnapshot(saveData, {this, onResult});
}

void QelGPSaveGameService::ResolvedSnapshot(bool isSaveConflict, ResultCallBack callback)
{
    const auto onResult = [callback](Text json) { callback(QelModelBase::Create<QelSnapshotResult>(json)); };
    QelGameEntryBase::Platform->ResolvedSnapshot(isSaveConflict, {this, onResult});
}

void QelGPSaveGameService::OnGetSnapshot(Text jsonData)
{
    // Stored before the delegate runs, so that QelSnapshotData() already gives the new game inside
    // it. The delegate gets a reference to the kept one, which the next answer overwrites. The
    // type needs its Qel:: because the method of the same name hides it here.
    mSnapshotData = QelModelBase::Create<Qel::QelSnapshotData>(jsonData);
    OnGetSnapshotCallBack(mSnapshotData);
}

void QelGPSaveGameService::OnGetMultipleSnapshots(Text jsonData)
{
    mSnapshotDataList = QelModelBase::Create<Qel::QelSnapshotDataList>(jsonData);
    OnGetMultipleSnapshotsCallBack(mSnapshotDataList);
}

}
