/*
 * Takes a skinned part from a model and checks that it hangs on the figure's bones of the same
 * names. Model and figure are templates defined in place. CreateSkeleton hands the part to a
 * callback, and frames have to run before the result is looked at.
 */
#include "framework/Toolbox/Util/QelMeshRendererUtils.h"

#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelAssetUtility.h"
#include "kit/Frame.h"
#include "kit/Resources.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;
using namespace Qel;

using QelMeshRendererUtilsTest = FreshGame;

// The figure has the model's bones under the same names, and one more.
TEST_F(QelMeshRendererUtilsTest, APartHangsOnTheBonesOfTheFigure)
{
    QelGameEntryBase::Resource = Kit::Modules::Add<Kit::Resources>();
    // Defined under the name that GetModelAsset makes of "Winter", so CreateSkeleton can be given
    // the short name.
    Templates::Define(
        QelAssetUtility::GetModelAsset("Winter"),
        R"(<Node><Node name="Neck"/><Node name="Head"/><SkinnedPart name="Hat" mesh="cap" bones="Head Neck"/></Node>)");
    Templates::Define("Figure", R"(<Node><Node name="Neck"/><Node name="Arm"/><Node name="Head"/></Node>)");
    Node* figure = Templates::Instantiate("Figure", nullptr);
    const QelMeshRendererUtils::Bones bones(figure->Children().begin(), figure->Children().end());

    Ref<SkinnedPart> hat;
    QelMeshRendererUtils::CreateSkeleton(bones, figure, "Winter", "Hat", nullptr,
                                         {figure, [&hat](SkinnedPart* part) { hat = part; }});
    Kit::Frame::RunFor(0.1f);
    ASSERT_TRUE(hat);
    EXPECT_EQ(hat->GetNode()->Parent(), figure);
    EXPECT_EQ(hat->Mesh, "cap");
    ASSERT_EQ(hat->Bones.size(), 2u);
    // The order is that of the part's own list, Head first. The figure has Arm in between and Neck
    // first, so matching by position would pick wrong bones.
    EXPECT_EQ(hat->Bones[0], figure->Find("Head"));
    EXPECT_EQ(hat->Bones[1], figure->Find("Neck"));
    figure->Destroy();
    Scene::Purge();
}
