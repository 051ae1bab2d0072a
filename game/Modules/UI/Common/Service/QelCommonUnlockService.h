#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Model/QelSerializableList.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/QelFunctionUnLockData.h"

#include <set>

namespace Lumara {

class QelFunctionUnlockInfo;
class QelUnlockInfo;

// Knows which features and chapters are open to the player, and which features introduce themselves when the home page
// comes up. A feature is named by its form.
//
//     if (!unlocks.CheckFunctionUnLock(UIFormId::RankingForm))
//         return;
class QelCommonUnlockService : public Qel::QelInstance<QelCommonUnlockService>
{
public:
    static constexpr const char* mFunctionUnlockStorageKey = "FunctionUnlockStorageKey";

    using Info = QelFunctionUnlockInfo;

    // --- Rows of UnlockInfo: a level that must be reached and the day it must be. Unknown ones are locked.
    const QelUnlockInfo* GetUnlockInfo(int infoId) const;
    bool IsUnlock(int infoId) const;

    // --- Rows of FunctionUnlockInfo; a feature without one is locked. Any other is open to whoever has paid for
    // something that goes on there.
    bool CheckFunctionUnLock(UIFormId formId) const;
    const Info* CheckFunctionUnLockByInfo(UIFormId formId) const; // only finds the row
    const Info* GetFunctionUnlockInfo(int infoId) const;

    // --- The home page
    // Up to three features that introduce themselves now, in their order. They count as seen from here on.
    const std::vector<const Info*>& CheckPopUIForm();
    const Info* NextToIntroduce() const { return TempOpenInfos.empty() ? nullptr : TempOpenInfos.front(); }
    void TryPopUIForm(const Info& info);
    void OnIntroduced(UIFormId formId);       // it is closed again
    bool MayIntroduce(UIFormId formId) const; // as far as it is a matter of how often
    bool TryPopNewMainGuide() const;          // the home page itself is still to be explained
    // Whether taps on the home page must wait for what still introduces itself. They never do: an open form takes the
    // taps itself, and between two forms the player's wish goes first.
    bool CheckPopUpList() const { return false; }

    void InitData() override;

private:
    bool CheckFunctionUnLock(const Info& info) const;
    bool CheckPopRule(const Info& info) const;
    bool CanPop(const Info& info) const;
    std::vector<const Info*> FindCandidates() const;
    void AddFunctionUnlockData(int id);
    void SaveData() const;
    const QelFunctionUnLockData* FindFunctionUnlockData(int id) const;

    Qel::QelSerializableList<QelFunctionUnLockData> mFunctionUnLockList;
    std::vector<const Info*> TempOpenInfos;
    std::set<int> mOpenFormIds; // shown in this run
    bool mIsInit = true;        // nothing has been shown yet
};

}
