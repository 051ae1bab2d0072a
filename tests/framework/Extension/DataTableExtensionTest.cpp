/*
 * Checks how the name of a data table leads to the class of its rows, and how texts and bytes
 * become colours, rectangles, vectors and dates. The first test needs a config component on a node
 * and the row class registered below; the second works on plain strings and a byte buffer.
 */
#include "framework/Extension/DataTableExtension.h"

#include "engine/scene/Node.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Toolbox/Extension/QelBinaryReaderExtension.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;
using Qel::DataTableExtension;
using Qel::QelGameEntryBase;

namespace {

class HatInfo : public Kit::TableRow
{
public:
    int Size = 0;
    MEMBERS(HatInfo, Size)
};
// Registered under a longer name than the tables use: "HatInfo" has to lead to this class.
const Kit::RegisteredRow<HatInfo> sHatInfo("Lumara.QelHatInfo");

using DataTableExtensionTest = FreshGame;

}

// The name of a table says which class its rows are of, and whether it is a variant.
TEST_F(DataTableExtensionTest, NamesOfTables)
{
    Node* scene = Node::Create("Scene");
    QelGameEntryBase::QelConfig = scene->Add<Qel::QelConfigComponent>();

    Kit::Tables tables;
    // What follows the underscore is the variant, so HatInfo_B holds HatInfo rows under "B". An
    // empty name, a second underscore and an unregistered class are refused, and the count of 2
    // below shows that refused names leave no table behind.
    for (const auto& [name, isKnown] :
         {std::pair("HatInfo", true), {"HatInfo_B", true}, {"", false}, {"HatInfo_B_C", false}, {"NobodyInfo", false}})
        EXPECT_EQ(DataTableExtension::LoadDataTable(&tables, name, "anywhere.txt"), isKnown) << name;
    EXPECT_FALSE(DataTableExtension::LoadDataTable(&tables, "HatInfo", "anywhere.txt", {}, "Events"));
    EXPECT_EQ(tables.Count(), 2);
    EXPECT_TRUE(tables.Get<HatInfo>("B"));

    scene->Destroy();
    Kit::Frame::Run(0.01f);
}

TEST_F(DataTableExtensionTest, ValuesOfSeveralNumbers)
{
    const Color red{1, 0, 0, 1};
    // The parts of a Color32 run from 0 to 255 and are scaled to 0 to 1, while ParseColor takes
    // them as they are.
    EXPECT_EQ(DataTableExtension::ParseColor32("255,0,0,255"), red);
    EXPECT_EQ(DataTableExtension::ParseColor("1,0,0,1"), red);
    EXPECT_EQ(DataTableExtension::ParseRect("1.5,2,-3,4"), (Rect{1.5f, 2, -3, 4}));
    EXPECT_EQ(DataTableExtension::ParseVector3("1,2,3"), (Vec3{1, 2, 3}));
    EXPECT_ANY_THROW(DataTableExtension::ParseVector3("1,2"));
    EXPECT_ANY_THROW(DataTableExtension::ParseVector2("1,b"));
    EXPECT_ANY_THROW(DataTableExtension::ParseColor32("256,0,0,255"));

    using Binary = Qel::QelBinaryReaderExtension;
    const char bytes[] = "\xFF\0\0\xFF"
                         "\0\0\x80\x3F\0\0\0\x40"
                         "\0\x40\xEC\x60\x3B\x03\xD1\x08";
    // The size leaves out the zero that ends the literal; with it the reader wouldn't be at its
    // end after the three reads.
    ByteReader reader({bytes, sizeof bytes - 1});
    EXPECT_EQ(Binary::ReadColor32(reader), red);
    EXPECT_EQ(Binary::ReadVector2(reader), (Vec2{1, 2}));
    EXPECT_EQ(Binary::ReadDateTime(reader).ToText(), "2014-03-01 08:00:00");
    EXPECT_TRUE(reader.IsAtEnd());
    EXPECT_THROW(Binary::ReadColor(reader), std::runtime_error);
}
