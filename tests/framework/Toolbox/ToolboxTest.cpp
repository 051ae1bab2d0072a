// No game includes these, so here it is seen that they still build.
#include "framework/Toolbox/Component/HQelBehaviour.h"
#include "framework/Toolbox/Component/HotfixRuntimeComponentBase.h"
#include "framework/Toolbox/Extension/Function.h"
#include "framework/Toolbox/Network/NetModel/QelDeviceModel.h"
#include "framework/Toolbox/Network/NetModel/QelRankingData.h"
#include "framework/Toolbox/Network/NetModel/QelUploadData.h"
#include "framework/Toolbox/Platform/QelIOSComponet.h"
#include "framework/Toolbox/Platform/QelWebComponet.h"
#include "framework/Toolbox/UI/QelItemBase.h"
#include "framework/Toolbox/UI/QelUIComponent.h"
#include "framework/Toolbox/Util/QelWeightRandomUtility.h"
#include "framework/Toolbox/Util/Tool/QelSimpleTweenAnimation.h"

#include "engine/base/Json.h"

#include <gtest/gtest.h>

using namespace Qel;
using Extra_Function::Function;

TEST(ToolboxTest, AListIsAStackThatMayBeEmpty)
{
    std::vector<int> list{1};
    Function::Push(list, 2);
    EXPECT_EQ(Function::Peek(list), 2);
    // The list holds 1 and 2. Once both are taken, Pop() goes on giving 0, the default of int,
    // instead of failing.
    for (const int last : {2, 1, 0, 0})
        EXPECT_EQ(Function::Pop(list), last);
}

TEST(ToolboxTest, ScoresTravelInsideTheirWrapping)
{
    // The outer 3 and the inner 1 are both written as "mType", one beside "mData" and one within
    // it, so neither may take the other's place.
    const QelUploadData<UploadScoreData> upload{3, {500, 12, 1}};
    EXPECT_EQ(Engine::ToJson(upload, Engine::JsonForm::Plain),
              R"({"mType":3,"mData":{"mScore":500,"mCrossId":12,"mType":1}})");
}

TEST(ToolboxTest, WeightsMayComeFromTheThings)
{
    // The lengths serve as weights 0, 3 and 0, so only index 1 can be drawn and the result is
    // certain in spite of the chance involved.
    const std::vector<std::string> words{"", "abc", ""};
    EXPECT_EQ(QelWeightRandomUtility::WeightRandomPI(words, [](const std::string& word) { return int(word.size()); }),
              1);
    // When all weights are zero there is nothing to draw, and -1 says so.
    EXPECT_EQ(QelWeightRandomUtility::WeightRandom(words, [](const std::string&) { return 0.0f; }), -1);
}
