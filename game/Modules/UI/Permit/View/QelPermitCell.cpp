/*
 * Shows one level of the pass, giving each of its three reward cells a track and switching the
 * locks and progress bars by the player's level. OnCreated has to run before SetData, which writes
 * to the children found there. A tap goes to the service, and its PermitCollected news brings the
 * cell back through SetData.
 */
#include "game/Modules/UI/Permit/View/QelPermitCell.h"

#include "engine/text/Text.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Permit/View/QelPermitRewardCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPermitCell> sRegistered("QelPermitCell");

void QelPermitCell::OnCreated()
{
    for (std::size_t i = 0; i < mRewards.size(); ++i)
        mRewards[i] = Child<QelPermitRewardCell>("Cell" + std::to_string(i));
    mLVBg = Child<Qel::QelImageList>("LVBg");
    mLVText = Child<Engine::Text>("LVBg/LVText");
    mDownProBg = Child("DownProBg");
    mProImage = Child("DownProBg/ProImage");
    mUpProBg = Child("UpProBg");
    mUpProImage = Child("UpProBg/ProImage");
    mUnlockMask = Child("unlockMask");
    mUnlockImage = Child("unlockImage");
    OnClick("", &QelPermitCell::OnClick_Collect);
    Listen(PermitCollected, [this] { SetData(Idx()); });
}

void QelPermitCell::SetData(int index)
{
    std::vector<QelPermitInfoData>& levels = QelPermitService::Instance().Levels();
    if (index < 0 || index >= int(levels.size()))
        return;
    SetIdx(index);
    // Points into the service's vector, so the levels must not be added to or moved while cells
    // show them.
    mPermitInfoData = &levels[std::size_t(index)];
    for (std::size_t i = 0; i < mRewards.size(); ++i)
        mRewards[i]->SetData(*mPermitInfoData, PermitType(i));

    const bool isReached = mPermitInfoData->IsReached();
    mLVText->SetText(std::to_string(mPermitInfoData->Level()));
    mLVBg->SetIndex(isReached ? 0 : 1);
    // NextLevelIndex answers the last level when all are reached, hence the test of isReached.
    // With levels 1 to 5 and a player at 3, level 4 shows unlockImage, level 5 unlockMask, and the
    // others neither.
    const bool isNext = !isReached && index == QelPermitService::Instance().NextLevelIndex();
    mUnlockMask->SetActive(!isReached && !isNext);
    mUnlockImage->SetActive(isNext);
    mUpProBg->SetActive(index > 0);
    mDownProBg->SetActive(index + 1 < int(levels.size()));
    mUpProImage->SetActive(isReached);
    mProImage->SetActive(isReached);
}

void QelPermitCell::OnClick_Collect()
{
    SoundExtension::PlayClick();
    if (mPermitInfoData)
        QelPermitService::Instance().SendCollect(*mPermitInfoData);
}

}
