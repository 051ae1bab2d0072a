/*
 * Evaluates conditions written as text against the player's figures, partly through the resolver
 * of QelCommonService and partly through QelCond::Answer. An answer keeps being false apart from
 * being unreadable, so a misspelt figure cannot pass as an unmet condition.
 */
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "tests/game/Model/Content.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;

class QelCondTest : public PlayedGame
{
};

// Conditions come from tables and from afar: every figure answers a new player, and nothing else can be reached.
TEST_F(QelCondTest, KnowsItsFiguresAndNothingElse)
{
    const auto& conditions = QelCommonService::Instance().mAssemblyTypeResolver;
    // The texts must use these spellings, Total_rewad_count and Tips_conut among them; a corrected
    // one would be an unknown name.
    for (const char* name : {"Total_rewad_count",    "Day_revad_count", "Total_purchase_amount",
                             "Day_purchase_amount",  "Total_gold_use",  "Day_gold_use",
                             "Total_gem_use",        "Day_gem_use",     "Pick_epic_count",
                             "Video_download_count", "Tips_conut",      "User_Pay",
                             "VipPlusCount",         "VipLefttime",     "purchase_no_time",
                             "login_no_time",        "rank_count",      "WorldCupIsBuy",
                             "PastBuyId(7)",         "IndDayBuyId(7)",  "Pack3in1_Count",
                             "GiftInfinity_Count"}) {
        const auto answer = conditions.Evaluate(std::string("QelCond.") + name + " == 0");
        EXPECT_TRUE(answer.isTrue) << name << ": " << answer.error;
    }
    // The logins, the level and the currencies do not start at 0; the last text adds the longer
    // name, a negation and brackets.
    for (const char* text : {"QelCond.Total_login_count == 1", "QelCond.Level_Max == 1", "QelCond.Diamond > 0",
                             "QelCond.Gold > 99.5", "Lumara.QelCond.Gold >= 100 && !(QelCond.User_Pay > 0)"})
        EXPECT_TRUE(conditions.Evaluate(text).isTrue) << text;
    // Each has to be an error and not just false; the last one is a number without a comparison.
    for (const char* text :
         {"", "QelCond.Password == 0", "QelPlayerService.Gold > 0", "System.Exit(0) == 0", "QelCond.Gold"})
        EXPECT_TRUE(conditions.Evaluate(text).IsError()) << text;
}

TEST_F(QelCondTest, AnswersWhatDesignersWrote)
{
    for (const auto& [table, column] :
         {std::pair{"PhotoSeriesInfo", "ShowCondtion"}, {"PastGiftInfo", "GiftCondtion"}}) {
        for (const ContentTable::Row& row : Content::Table(table).rows)
            EXPECT_TRUE(QelCond::Answer(row.at(column))) << table << ", " << row.at("Id") << ": " << row.at(column);
    }
}

TEST_F(QelCondTest, WhatWasUsedInADayIsForgottenAfterIt)
{
    // A negative amount counts as use, so one diamond less makes Day_gem_use 1.
    Player().AddProp(PropEnumType::Diamond, -1);
    const auto holds = [](const std::string& text) {
        return QelCommonService::Instance().mAssemblyTypeResolver.Evaluate(text).isTrue;
    };
    EXPECT_TRUE(holds("QelCond.Day_gem_use == 1"));
    PassHours(24);
    Restart();
    // The day's figure is back at 0, while the restart counts as the second login.
    EXPECT_TRUE(holds("QelCond.Day_gem_use == 0 && QelCond.Total_login_count == 2"));
}
