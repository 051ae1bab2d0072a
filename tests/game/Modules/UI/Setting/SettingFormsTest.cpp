/*
 * Drives the setting forms as fingers would and checks what is left behind: a saved language, name
 * and picture, a letter on disk, a call to the phone for a review. Show() opens a form by name,
 * the helpers find buttons and fields by their path in it, and Frame::RunFor() gives the game time
 * to react to a press. Where a test calls ForgetAll() before it opens a form, that form has to
 * start from what was saved.
 */
#include "engine/base/Files.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"
#include "engine/input/TextInput.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Phone/PhoneGallery.h"
#include "framework/UI/QelScrollList.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/QelLocalizationJsonHelper.h"
#include "game/Modules/UI/Rate/Service/QelRateService.h"
#include "game/Modules/UI/Setting/View/QelLanguageForm.h"
#include "game/Modules/UI/Setting/View/QelUserHeadForm.h"
#include "game/Procedure/ProcedureLaunch.h"
#include "host/Sight.h"
#include "kit/Localization.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using Kit::Frame;
using Qel::QelGameEntryBase;

namespace {

// Language, profile, rating and letters to the makers.
class SettingFormsTest : public ViewTest
{
protected:
    void Show(const std::string& form)
    {
        // A failure here leaves only this method; the test that called it goes on.
        ASSERT_TRUE(Open(form, {}, "Setting"));
        Frame::RunFor(1);
    }
    // Only once in a second, as fingers are quick.
    void PressInContent(const std::string& button)
    {
        Press("CommonDialog/Content/" + button);
        Frame::RunFor(1.1f);
    }
    Engine::TextInput& Input(const std::string& name) const
    {
        return *Part("CommonDialog/Content/" + name)->Get<Engine::TextInput>();
    }
    std::string TextOf(const std::string& name) const
    {
        return Host::Sight::TextOf(Part("CommonDialog/Content/" + name));
    }
    long Reviews() const
    {
        const std::string& review = Qel::QelConstant::ActionName::GotoReview;
        return std::ranges::count_if(phone->Asked("customMethod"), [&](const auto& arguments) {
            return arguments[0].ToText() == review && arguments[1].ToText() == "5";
        });
    }
};

}

TEST_F(SettingFormsTest, AChosenLanguageIsMarkedKeptAndSpoken)
{
    QelGameEntryBase::Localization->SetParser(&Qel::QelLocalizationJsonHelper::ParseData);
    Show("LanguageForm");
    // Joins the labels of all marked items, so two marks at once would give a longer text and not
    // pass for one.
    const auto marked = [this] {
        std::string languages;
        for (const auto* item : mForm->GetNode()->GetAllInChildren<QelLanguageItem>()) {
            if (item->GetNode()->Find("mImg_Select")->IsActive())
                languages += Host::Sight::TextOf(item->GetNode());
        }
        return languages;
    };
    EXPECT_EQ(marked(), "");
    for (const auto* item : mForm->GetNode()->GetAllInChildren<QelLanguageItem>()) {
        if (Host::Sight::TextOf(item->GetNode()) == "Deutsch")
            item->GetNode()->Get<Engine::Button>()->Click();
    }
    Frame::RunFor(0.1f);
    EXPECT_EQ(marked(), "Deutsch");
    EXPECT_EQ(QelGameEntryBase::Localization->Language(), Kit::Language::German);
    EXPECT_EQ(QelGameEntryBase::Localization->GetString("Common_Yes"), "Ja");
    Restart();
    EXPECT_EQ(QelGameEntryBase::Setting->GetString(ProcedureLaunch::LanguageKey), "German");
}

TEST_F(SettingFormsTest, ALetterThatCannotLeaveIsKept)
{
    // Nothing can be created below a path that is no folder, so the letter can't be put on disk
    // either.
    Qel::PhoneGallery::SetHome("/dev/null");
    Show("FeedBackForm");
    const auto send = [this](const char* letter, const char* address) {
        Input("Input").SetText(letter);
        Input("Input2").SetText(address);
        PressInContent("Button_Submit");
        return phone->Asked("customMethodByString").size();
    };
    // An empty letter and a blank one are turned away before the phone is asked. For the address a
    // bare "@" is enough. Each of the three tries shows a tip.
    EXPECT_EQ(send("", "ada@example.org"), 0U);
    EXPECT_EQ(send(" ", "ada"), 0U);
    EXPECT_GT(send("The hat is stuck.", "@"), 0U); // but the phone knows no account, and has no room
    EXPECT_EQ(Opened(UIFormId::MsgTip), 3);
    EXPECT_TRUE(IsOpen());

    Press("CommonDialog/mBtn_Close");
    Frame::RunFor(90); // until the closed form is given up
    EXPECT_FALSE(IsOpen());
    // The form and the instances are gone, so the text that returns must come from storage. With a
    // real folder the same letter now leaves, and the form after that is empty.
    Qel::QelInstances::ForgetAll(); // the game is started anew
    Qel::PhoneGallery::SetHome(Engine::Folders::Persistent());
    Show("FeedBackForm");
    EXPECT_EQ(Input("Input").GetText() + Input("Input2").GetText(), "The hat is stuck.@");
    PressInContent("Button_Submit");
    EXPECT_FALSE(IsOpen());
    const std::filesystem::path letter = Engine::Folders::Persistent() / "Documents/Lumara/Letter.txt";
    EXPECT_TRUE(Engine::Files::Read(letter).ends_with("\nThe hat is stuck."));
    Show("FeedBackForm");
    EXPECT_EQ(Input("Input").GetText() + Input("Input2").GetText(), "");
}

TEST_F(SettingFormsTest, NobodyIsThankedForALetterThatTheServerRefuses)
{
    // Leads the connection to a dead end, so that sending fails without any server. It has to stay
    // set until the workers are done, as the letter is sent in the background.
    setenv("all_proxy", "http://127.0.0.1:1", true); // where nobody is
    phone->SetAnswer(Qel::QelConstant::ActionName::FeedbackEmail, "ada@gmail.com");
    phone->SetAnswer(Qel::QelConstant::ActionName::FeedbackEmailPassword, "secret");
    Show("FeedBackForm");
    Input("Input").SetText("The hat is stuck.");
    Input("Input2").SetText("ada@example.org");
    // Press() and not PressInContent(), whose 1.1 seconds could already bring the answer that must
    // still be missing here.
    Press("CommonDialog/Content/Button_Submit");
    EXPECT_EQ(Opened(UIFormId::MsgTip), 0) << "before it is known";
    Engine::Workers::Finish();
    Frame::RunFor(2);
    unsetenv("all_proxy");
    EXPECT_EQ(Opened(UIFormId::MsgTip), 1);
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(Input("Input").GetText(), "The hat is stuck.");
}

TEST_F(SettingFormsTest, NameAndPictureAreSavedTogether)
{
    Show("UserHeadForm");
    const auto touch = [this](int head) {
        // Heads count from 1 and cells from 0, so touch(3) clicks the cell at index 2.
        mForm->GetNode()
            ->GetAllInChildren<QelUserHeadCell>()[std::size_t(head - 1)]
            ->GetNode()
            ->Get<Engine::Button>()
            ->Click();
    };
    const auto save = [this](const char* name) {
        Input("Input2").SetText(name);
        PressInContent("Button_Save");
        return Player().UserData().mName + " " + std::to_string(Player().UserData().mHeadIndex);
    };
    const std::string before = Player().UserData().mName + " 0";
    // A refused name holds the picture back as well: 3 is picked here but saved only with the
    // first good name. Twelve characters pass and 13 don't.
    touch(3);
    EXPECT_EQ(save(""), before);
    EXPECT_EQ(save("Anna-Sophie 7"), before) << "13 characters";
    EXPECT_EQ(save("Anna-Sophie7"), "Anna-Sophie7 3");
    touch(5);
    touch(3); // the player may change their mind
    // Characters count, not bytes: these 7 take 23 bytes in UTF-8, which a limit of 12 bytes would
    // refuse.
    EXPECT_EQ(save("中文 🍬🍬🍬🍬"), "中文 🍬🍬🍬🍬 3");
}

TEST_F(SettingFormsTest, TheCrossAnswersRightAfterAnotherButton)
{
    for (const auto& [form, button] : {std::pair("UserHeadForm", "Button_Save"), {"FeedBackForm", "Button_Submit"}}) {
        Show(form);
        Press(std::string("CommonDialog/Content/") + button);
        // Half a second is shorter than the pause that PressInContent() leaves between presses,
        // and the cross has to work all the same.
        Frame::RunFor(0.5f);
        Press("CommonDialog/mBtn_Close");
        Frame::RunFor(0.5f);
        EXPECT_FALSE(IsOpen()) << form;
    }
}

TEST_F(SettingFormsTest, TheProfileShowsTheBestPlaces)
{
    struct Case
    {
        int rank; // from 0
        int badge;
        const char* text; // of 50 places
    };
    // Ranks 0 and 2 show their badge without a number. From 3 on the badge stays the same and the
    // text is the rank plus one, so 49 reads 50. Rank 50 and -1, which is no place, both read 50+.
    for (const Case& c :
         {Case{-1, 3, "50+"}, Case{0, 0, ""}, Case{2, 2, ""}, Case{3, 3, "4"}, Case{49, 3, "50"}, Case{50, 3, "50+"}}) {
        const std::string best = R"({"OneRank": )" + std::to_string(c.rank) + R"(, "OneScore": 700, "OneTime": 1})";
        QelGameEntryBase::Setting->SetString("RankingHighlightStorageKey", best);
        Qel::QelInstances::ForgetAll();
        Show("UserHeadForm");
        EXPECT_EQ(Part("CommonDialog/Content/mImg_One")->Get<Qel::QelImageList>()->Index(), c.badge) << c.rank;
        EXPECT_EQ(TextOf("mTxtRanking0"), c.text) << c.rank;
        // Score and date are joined here: 700 and 1970-01-01. The second time stays empty, as the
        // record holds only the fields that begin with One.
        EXPECT_EQ(TextOf("mTxtRankingCount0") + TextOf("mTxtTime0"), "7001970-01-01");
        EXPECT_EQ(TextOf("mTxtTime1"), "");
    }
}

TEST_F(SettingFormsTest, OnlyAnAnswerCountsAsRated)
{
    struct Case
    {
        const char* button;
        bool isAnswer;
        int reviews;
    };
    for (const Case& c :
         {Case{"mBtn_Close", false, 0}, Case{"Content/Button_Later", true, 0}, Case{"Content/Button_OK", true, 1}}) {
        QelGameEntryBase::Setting->RemoveAllSettings();
        forms.clear();
        Show("RateForm");
        Press(std::string("CommonDialog/") + c.button);
        Frame::RunFor(1);
        EXPECT_FALSE(IsOpen());
        EXPECT_EQ(QelRateService::Instance().GetAlreadyShowRate(), c.isAnswer) << c.button;
        // isAnswer compares as 0 or 1, so an answer shows exactly one tip and the cross none.
        // Button_Later counts as an answer too, but asks for no review.
        EXPECT_EQ(Opened(UIFormId::MsgTip), c.isAnswer) << c.button;
        EXPECT_EQ(Reviews(), c.reviews) << c.button;
    }
}
