#include "engine/input/BoxCollider.h"
#include "engine/input/Slider.h"
#include "engine/input/TextInput.h"
#include "engine/input/Toggle.h"
#include "tests/engine/input/Touch.h"

namespace Engine {

namespace {

class ControlsTest : public TouchTest
{
};

TEST_F(ControlsTest, OneToggleOfAGroupIsOn)
{
    mCanvas->Add<ToggleGroup>();
    auto* left = Area("Left", {-200, 0, 100, 100})->Add<Toggle>();
    auto* right = Area("Right", {200, 0, 100, 100})->Add<Toggle>();
    std::string changes;
    left->onChange.Add(left, [&](bool isOn) { changes += isOn ? "left on " : "left off "; });
    Tap({-200, 0});
    Tap({-200, 0});
    EXPECT_TRUE(left->IsOn()) << "a finger can't leave a group without any";
    Tap({200, 0});
    EXPECT_TRUE(right->IsOn());
    EXPECT_EQ(changes, "left on left off ");
}

TEST_F(ControlsTest, SliderKeepsWhatItWasGivenAndFollowsTheFinger)
{
    auto* slider = Area("Slider", {0, 0, 400, 60})->Add<Slider>();
    std::vector<float> told;
    slider->onChange.Add(slider, [&](float value) { told.push_back(value); });
    const float value = 0.9f * 0.7731234f;
    slider->SetValue(value);
    slider->SetValue(value);
    EXPECT_EQ(slider->Value(), value);
    slider->SetRange(0, 10);
    Press({-100, 0});
    Move({0, 300});
    Move({900, 0});
    Release({900, 0});
    EXPECT_EQ(told, (std::vector<float>{value, 2.5f, 5, 10}));
}

TEST_F(ControlsTest, TextInputCountsAsPhonesDo)
{
    auto* input = Area("Input", {0, 0, 400, 60})->Add<TextInput>();
    input->SetMaxLength(6);
    input->Type("lost");
    Tap({0, 0});
    ASSERT_EQ(TextInput::Focused(), input);
    input->SetText("");
    input->Type("aé");
    input->Type("\n中🍬🍬");
    EXPECT_EQ(input->GetText(), "aé中🍬") << "half an emoji doesn't fit any more";
    EXPECT_EQ(input->Length(), 5);

    input->Press(EditKey::Left);
    input->Press(EditKey::Backspace);
    input->Type("b");
    EXPECT_EQ(input->GetText(), "aéb🍬");
    input->Press(EditKey::Delete);
    input->Press(EditKey::Delete);
    EXPECT_EQ(input->GetText(), "aéb");

    int ends = 0;
    input->onEnd.Add(input, [&ends](const std::string&) { ++ends; });
    Tap({0, 500});
    EXPECT_EQ(TextInput::Focused(), nullptr);
    EXPECT_EQ(ends, 1);
}

TEST_F(ControlsTest, ColliderMovesWithItsNode)
{
    Node* shelf = Node::Create("Shelf", mCanvas);
    auto* collider = shelf->Add<BoxCollider>();
    collider->SetSize({200, 20});
    shelf->SetPosition({300, 300});
    EXPECT_TRUE(collider->Has({390, 305}));
    EXPECT_FALSE(collider->Has({300, 390}));
    shelf->SetTurn(90);
    EXPECT_FALSE(collider->Has({390, 305}));
    EXPECT_TRUE(collider->Has({300, 390}));
    shelf->SetActive(false);
    EXPECT_FALSE(collider->Has({300, 390}));
}

}

}
