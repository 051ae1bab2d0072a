/*
 * Counts wins into a streak and checks where boosts may be chosen. The streak depends on the
 * photograph last given to SetOutPropData: the album's keeps one, the daily challenge neither
 * shows nor changes it. A restart in between shows that it is stored.
 */
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;

namespace {

class QelWinningServiceTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        PlayedGame::SetUp();
        while (Player().GetLevel() < 4) // where both open
            Player().LevelUp();
    }

    static QelWinningService& Winning() { return QelWinningService::Instance(); }
    static QelPhotoData* Main() { return QelPhotoService::Instance().GetGuidePhoto(); }
    static QelPhotoData* Daily()
    {
        return QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoDaily>().front();
    }
};

}

TEST_F(QelWinningServiceTest, OnlyFullWinsInTheAlbumMakeAStreak)
{
    Winning().CalculateWinningNum(true); // the guide level: nobody asked for it
    EXPECT_EQ(Winning().GetWinningDataNum(), 0);

    Winning().SetOutPropData({OutPropOpenWay::Start, Main()});
    // Seven wins count as five, where the streak stops growing.
    for (int i = 0; i < 7; ++i)
        Winning().CalculateWinningNum(true);
    EXPECT_EQ(Winning().GetWinningDataNum(), 5);

    Winning().SetOutPropData({OutPropOpenWay::Start, Daily()});
    EXPECT_EQ(Winning().GetWinningDataNum(), 0);
    EXPECT_FALSE(Winning().GetWinningIsSelectedR());
    // Lost in the challenge, which must not end the album's streak; the same call after the
    // restart does.
    Winning().CalculateWinningNum(false);

    Restart();
    Winning().SetOutPropData({OutPropOpenWay::Start, Main()});
    EXPECT_EQ(Winning().GetWinningDataNum(), 5); // the challenge left it alone
    EXPECT_TRUE(Winning().GetWinningIsSelectedR());
    Winning().CalculateWinningNum(false);
    EXPECT_EQ(Winning().GetWinningDataNum(), 0);
}

TEST_F(QelWinningServiceTest, PlayersChooseBoostsWhereTheyMay)
{
    const auto ask = [this](QelPhotoData* photo) {
        forms.clear();
        bool isBegun = false;
        // Declared after isBegun and so destroyed before it, as the listener writes to that
        // variable.
        Engine::Scope button;
        Winning().IsOpenOutPropFormByBtn({OutPropOpenWay::Start, photo}, {&button, [&] { isBegun = true; }});
        // Exactly one of the two may happen: the level begins or the form asks first. Some form
        // has to be noted either way, since the first one is read.
        EXPECT_NE(isBegun, forms.front() == UIFormId::WinningOutPropForm);
        return isBegun;
    };
    EXPECT_FALSE(ask(Main()));
    EXPECT_TRUE(ask(Daily()));

    Qel::QelGameEntryBase::Setting->RemoveAllSettings(); // a new player
    // Emptied settings alone are not enough, because the services still hold the old player. Made
    // anew, they find no level four.
    Qel::QelInstances::ForgetAll();
    EXPECT_TRUE(ask(Main()));
    EXPECT_FALSE(Winning().GetWinningIsSelectedC());
}
