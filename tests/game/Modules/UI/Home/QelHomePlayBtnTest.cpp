/*
 * Shows the play button alone and checks its caption, its background and what a tap opens. SetUp
 * only fetches photograph 101; a test hands it over with SetData when it wants the button to have
 * one. After that the button follows notifications, and the tests change the player's power or the
 * photo service between them. Looks puts caption and background into one text, so that they are
 * compared as a pair.
 */
#include "game/Modules/UI/Home/View/QelHomePlayBtn.h"

#include "engine/input/Button.h"
#include "engine/text/Text.h"
#include "framework/Notification/QelNotification.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Base/EventId.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelHomePlayBtnTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        mBtn = Show("<Use part='PlayButton' name='PlayBtn'/>")->GetNode()->Find("PlayBtn")->Get<QelHomePlayBtn>();
        mPhoto = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, 101);
    }
    // An empty path gives the Cell itself, the part that is hidden while the button's own node
    // stays.
    const Engine::Node* Find(const std::string& path) const { return mBtn->GetNode()->Find("Cell/" + path); }
    // Its caption's key, and the number of its background.
    std::string Looks() const
    {
        // The key is compared instead of the text, so the result does not depend on the language.
        return Find("mBtnNameLayout/mTxt_Name")->Get<Qel::QelUILocalization>()->Key() + " " +
               std::to_string(Find("mBtnBg")->Get<Qel::QelImageList>()->Index());
    }
    std::vector<UIFormId> Tap()
    {
        Kit::Frame::RunFor(1); // taps need a pause
        // Cleared after the pause, so that forms opened during it are not taken for the answer to
        // the tap.
        forms.clear();
        mBtn->GetNode()->Get<Engine::Button>()->Click();
        return forms;
    }
    static QelPhotoService& Photos() { return QelPhotoService::Instance(); }

    QelHomePlayBtn* mBtn = nullptr;
    QelPhotoData* mPhoto = nullptr;
};

}

TEST_F(QelHomePlayBtnTest, TellsHowHardItIsOrWhyItWaits)
{
    const int series = mPhoto->GetPhotoMainData()->Info->Series;
    const float demand = float(mPhoto->GetPhotoMainData()->Info->Power);
    mBtn->SetData(mPhoto);
    // The shares lie on different sides of the two limits: one is between 0.22 and 0.4 of the
    // demanded power, the other between 0 and 0.22.
    for (const auto& [share, looks] :
         {std::pair(0.4f, "Common_Play 2"), {0.22f, "Common_Play 1"}, {0, "Common_Play 0"}}) {
        Player().SetProp(PropEnumType::Power, share * demand);
        // SetData is not called again in this loop; the notification alone has to make the button
        // read the new power.
        Qel::QelNotification::PushNow(nullptr, GameIcon_EventId, "GameIcon_RefreshLevel");
        EXPECT_EQ(Looks(), looks);
    }

    // The mode of the series goes before the power, which is still 0 from the loop and would give
    // Common_Play 0.
    Photos().mChallengeModeBySeries[series] = ChallengeMode::NewFollow;
    mBtn->SetData(mPhoto);
    EXPECT_EQ(Looks(), "Challenge_NewFollow 4");
    EXPECT_EQ(Tap(), std::vector{UIFormId::MsgTip});

    // NewFollow is still set for the series, so this also shows that the end of all chapters goes
    // before it.
    Photos().IsAllMainComp = true;
    mBtn->SetData(mPhoto);
    EXPECT_EQ(Looks(), "Challenge_StayTuned 4");
    EXPECT_EQ(Tap(), std::vector{UIFormId::MsgTip});
}

TEST_F(QelHomePlayBtnTest, PlaysOnlyWhileItIsSeen)
{
    Qel::QelNotification::PushNow(nullptr, GameIcon_EventId, "GameIcon_RefreshLevel"); // there is no photograph yet
    EXPECT_TRUE(Tap().empty());
    mBtn->SetData(mPhoto);
    EXPECT_TRUE(Find("")->IsActive());
    Qel::QelNotification::PushNow(nullptr, Home_EventId, "Home_RefreshSelectPhoto_PlayBtn", false);
    // New data must not bring a hidden button back; only the notification with true does.
    mBtn->SetData(mPhoto);
    EXPECT_FALSE(Find("")->IsActive());
    // A hidden button must not catch taps either, so its graphic stops being a target.
    EXPECT_FALSE(mBtn->GetNode()->Get<Engine::Graphic>()->IsRayTarget());
    Qel::QelNotification::PushNow(nullptr, Home_EventId, "Home_RefreshSelectPhoto_PlayBtn", true);
    EXPECT_TRUE(Find("")->IsActive());
    EXPECT_EQ(Tap().back(), UIFormId::CommonTransitionForm);
}
