/*
 * Plays through the publishing of a new version with the real programs. SetUp builds a studio
 * folder of links to the project's content and gives the player his save; a test changes tables,
 * texts, pictures or forms there, Pack turns the studio into served files, and Play starts the
 * game against the server with a script and returns its screenshot. The player's folder lasts
 * through a test, so a second Play finds what the first one stored.
 */
#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Strings.h"
#include "engine/draw/Picture.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/media/MediaMaker.h"
#include "tests/framework/FileServer.h"
#include "tests/game/Model/Content.h"

#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>
#include <map>
#include <memory>

using Engine::Files;
using Engine::Picture;
namespace fs = std::filesystem;

namespace {

constexpr const char* Resources = "Assets/GameMain/CResources";
const std::string Game = (fs::read_symlink("/proc/self/exe").parent_path() / "lumara").string();
// Put before each script, so that its steps begin at a home page that is loaded and can be tapped.
constexpr const char* Begin = R"(
    until HomeForm
    gone LoadingLayer
    reach BottomContent/BtnLayou/ShopBtn
    wait 1)";

// A studio, a player with an older game, and the server between them. The studio works in a checkout of its own; the
// programs are the real ones.
class PublishedGameTest : public testing::Test
{
protected:
    void SetUp() override
    {
        // The links come before any Write: create_symlink fails where a file is already, and Find
        // needs them to tell which of the two content folders a file belongs to.
        Link("Assets/GameMain/Configs");
        Link(Resources);
        Link(std::string("build/content/") + Resources);
        for (const std::string& table : Files::List(PROJECT_FOLDER "/tests/game/Tables")) // designers may change theirs
            Write("DataTables/Txt/" + table, Files::Read(fs::path(PROJECT_FOLDER "/tests/game/Tables") / table));
        SetCell("PhotoMainChapterInfo", "UnlockId", "1"); // all places of the home page can be played
        fs::copy(PROJECT_FOLDER "/tests/scripts/level-5/player", mPlayer.Path());
    }

    // The delivered photographs stay where they are: a new version needn't name what players have.
    void Link(const fs::path& folder) const
    {
        const fs::path source = PROJECT_FOLDER / folder;
        // Folders are made, files are linked, so a test can replace a single file in the studio.
        // Folders called Lumaras are neither made nor entered.
        for (fs::recursive_directory_iterator entry(source), end; entry != end; ++entry) {
            const fs::path copy = mStudio.Path() / folder / entry->path().lexically_relative(source);
            if (entry->path().filename() == "Lumaras")
                entry.disable_recursion_pending();
            else if (entry->is_directory())
                fs::create_directories(copy);
            else if (fs::create_directories(copy.parent_path()); true)
                fs::create_symlink(entry->path(), copy);
        }
    }

    // --- The studio's work

    fs::path Find(const std::string& file) const
    {
        // A file that isn't among the committed ones is taken for built content, so a new one
        // lands there.
        const fs::path committed = mStudio.Path() / Resources / file;
        return Files::Exists(committed) ? committed : mStudio.Path() / "build/content" / Resources / file;
    }
    void Write(const std::string& file, const std::string& text) const
    {
        const fs::path path = Find(file);
        // With the link still there, the text would go through it into the project's own file.
        Files::Remove(path); // a link to ours
        Files::Write(path, text);
    }
    void Change(const std::string& file, const std::string& from, const std::string& to) const
    {
        const std::string text = Files::Read(Find(file));
        ASSERT_NE(text.find(from), std::string::npos) << file << " has no " << from;
        Write(file, Engine::Replace(text, from, to));
    }
    // In one row, or in all of them.
    void SetCell(const std::string& table, const std::string& column, const std::string& value,
                 const std::string& id = {}) const
    {
        const std::string file = "DataTables/Txt/" + table + ".txt";
        std::vector<std::string> lines = Engine::Split(Files::Read(Find(file)), '\n');
        // The header line tells the column's index: with the cells #, Id, Name and Cost, Cost is
        // at 3, and cells[1] is the id of a row. A column that the header lacks gives the header's
        // width, and rows no wider than that stay as they are.
        std::size_t place = 0;
        for (std::string& line : lines) {
            std::vector<std::string> cells = Engine::Split(line, '\t');
            if (line.starts_with("#\tId"))
                place = std::size_t(std::ranges::find(cells, column) - cells.begin());
            if (line.starts_with('#') || cells.size() <= place || (!id.empty() && cells[1] != id))
                continue;
            cells[place] = value;
            line = Engine::Join(cells, "\t");
        }
        Write(file, Engine::Join(lines, "\n"));
    }
    // An even gray photograph with its films.
    static void Photograph(const fs::path& folder, const std::string& name, const char* ending)
    {
        Picture picture(90, 160);
        std::ranges::fill(picture.pixels, std::uint8_t(Engine::GrayOf(0)));
        Files::Write(folder / "L" / (name + ".jpg"), picture.EncodeJpeg(90));
        fs::create_directories(folder / "V");
        const fs::path film = Engine::MediaPath("film.mp4");
        // The film is encoded once and copied afterwards. fs::copy throws if its target exists, so
        // a name can be used only once in a folder.
        if (!fs::exists(film))
            Engine::WriteVideo(film, 2);
        for (const char* part : {"_Loop", "_Done"})
            fs::copy(film, folder / "V" / (name + part + ending));
    }

    // --- Programs

    static void Run(const std::string& command) { EXPECT_EQ(std::system(command.c_str()), 0) << command; }
    static void Pack(const std::string& arguments)
    {
        Run(PROJECT_FOLDER "/build/tools/pack/pack " + arguments + " > " + Engine::MediaPath("packed"));
    }
    // The player's next start. Answers the picture that the script has taken.
    Picture Play(const std::string& script) const
    {
        const fs::path steps = Engine::MediaPath("steps.txt"), shot = mPlayer.Path() / "shot.png";
        // A picture left by an earlier start could pass for this one's.
        Files::Remove(shot);
        Files::Write(steps, Begin + script);
        Run("cd " + mPlayer.Path().string() + " && ASAN_OPTIONS=detect_leaks=0 " + Game +
            " --headless --size 270x480 --seed 3 --data " + mPlayer.Path().string() + " --server " + address +
            " --script " + steps.string());
        // If the script took no picture, one of the window's size is returned all the same, so
        // ColorAt still has pixels to read.
        return Files::Exists(shot) ? Picture::Load(shot) : Picture(270, 480);
    }
    // At a place of the canvas, from its middle.
    static std::string ColorAt(const Picture& picture, int x, int y)
    {
        // The canvas of 1080 x 1920 is four times the picture's size, and y points up. The place
        // (-200, 300) becomes (340 / 4, 660 / 4), the pixel (85, 165).
        const std::uint8_t* pixel = picture.At((540 + x) / 4, (960 - y) / 4);
        char text[8];
        std::snprintf(text, sizeof text, "%02X%02X%02X", pixel[0], pixel[1], pixel[2]);
        return text;
    }
    // The film of an even gray that all photographs of these tests have.
    static void ExpectFilm(const Picture& picture)
    {
        const std::string color = ColorAt(picture, 0, 100);
        EXPECT_TRUE(color == "101010" || color == "171717") << color;
    }

    // The order matters: server needs mServed, and address needs server. The address is a copy, so
    // Play can still pass it on after server.reset().
    TemporaryFolder mStudio, mServed, mPlayer;
    std::unique_ptr<FileServer> server = std::make_unique<FileServer>(mServed.Path());
    const std::string address = server->Address();
};

}

TEST_F(PublishedGameTest, TheNextStartShowsTheNewVersionWhole)
{
    Photograph(mStudio.Path() / "build/content" / Resources / "Modules/Lumaras/Harvest", "Field", ".bytes");
    const std::pair<const char*, const char*> cells[] = {{"FilePath", "Harvest"},
                                                         {"IsLocal", "True"},
                                                         {"ImageName", "Field"},
                                                         {"LoopVideoName", "Field_Loop"},
                                                         {"CompleteVideoName", "Field_Done"}};
    // No id is given, so all rows name the same photograph, and it doesn't matter at which place
    // the player stands.
    for (const auto& [column, value] : cells)
        SetCell("PhotoInfoMain", column, value);
    // The price, the word on the play button and the locked shelves are what the script below
    // waits for or expects.
    SetCell("ShopInfo", "Cost", "1.23", "503");
    Change("Localization/English/Dictionaries/Default.json", R"("Common_Play": "Play")", R"("Common_Play": "Go on")");
    Change("Modules/Game/Config/Level_5.json", R"("ADLockNum":0,"ADSort":0)", R"("ADLockNum":2,"ADSort":1)");
    // One picture of the atlas has become another, one is new, and so is a colour.
    const std::string atlas = "Modules/Common/Atlas/Common.json", all = Files::Read(Find(atlas));
    // Cuts out the braces that follow "white" with all between them, to give ic_photos and ic_new
    // the same place in the atlas. Both must then show plain white; the former entry of ic_photos
    // lives on as ic_old.
    const std::size_t white = all.find("{", all.find(R"("white":)"));
    const std::string place = all.substr(white, all.find('}', white) + 1 - white);
    Change(atlas, R"("ic_photos":)", R"("ic_new":)" + place + R"(,"ic_photos":)" + place + R"(,"ic_old":)");
    Change("Palette.txt", "\nwhite ", "\nharvest #10C020\nwhite ");
    Change("Modules/Home/Prefabs/HomeForm.xml", "</QelHomeForm>",
           R"(<Image sprite="Common/ic_photos" size="100" x="-200" y="300"/>
              <Image sprite="Common/ic_new" size="100" y="300"/>
              <Image sprite="Common/white" color="harvest" size="100" x="200" y="300"/></QelHomeForm>)");
    Pack("--game " + mServed.Path().string() + " " + address + " " + mStudio.Path().string());

    // The second start runs on what the first has left in the player's folder and must show the
    // same.
    for (const char* start : {"first", "second"}) {
        SCOPED_TRACE(start);
        const Picture home = Play(R"(
            shot shot.png
            expect PlayBtn Go on
            tap BottomContent/BtnLayou/ShopBtn
            until GiftBox/Place503/GiftCell(Clone)/ShopBuyBtn 1.23
            wait 1
            tap BottomContent/BtnLayou/HomeBtn
            gone ShopForm
            wait 1
            reach PlayBtn
            tap PlayBtn
            until WinningOutPropForm
            wait 0.5
            tap start_Btn
            until TimeNode/Text_Time
            board 5
            until LockShelve)");
        EXPECT_EQ(ColorAt(home, -200, 300), "FFFFFF");
        EXPECT_EQ(ColorAt(home, 0, 300), "FFFFFF");
        EXPECT_EQ(ColorAt(home, 200, 300), "10C020");
        ExpectFilm(home);
    }
}

TEST_F(PublishedGameTest, PhotographsThatWereBoughtStayWithoutTheirServer)
{
    const TemporaryFolder photographs;
    // The rows keep their own ImageName here, so each needs a file of that name on the server.
    for (const ContentTable::Row& row : Content::Table("PhotoInfoMain").rows)
        Photograph(photographs.Path() / "Harvest", row.at("ImageName"), ".mp4");
    SetCell("PhotoInfoMain", "FilePath", "Harvest");
    SetCell("PhotoInfoMain", "IsLocal", "False");
    // The call without an id writes to all rows, so row 9 has to get its own condition afterwards.
    // Once IndDayBuyId(9) is 1, that condition holds and the others don't.
    SetCell("PhotoSeriesInfo", "ShowCondtion", "QelCond.IndDayBuyId(9) == 0"); // then it is the only place
    SetCell("PhotoSeriesInfo", "ShowCondtion", "QelCond.IndDayBuyId(9) == 1", "9");
    Pack(photographs.Path().string() + " " + (mServed.Path() / "photographs").string());
    Pack("--game " + mServed.Path().string() + " " + address + " " + mStudio.Path().string());
    const fs::path document = mServed.Path() / "version_1_0_0/app_version_info.txt";
    // Pack must have run before this. The document is decoded, given a ResourceUrl ahead of the
    // release's other entries, and encoded again.
    Files::Write(document,
                 Engine::ToBase64(Engine::Replace(Engine::FromBase64(Files::Read(document)).value(), R"("release":{)",
                                                  R"("release":{"ResourceUrl":")" + address + R"(/photographs/",)")));

    const std::string look = R"(
        until HomeForm Palaces of Dreams
        wait 20
        shot shot.png)";
    // The first transfer below this path is cut off, so the game has to cope with a broken
    // download.
    server->CutFirst("/photographs/Harvest/");
    ExpectFilm(Play(R"(
        level 40
        until TopRightContent/IndDayGift
        tap TopRightContent/IndDayGift
        until IndDayGiftForm
        wait 1
        tap 540 450
        until CommonRewardForm
        wait 1
        tap 540 300
        until CommonRewardPhotoForm/TitleBox/mBtn_Close
        wait 1
        tap CommonRewardPhotoForm/TitleBox/mBtn_Close
        gone CommonRewardPhotoForm
        wait 1
        tap IndDayGiftForm/Content/mClose
        gone IndDayGiftForm
        wait 1)" + look));
    std::map<std::string, int> asked;
    // Asking again is allowed, but not without end: the fifth request for the same path fails the
    // test.
    for (const std::string& path : server->TakeAsked())
        EXPECT_LE(++asked[path], 4) << path;

    // From here on nothing can be downloaded, so the photograph and its film must come from the
    // player's folder.
    server.reset();
    ExpectFilm(Play(look));
}
