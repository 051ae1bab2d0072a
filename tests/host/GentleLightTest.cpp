/*
 * Measures how much light changes on the screen between neighbouring pictures and fails when one
 * step is too large. The fixture runs the game frame by frame, captures a small headless window
 * and keeps the last picture in mLast, so each measurement starts where the one before ended. One
 * test opens and closes forms in turn; the other follows the way from a won level to the home
 * page.
 */
#include "engine/input/Button.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Home/View/MainPage.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"
#include "host/Window.h"
#include "kit/Frame.h"
#include "tests/host/EveryForm.h"

#include <cmath>

using namespace Lumara;
namespace Sight = Host::Sight;

namespace {

// Somebody who plays in the dark: what turns from dark to bright within one picture, or back, hurts his eyes.
class GentleLightTest : public EveryForm
{
protected:
    void SetUp() override
    {
        EveryForm::SetUp();
        mWindow = std::make_unique<Host::Window>("Light", 108, 192, true);
        mLast = NextPicture();
    }
    void TearDown() override
    {
        // The window goes first, while what EveryForm has set up is still there.
        mWindow.reset();
        EveryForm::TearDown();
    }

    static constexpr float Most = 0.13f; // a dark ground that is there at once changes 0.2 to 0.46

    // The most that changed from one picture to the next, as a part of all light that the screen can give.
    float LargestStep(float seconds)
    {
        float largest = 0;
        // At 60 frames a second, 0.8 seconds are 48 pictures. The first is compared with the last
        // one of the previous call, so whatever was opened or clicked in between counts too.
        for (int frame = 0; frame < int(seconds * 60); ++frame) {
            const Engine::Picture picture = NextPicture();
            largest = std::max(largest, Difference(mLast, picture));
            mLast = picture;
        }
        return largest;
    }

private:
    Engine::Picture NextPicture()
    {
        constexpr int Blur = 12; // what only moves changes little
        Engine::Picture picture;
        Kit::Frame::Run(1 / 60.0f, [&] { picture = mWindow->Capture(); });
        return picture.Reduced(Blur);
    }
    static float Difference(const Engine::Picture& before, const Engine::Picture& after)
    {
        // A pixel's colour changes are summed with their signs before std::abs, so red up 30 and
        // green down 30 count as nothing. Black to white is 765 for each pixel, which the division
        // turns into 1.
        int sum = 0;
        for (std::size_t i = 0; i < after.pixels.size(); i += 4) {
            int change = 0;
            for (std::size_t color = i; color < i + 3; ++color)
                change += after.pixels[color] - before.pixels[color];
            sum += std::abs(change);
        }
        return float(sum) / (255 * 3 * float(after.pixels.size() / 4));
    }

    std::unique_ptr<Host::Window> mWindow;
    Engine::Picture mLast;
};

}

TEST_F(GentleLightTest, FormsComeAndGoWithoutABlink)
{
    for (const QelUIFormInfo* row : Forms()) {
        if (UIExtension::HasUIForm(row->Id()))
            continue;
        Host::Shortcuts::Do("open", {row->AssetName});
        const float comes = LargestStep(0.8f);
        UGuiForm* form = UIExtension::GetUIForm(row->Id());
        if (form)
            form->ShowAniCloseForm([form] { form->Close(true); });
        const float goes = LargestStep(0.4f);
        if (dynamic_cast<MainPage*>(form)) // a tab shows its page at once
            continue;
        EXPECT_LT(comes, Most) << row->AssetName;
        EXPECT_LT(goes, Most) << row->AssetName;
    }
}

TEST_F(GentleLightTest, TheWayFromAWinIsNoneFromDarkToBright)
{
    QelGameService& game = QelGameService::Instance();
    game.StartGame(game.mPhotoData);
    MenusLeave.Push(nullptr);
    ASSERT_TRUE(RunUntil([&game] { return game.IsReady() && UIExtension::HasUIForm(UIFormId::GameForm); }));
    Kit::Frame::RunFor(3);
    game.ChangeGameStatus(GameEnumStatus::GamePlaying);
    game.SetCurrentPower(game.LevelPower());
    game.CheckGameSuccessStatus(GameRestartType::None);
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameSuccessForm/Contain/InfoNode/BtnGroup/BtnMain"); }));
    ASSERT_FALSE(Sight::Has("HomeForm"));
    // RunUntil took no pictures, so mLast is old by now. This call lets the success form settle
    // and brings mLast up to date; its result is dropped, and only what follows the click is
    // judged.
    LargestStep(5);
    Sight::Find("BtnMain").front()->Get<Engine::Button>()->Click();
    EXPECT_LT(LargestStep(5), Most);
    EXPECT_TRUE(Sight::Has("HomeForm"));
}
