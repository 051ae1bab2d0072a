/*
 * Checks where assets and files are looked for, how paths are joined and converted, how files are
 * written and deleted in the writable folder, and how text is escaped for addresses. The file
 * tests work on real files. Folder paths from GetReadWritePath end with a slash, and the tests
 * rely on it when they append a name.
 */
#include "framework/Util/QelAssetUtility.h"

#include "engine/base/Files.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Toolbox/Util/QelFilesDataManager.h"
#include "framework/Toolbox/Util/QelWebUtility.h"
#include "framework/Util/QelFileUtils.h"
#include "framework/Util/QelPathExtension.h"
#include "kit/Localization.h"
#include "tests/framework/FreshGame.h"

using namespace Qel;

class PathsTest : public FreshGame
{
};

TEST_F(PathsTest, AssetsLieWhereTheyAreLookedFor)
{
    auto* localization = Kit::Modules::Add<Kit::Localization>();
    localization->SetLanguage(Kit::Language::French);
    // Dictionary paths contain the language, so this must be set before the table below is built.
    QelGameEntryBase::Localization = localization;

    const std::string root = "Assets/GameMain/CResources/";
    using U = QelAssetUtility;
    // An atlas lies in the module named by what stands before the underscore: Common_Icon belongs
    // to Common. For "_odd" that part would be empty, so the whole name is used. The load type
    // chooses the ending, and for data tables the folder too; Json means .bytes there.
    const std::pair<std::string, std::string> cases[] = {
        {U::GetAtlasAsset("Common_Icon", "Modules"), "Modules/Common/Atlas/Common_Icon.json"},
        {U::GetAtlasAsset("Common", "Modules"), "Modules/Common/Atlas/Common.json"},
        {U::GetAtlasAsset("_odd", "Modules"), "Modules/_odd/Atlas/_odd.json"},
        {U::GetDictionaryAsset("Default", QelLoadType::Json), "Localization/French/Dictionaries/Default.json"},
        {U::GetDictionaryAsset("Default", QelLoadType::Text), "Localization/French/Dictionaries/Default.xml"},
        {U::GetDataTableAsset("SoundInfo", QelLoadType::Json), "DataTables/Bytes/SoundInfo.bytes"},
        {U::GetDataTableAsset("SoundInfo", QelLoadType::Text), "DataTables/Txt/SoundInfo.txt"},
        {U::GetUIFormAsset("ShopForm", "Shop"), "Modules/Shop/Prefabs/ShopForm.xml"},
        {U::GetUIFormAsset("DialogForm"), "UI/DialogForm.xml"},
        {U::GetSoundAsset("pop"), "Sounds/pop.ogg"},
    };
    for (const auto& [path, expected] : cases)
        EXPECT_EQ(path, root + expected);
    // Configs lie outside the root that the table's paths share.
    EXPECT_EQ(U::GetConfigAsset("Default", QelLoadType::Text), "Assets/GameMain/Configs/Default.txt");
}

TEST_F(PathsTest, PiecesJoinWithOneSlash)
{
    EXPECT_EQ(QelPathExtension::Combine({"a/", "/b"}), "a/b");
    EXPECT_EQ(QelPathExtension::Combine({"a", "b"}), "a/b");
    // Backslashes turn into slashes, while a slash at the very start or end is kept.
    EXPECT_EQ(QelPathExtension::Combine({"/a", "b\\c/"}), "/a/b/c/");
    // Each side of the joint loses just one slash, so one of each pair is left and the joining one
    // makes three.
    EXPECT_EQ(QelPathExtension::Combine({"a//", "//b"}), "a///b");
}

TEST_F(PathsTest, AssetsAreFoundInTheFileSystemAndBack)
{
    const std::string asset = "Assets/GameMain/Configs/Scene.json";
    const std::string file = QelPathExtension::Assets2SystemPath(asset);
    EXPECT_TRUE(QelFileUtils::IsExists(file)) << file;
    EXPECT_EQ(QelPathExtension::System2AssetsPath(file), asset);
    const auto names = QelFileUtils::GetFiles("Configs");
    // The names come without their folder.
    EXPECT_EQ(std::count(names.begin(), names.end(), "Scene.json"), 1);
    EXPECT_TRUE(QelFileUtils::GetFiles("Nothing").empty());
    EXPECT_EQ(QelAssetUtility::GetCombinePath({"a", "b\\c", "d"}), "a/b/c/d");
}

TEST_F(PathsTest, DeletingAFolderNeverTakesTheOthers)
{
    const std::string folder = QelFileUtils::GetReadWritePath("CacheImage");
    EXPECT_TRUE(folder.ends_with("/CacheImage/"));
    QelFileUtils::CreateFile(folder + "a.png", "picture");
    // These names lead to the writable folder itself or to one above it. They must be refused
    // before anything is deleted, as a.png shows by still being there.
    for (const char* name : {"", "/", ".", "..", "CacheImage/..", "CacheImage/../.."})
        EXPECT_THROW(QelFileUtils::DeleteDirectory(name, true), std::invalid_argument) << name;
    EXPECT_TRUE(QelFileUtils::IsExists(folder + "a.png"));

    QelFileUtils::GetReadWritePath("CacheImage/deep/deeper");
    QelFileUtils::CreateFile(QelFileUtils::GetReadWritePath("CacheImage/kept") + ".gitkeep", "");
    // Takes more than empty folders: the picture directly inside goes as well, and so does deep
    // with the folder in it. The folder with a .gitkeep stays.
    QelFileUtils::RemoveEmptyDirectory(folder);
    EXPECT_FALSE(QelFileUtils::IsExists(folder + "a.png"));
    EXPECT_FALSE(std::filesystem::exists(folder + "deep"));
    EXPECT_TRUE(QelFileUtils::IsExists(folder + "kept/.gitkeep"));
    // Given true, it deletes the folder together with what is still in it, the .gitkeep included.
    QelFileUtils::DeleteDirectory("CacheImage", true);
    EXPECT_FALSE(std::filesystem::exists(folder));
}

TEST_F(PathsTest, LinesAreAddedToFiles)
{
    auto& files = QelFilesDataManager::Instance();
    const std::string folder = QelFileUtils::GetReadWritePath("notes");
    // A file that isn't there gives no value, which differs from an empty list of lines.
    EXPECT_EQ(files.LoadFile(folder, "a.txt"), std::nullopt);
    files.CreateFile(folder, "a.txt", "one");
    // Creating a file that exists adds a line to it and doesn't start it afresh.
    files.CreateFile(folder, "a.txt", "two");
    EXPECT_EQ(files.LoadFile(folder, "a.txt"), (std::vector<std::string>{"one", "two"}));
}

TEST_F(PathsTest, AddressesCarryAnyText)
{
    // Works on the bytes of UTF-8, so the ü takes two escapes.
    EXPECT_EQ(QelWebUtility::EscapeString("a b&ü~"), "a%20b%26%C3%BC~");
    // The "%2" at the end is cut short and stays as it is.
    EXPECT_EQ(QelWebUtility::UnescapeString("a%20b%26%C3%BC~%2"), "a b&ü~%2");
}
