/*
 * Checks the line of eight switches, True or False with # between them, in which the service keeps
 * its state. A first use writes the line, a restart reads it back, and QelGMData can read one on
 * its own without writing.
 */
#include "game/Modules/UI/GM/Service/QelGMService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "tests/framework/FreshGame.h"

using namespace Lumara;

namespace {

class QelGMServiceTest : public FreshGame
{
protected:
    static std::string Stored() { return Qel::QelGameEntryBase::Setting->GetString(QelGMData::StorageKey); }
    static QelGMService& GM() { return QelGMService::Instance(); }
};

}

TEST_F(QelGMServiceTest, KeepsItsSwitches)
{
    EXPECT_FALSE(GM().IsFastPay());
    EXPECT_EQ(Stored(), "False#False#False#False#False#False#False#False");
    GM().SetFastPay(true);
    // Setting it is accepted but has no effect, neither now nor in the text after the restart.
    GM().Set(QelGMData::ReviewIndex, true); // this one is always off
    Restart();
    EXPECT_TRUE(GM().IsFastPay());
    EXPECT_FALSE(GM().IsReview());
    EXPECT_EQ(Stored(), "False#False#False#True#False#False#False#False");
}

TEST_F(QelGMServiceTest, ReadsWhatOthersWrote)
{
    struct Case
    {
        const char* stored;
        bool isB, isWest, isFastGame;
    };
    // Case and blanks around a word don't matter. Words other than true, such as yes or 1, count
    // as off, and a ninth field is ignored.
    for (const Case& c : {Case{"True#false# TRUE #False#False#False#False#False", true, false, true},
                          Case{"True#yes#1#False#False#False#False#False#True", true, false, false},
                          Case{"True#True#True#True#True#True", false, false, false}}) { // too short: ignored
        Qel::QelGameEntryBase::Setting->SetString(QelGMData::StorageKey, c.stored);
        const QelGMData data;
        EXPECT_EQ(data.Get(QelGMData::BIndex), c.isB) << c.stored;
        EXPECT_EQ(data.Get(QelGMData::WestIndex), c.isWest) << c.stored;
        EXPECT_EQ(data.Get(QelGMData::FastGameIndex), c.isFastGame) << c.stored;
        // Reading must leave even a line that it ignores as it was.
        EXPECT_EQ(Stored(), c.stored);
    }
}
