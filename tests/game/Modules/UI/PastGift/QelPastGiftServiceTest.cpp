/*
 * Plays the packs against a small table of its own, set in among the game's real ones, with
 * purchases, days and restarts from PlayedShop. Left shows which packs can still be had, and
 * Current which one is in front. After each restart the tables have to be put in place again
 * before the service is used, which is what Begin is for.
 */
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

#include "engine/base/Files.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Model/DataTable/QelPastGiftInfo.h"
#include "kit/Frame.h"
#include "kit/TableReader.h"
#include "kit/Tables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

// Three packs at the same price; a fourth series came with another purchase, and nobody can say whether a fifth did.
constexpr const char* Rows = "\t1\t1701\t1702\t1703\t1704\t\n"
                             "\t2\t1701\t1702\t1703\t1704\t\n"
                             "\t3\t1701\t1702\t1703\t1704\tQelCond.Nonsense == 1\n"
                             "\t4\t1701\t1702\t1703\t1704\tQelCond.WorldCupIsBuy == 0\n";

class QelPastGiftServiceTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        for (const std::string& name : QelDataTableNameList::DataTableNames) {
            const std::string file = PROJECT_FOLDER "/Assets/GameMain/CResources/DataTables/Txt/" + name + ".txt";
            Kit::ReadTable(file, name == "PastGiftInfo" ? Rows : Engine::Files::Read(file),
                           *mTables.Create("Lumara.Qel" + name));
        }
        Begin();
    }
    // The tables go in before Packs is called, so that a service which starts at that call finds
    // the rows from above.
    void Begin()
    {
        Qel::QelGameEntryBase::DataTable = &mTables;
        Packs();
    }
    void StartAgain()
    {
        Restart();
        Begin();
    }
    static QelPastGiftService& Packs() { return QelPastGiftService::Instance(); }
    static std::string Left()
    {
        std::string ids;
        for (const QelPastGiftInfo* pack : Packs().TempPastGiftInfos())
            ids += std::to_string(pack->Id());
        return ids;
    }
    static int Current() { return Packs().PastGiftData().CurrInfoId; }

private:
    // The game's DataTable is a bare pointer to this, so it has to live as long as the service
    // reads from it.
    Kit::Tables mTables;
};

}

TEST_F(QelPastGiftServiceTest, EachDayPutsAnotherOneInFront)
{
    EXPECT_EQ(Left(), "12") << "nothing that a new player may have";
    StartAgain();
    EXPECT_EQ(Left(), "123");
    for (int day = 0; day < 90; ++day) {
        const int current = Current();
        ASSERT_EQ(Packs().Selected()->Id(), current);
        ASSERT_FALSE(Packs().IsAppStartCountAndOpen());
        // From the second round on, the start that ended the round before was the first of this
        // day, and these two make it three. None of them may change the pack in front.
        StartAgain();
        StartAgain();
        ASSERT_EQ(Current(), current) << "day " << day;
        ASSERT_TRUE(Packs().IsAppStartCountAndOpen()) << "the third time on a day";
        PassHours(24);
        StartAgain();
        ASSERT_NE(Current(), current) << "day " << day;
    }
}

TEST_F(QelPastGiftServiceTest, ThePackThatWasChosenIsBoughtAlsoWhenTheAnswerIsLate)
{
    phone->NextPurchase().After(5);
    Packs().SetCurrSelectId(2);
    Packs().SendBuy(2);
    Packs().SetCurrSelectId(3);
    // This must neither start a second purchase nor turn the pending one into pack 3. After the
    // restart the answer still finds pack 2, so 1 and 3 are left.
    Packs().SendBuy(3); // the store is still at work
    RestartShop();
    Begin();
    Kit::Frame::RunFor(6);
    EXPECT_EQ(Left(), "13");
    for (const int id : {1, 2, 3}) { // the second one is his
        Packs().SendBuy(id);
        Kit::Frame::RunFor(1);
    }
    EXPECT_EQ(Left(), "");
    EXPECT_FALSE(Packs().Selected());
    // The packs share one item, so its count shows the purchases: one for each pack, and none for
    // the second try at pack 2.
    EXPECT_EQ(Item(1701).ShopStorageData().ReceiveCount(), 3);
    StartAgain();
    EXPECT_TRUE(Packs().IsBuyAll());
}
