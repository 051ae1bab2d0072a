#include "game/Extension/DataTableExtension.h"

#include "engine/scene/Node.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Model/DataTable/QelAdInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/framework/FreshGame.h"

using namespace Lumara;
using Qel::QelGameEntryBase;

namespace {

using DataTableExtensionTest = FreshGame;

// The name of a table says which class its rows are of, and whether it is a variant.
TEST_F(DataTableExtensionTest, NamesOfTables)
{
    Engine::Node* scene = Engine::Node::Create("Scene");
    QelGameEntryBase::QelConfig = scene->Add<Qel::QelConfigComponent>();

    Kit::Tables tables;
    for (const char* name : {"AdInfo", "ShopInfo_B", "", "Shop_Info_B", "NobodyInfo"})
        DataTableExtension::LoadDataTable(&tables, name, "anywhere.txt", {});
    EXPECT_EQ(tables.Count(), 2);
    EXPECT_TRUE(tables.Get<QelAdInfo>());
    EXPECT_TRUE(tables.Get<QelShopInfo>("B"));

    scene->Destroy();
    Kit::Frame::Run(0.01f);
}

}
