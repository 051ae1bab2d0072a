/*
 * Feeds small tables to the Tables module, as text with tabs and as bytes, and compares the rows
 * or the error that come of them. Read() writes the content to a file, creates the table, asks for
 * it and runs frames until the answer has come through the events. OnEvent turns each answer into
 * a line of text, so a test can check success and the exact message in the same way. Row classes
 * are registered under a name, and Create finds them by it.
 */
#include "kit/Tables.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Workers.h"
#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Kit;

namespace {

// The order in MEMBERS is the order of the columns after the id.
class FormInfo : public TableRow
{
public:
    std::string RootName, ModuleName, AssetName, UIGroupName;
    bool AllowMultiInstance = false, PauseCoveredUIForm = false;
    MEMBERS(FormInfo, RootName, ModuleName, AssetName, UIGroupName, AllowMultiInstance, PauseCoveredUIForm)
};
const RegisteredRow<FormInfo> sFormInfo("Test.FormInfo");

// Has every kind of column, a note for designers after the id, and something made from its columns.
class PrizeInfo : public TableRow
{
public:
    // Counted in cells of a text line: cell 0 is empty or a comment mark, 1 is the id, 2 is the
    // note, and so Count stands in cell 3. The binary form has no note.
    static constexpr int FirstCell = 3;
    int Count = 0;
    float Chance = 0;
    double Price = 0;
    std::vector<int> Items;
    std::string Name;
    MEMBERS(PrizeInfo, Count, Chance, Price, Items, Name)

    int total = 0;
    // The cast keeps the product signed, as Count may be negative.
    void GeneratePropertyArray() { total = Count * int(Items.size()); }
};
const RegisteredRow<PrizeInfo> sPrizeInfo("Test.PrizeInfo");

class TablesTest : public testing::Test, public Object
{
protected:
    TablesTest()
    {
        Modules::Add<Events>();
        tables = Modules::Add<Tables>();
        AssetRoots::Add(folder.Path());
        Modules::Find<Events>()->Subscribe(ReadTableSuccess::EventId(), {this, &TablesTest::OnEvent});
        Modules::Find<Events>()->Subscribe(ReadTableFailure::EventId(), {this, &TablesTest::OnEvent});
    }
    ~TablesTest() { Modules::Shutdown(ShutdownType::Quit); }

    void OnEvent(Object*, EventArgs& arguments)
    {
        // The cast holds because this handler is subscribed to the two read events only.
        const auto& event = static_cast<ReadEvent&>(arguments);
        answers.push_back(event.userData.ToText() + (event.message.empty() ? " done" : " failed: " + event.message));
    }

    std::string Read(const std::string& className, const std::string& file, const std::string& content,
                     const std::string& variant = {})
    {
        Files::Write(folder.Path() / file, content);
        answers.clear();
        tables->Read(tables->Create(className, variant), file, 100, file);
        RunFrames();
        // A missing or a second answer gives a text such as "0 answers", which no test expects, so
        // it fails there.
        return answers.size() == 1 ? answers.front() : std::to_string(answers.size()) + " answers";
    }

    static void RunFrames()
    {
        // Answers need a frame on either side of the background work: one before it, and one after
        // it in which the events arrive.
        Modules::Update(0, 0);
        Workers::Finish();
        Workers::Update();
        Modules::Update(0, 0);
    }

    TemporaryFolder folder;
    Tables* tables;
    std::vector<std::string> answers;
};

TEST_F(TablesTest, RowsAreFoundByIdAndListedAsInTheFile)
{
    EXPECT_EQ(tables->Create("Test.Nothing"), nullptr);
    EXPECT_EQ(tables->Find<FormInfo>(2), nullptr);
    EXPECT_TRUE(tables->All<FormInfo>().empty());

    // Besides plain rows this has a comment line in quotes, an empty line, both kinds of spelling
    // for true and false, a quoted cell with doubled quotes, a cell too many and no line end after
    // the last row.
    EXPECT_EQ(Read("Test.FormInfo", "forms.txt",
                   "\xEF\xBB\xBF" // as some editors begin a text
                   "#\tId\tRootName\tModuleName\tAssetName\tUIGroupName\tAllowMultiInstance\tPauseCoveredUIForm\r\n"
                   "\"# Forms\"\t\"of the shop\"\r\n" // spreadsheets write so
                   "\t9\tModules\t\"{\"\"a\"\": 1}\"\tShopForm\t\"Second\"\tFalse\ttrue\r\n"
                   "\r\n"
                   "\t2\t\t\tTipForm\tThird\tTRUE\tFalse\tnobody reads this"),
              "forms.txt done");
    ASSERT_EQ(tables->All<FormInfo>().size(), 2u);
    EXPECT_EQ(tables->All<FormInfo>()[0].Id(), 9);
    const FormInfo* tip = tables->Find<FormInfo>(2);
    ASSERT_TRUE(tip);
    EXPECT_EQ(tip->AssetName, "TipForm");
    EXPECT_EQ(tables->Find<FormInfo>(9)->UIGroupName, "Second");
    EXPECT_EQ(tables->Find<FormInfo>(9)->ModuleName, "{\"a\": 1}");
    EXPECT_TRUE(tip->AllowMultiInstance && !tip->PauseCoveredUIForm);

    // Rows never move or change, so a second file is refused; a variant is a table of its own.
    EXPECT_EQ(Read("Test.FormInfo", "more.txt", "\t3\t\t\tX\tY\tTrue\tTrue"),
              "more.txt failed: more.txt was not read: its table has rows already");
    // The refused file must leave the old rows where they are, as callers hold on to pointers such
    // as `tip`.
    EXPECT_EQ(tables->Find<FormInfo>(2), tip);
    tables->Create("Test.FormInfo", "B");
    EXPECT_EQ(tables->Count(), 2);
    EXPECT_TRUE(tables->Get<FormInfo>("B")->All().empty());
}

TEST_F(TablesTest, BothFormsGiveTheSameRows)
{
    // Numbers are stored seven bits to a byte, lowest first, so -2 takes five bytes as 0xFFFFFFFE.
    // Texts and lists have their length in front. The length of the whole is given because it
    // contains zero bytes, and "\x03" stands apart from "Box" because B would be read as another
    // hex digit.
    const std::string row("\x2c"                   // the id
                          "\xfe\xff\xff\xff\x0f"   // -2
                          "\0\0\x80\x3e"           // 0.25
                          "\0\0\0\0\0\x4c\x93\x40" // 1235
                          "\x06"
                          "7,8|-9"
                          "\x03"
                          "Box", // list and text
                          1 + 5 + 4 + 8 + 7 + 4);
    // The row has 29 bytes, so the length in front says 30 and takes in the extra byte. A reader
    // must skip what it doesn't know by that length.
    const std::string binary = std::string(1, char(row.size() + 1)) + row + "?"; // a column of the future
    for (const auto& [file, content] : {std::pair<std::string, std::string>{"prizes.bytes", binary},
                                        {"prizes.txt", "\t44\ta note\t-2\t.25\t1,235.0\t7,8|-9\tBox\n"}}) {
        // The file name serves as the variant too, so each form fills a table of its own.
        EXPECT_EQ(Read("Test.PrizeInfo", file, content, file), file + " done");
        const PrizeInfo* prize = tables->Get<PrizeInfo>(file)->Find(44);
        ASSERT_TRUE(prize);
        EXPECT_EQ(ToJson(*prize), R"({"Count":-2,"Chance":0.25,"Price":1235.0,"Items":[7,8,-9],"Name":"Box"})");
        // Made from the columns after reading: -2 times 3 items.
        EXPECT_EQ(prize->total, -6);
    }
}

TEST_F(TablesTest, OneFaultFailsTheTableAndIsNamed)
{
    const std::string good = "\t1\t\t5\t1\t1\t1\tA\n";
    const struct
    {
        std::string file, content, message;
    } cases[] = {
        {"a.txt", good + "\t1\t\t5\t1\t1\t1\tB\n", "line 2, column Id: 1 stands twice"},
        {"b.txt", "# a comment\n\n" + good + "\t2\t\t5.5\t1\t1\t1\tB\n",
         "line 4, column Count: \"5.5\" is not a whole number"},
        {"c.txt", "\t2\t\t5\t1e3\t1\t1\tB", "line 1, column Chance: \"1e3\" is not a number"},
        {"d.txt", "\t2\t\t5\t1\t1\t1,,2\tB", "line 1, column Items: \"\" is not a whole number"},
        {"e.txt", "\t2\t\t5\t1\t1\t1", "line 1, column Name: the line ends before it"},
        {"f.bytes", "\x03\x01\x02", "row 1, column Id: 3 bytes are wanted, 2 are left"},
        {"g.bytes", std::string("\x10\x01\x02\0\0\0\0\0\0\0\0\0\0\0\0\x7f\x31", 17),
         "row 1, column Items: 127 bytes are wanted, 1 are left"},
        {"h.bytes", "\xff\xff\xff\xff\xff\x01", "row 1, column Id: a number has more than 32 bits"},
        {"i.txt", std::string(5'000'000, '\n'), "of 5000000 bytes: longer than any table"},
    };
    for (const auto& [file, content, message] : cases) {
        EXPECT_EQ(Read("Test.PrizeInfo", file, content), file + " failed: " + file + ", " + message);
        // No row stays behind, not even the good first one of a.txt. Otherwise the next case would
        // be refused because its table has rows already.
        EXPECT_TRUE(tables->All<PrizeInfo>().empty());
    }
    // The user data is a number here, and it comes back as the text 7. Nothing clears `answers`
    // before this, hence back().
    tables->Read(tables->Create("Test.PrizeInfo"), "nowhere.txt", 0, 7);
    RunFrames();
    EXPECT_EQ(answers.back(), "7 failed: nowhere.txt is missing");
}

}
