/*
 * Checks how forms are opened by number, which of them may be open together, and how an image
 * changes its sprite after a load. The fixture gives the static QelUIExtensionBase a lookup into
 * its own four rows, so the lookup has to be withdrawn before the fixture goes.
 */
#include "framework/UI/QelUIExtensionBase.h"

#include "engine/base/Files.h"
#include "engine/draw/Image.h"
#include "engine/draw/Picture.h"
#include "framework/UI/QelUIFormBaseInfo.h"
#include "kit/Resources.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/framework/UI/FormFixture.h"

using Qel::QelUIExtensionBase;

namespace {

class QelUIExtensionBaseTest : public FormFixture
{
protected:
    void SetUp() override
    {
        FormFixture::SetUp();
        rows[0].AssetName = "Second";
        rows[0].UIGroupName = "Second";
        for (int id : {1, 2, 3}) {
            rows[id].AssetName = "Third" + std::to_string(id);
            rows[id].UIGroupName = "Third";
        }
        for (int id : {0, 1, 2}) // the fourth has no layout
            Engine::Templates::Define(rows[id].AssetPath(), "<PlainForm/>");
        QelUIExtensionBase::Init();
        // Numbers from 4 on have no row, which is why Opens(9) fails.
        QelUIExtensionBase::SetRows([this](int id) { return id < 4 ? &rows[id] : nullptr; });
    }
    void TearDown() override
    {
        QelUIExtensionBase::SetRows({});
        FormFixture::TearDown();
    }

    bool Opens(int id) { return QelUIExtensionBase::OpenUIForm(forms, id).has_value(); }
    void Close(int id) { QelUIExtensionBase::CloseUIForm(forms, id); }

    Qel::QelUIFormBaseInfo rows[4];
};

}

TEST_F(QelUIExtensionBaseTest, ShowsOneFormOfTheThirdGroupAtATime)
{
    EXPECT_TRUE(Opens(1));
    EXPECT_FALSE(Opens(2));
    EXPECT_TRUE(Opens(0)) << "other groups don't care";
    Close(0);
    EXPECT_FALSE(Opens(2));
    Close(1);
    EXPECT_TRUE(Opens(2));
    Close(2);

    // Opening row 3 succeeds at first, since its missing layout only shows once a frame has run.
    // After that frame the place in the group is free again and form 1 may open.
    EXPECT_TRUE(Opens(3));
    Kit::Frame::Run(0.1f);
    EXPECT_TRUE(Opens(1)) << "a form that failed to open doesn't keep its place";
}

TEST_F(QelUIExtensionBaseTest, OpensASecondInstanceOnlyWhereItMay)
{
    EXPECT_TRUE(Opens(0));
    EXPECT_FALSE(Opens(0));
    // The lookup hands out a pointer to this row, so the next call already sees the changed flag.
    rows[0].AllowMultiInstance = true;
    EXPECT_TRUE(Opens(0));
    EXPECT_EQ(QelUIExtensionBase::GetUIForms(forms, rows[0]).size(), 2u);
    EXPECT_TRUE(QelUIExtensionBase::HasUIForm(forms, 0));
    EXPECT_FALSE(QelUIExtensionBase::HasUIForm(forms, 0, "Nowhere"));
    EXPECT_FALSE(Opens(9));
}

TEST_F(QelUIExtensionBaseTest, AnImageKeepsWhatItShowsUntilTheNextIsThere)
{
    const TemporaryFolder folder;
    // The folder becomes an asset root so that the bare file names below are found in it.
    Engine::AssetRoots::Add(folder.Path());
    for (const char* name : {"first.png", "second.png"})
        Engine::Picture(2, 2).SavePng(folder.Path() / name);
    Qel::QelGameEntryBase::Resource = Kit::Modules::Add<Kit::Resources>();
    auto* image = Engine::Node::Create("Image")->Add<Engine::Image>();
    std::string shown;
    for (const std::string name : {"first.png", "missing.png", "second.png"}) {
        const Engine::SpritePtr before = image->GetSprite();
        QelUIExtensionBase::ImageLoadAsset(image, name, {image, [&shown, name] { shown += name + " "; }});
        EXPECT_EQ(image->GetSprite(), before);
        EXPECT_TRUE(image->IsEnabled());
        Kit::Frame::RunFor(0.2f);
        // The sprite has to change for the two files that exist and stay for the missing one,
        // whose callback isn't called either: shown ends up with two names.
        EXPECT_EQ(image->GetSprite() == before, name == "missing.png") << name;
    }
    EXPECT_EQ(shown, "first.png second.png ");
}
