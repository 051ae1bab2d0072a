/*
 * Walks through the forms on three screen shapes and checks two things: a background has to reach
 * all four edges, and a note lying over a form may not hide its buttons or words. The shape is set
 * before the base class starts and taken back after it has ended. Edges are judged by the draw
 * list, so what counts is what is drawn and not what the layout intends. Buttons are judged by
 * what a finger would hit at their middle.
 */
#include "engine/draw/DrawList.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Extension/UIFormId.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "kit/Frame.h"
#include "tests/host/EveryForm.h"
#include "tests/host/Words.h"

#include <algorithm>

using namespace Lumara;
using Engine::Rect;

namespace {

// Where the form shows pictures.
std::vector<Rect> PicturesOf(const Engine::Node& form)
{
    std::vector<Rect> pictures;
    for (const Engine::DrawItem& item : Engine::DrawList::Items()) {
        const Engine::Graphic& graphic = *item.graphic;
        // The two alphas multiply: a colour of 0.3 in an item of 0.3 makes 0.09, which is too
        // faint to count as a picture.
        if (!graphic.GetNode()->IsBelow(&form) || !graphic.GetTexture() || graphic.GetColor().a * item.alpha < 0.1f)
            continue;
        const Rect all = graphic.GetNode()->WorldRect(), visible = Engine::DrawList::ClipRect(item.clip);
        // Only the part inside the clip counts. A picture wholly outside it gets a negative width
        // or height, which isBackground below turns down.
        const float left = std::max(all.x, visible.x), bottom = std::max(all.y, visible.y);
        pictures.push_back(
            {left, bottom, std::min(all.Right(), visible.Right()) - left, std::min(all.Top(), visible.Top()) - bottom});
    }
    return pictures;
}

struct Shape
{
    const char* name;
    Engine::Vec2 size;
    float notch;
};

class EveryShapeTest : public EveryForm, public testing::WithParamInterface<Shape>
{
protected:
    void SetUp() override
    {
        // Canvas and insets are static, and come before the base class so that whatever it opens
        // finds this shape.
        Engine::Scene::SetCanvasSize(GetParam().size);
        Engine::Screen::SetSafeInsets({.top = GetParam().notch});
        EveryForm::SetUp();
    }

    void TearDown() override
    {
        // The base class ends while the shape still stands; then the shared values go back for the
        // tests that follow.
        EveryForm::TearDown();
        Engine::Screen::SetSafeInsets({});
        Engine::Scene::SetCanvasSize({1080, 1920});
    }

    // Where notes lie while the form is in front.
    static Rect NoteOver(const Engine::Node& form)
    {
        constexpr Engine::Vec2 Note{340, 132}, OverPurses{0, -84};
        const Engine::Node* strip = form.Find("FreeStrip");
        // A form of 1920 in height around the origin has its top at 960. Without a strip the
        // note's middle is then at 876, and the note reaches from 810 to 942.
        const Engine::Vec2 middle = strip ? strip->Position() : Engine::Vec2{0, form.WorldRect().Top()} + OverPurses;
        return {middle.x - Note.x / 2, middle.y - Note.y / 2, Note.x, Note.y};
    }

    static void FindHiddenButtons(const Engine::Node& form)
    {
        const Rect note = NoteOver(form);
        for (const Engine::Button* button : form.GetAllInChildren<Engine::Button>()) {
            const Rect place = button->GetNode()->WorldRect();
            const Engine::Vec2 screen = Engine::Screen::Size();
            // On 1080 x 1920 this means more than 540 by 960. A note of 340 x 132 leaves plenty of
            // such a button to press.
            const bool isWholeScreen = place.width > screen.x / 2 && place.height > screen.y / 2;
            const auto hits = Engine::Pointer::HitsAt(Engine::Screen::FromWorld(place.Center()));
            // The first hit decides. A button that something else covers can't be pressed with or
            // without a note.
            const bool isCovered = hits.empty() || !hits.front().node->IsBelow(button->GetNode()); // by another one
            EXPECT_TRUE(isWholeScreen || isCovered || !Words::Overlap(note, place))
                << form.Name() << ": " << button->GetNode()->Name();
        }
    }

    // Of a form that has a background, and doesn't leave it to the one below.
    static void FindEdges(const Engine::Node& form)
    {
        const Engine::Vec2 size = Engine::Screen::Size();
        // World coordinates have their origin in the middle of the screen: 1080 x 1920 starts at
        // -540, -960.
        const Rect screen{-size.x / 2, -size.y / 2, size.x, size.y};
        const std::vector<Rect> pictures = PicturesOf(form);
        // On 1080 x 1920: wider than 540, higher than 1728, and starting below -959. Half the
        // width is enough, so that a background which is too narrow is still taken for one and
        // reported.
        const auto isBackground = [&](const Rect& picture) {
            return picture.width > screen.width / 2 && picture.height > 0.9f * screen.height &&
                   picture.y < screen.y + 1;
        };
        if (std::ranges::none_of(pictures, isBackground))
            return;
        // Nine points on each edge, at tenths of its length: every 108 units on a width of 1080.
        // They lie one unit inside, so a picture that ends exactly at the edge has room for
        // rounding.
        constexpr int Points = 9;
        for (int i = 1; i <= Points; ++i) {
            const float x = screen.x + screen.width * float(i) / (Points + 1);
            const float y = screen.y + screen.height * float(i) / (Points + 1);
            for (const Engine::Vec2 point : {Engine::Vec2{x, screen.y + 1}, Engine::Vec2{x, screen.Top() - 1},
                                             Engine::Vec2{screen.x + 1, y}, Engine::Vec2{screen.Right() - 1, y}}) {
                const auto isThere = [&](const Rect& picture) { return picture.Has(point); };
                if (std::ranges::none_of(pictures, isThere)) {
                    ADD_FAILURE() << form.Name() << " ends before " << point.x << ' ' << point.y;
                    // One gap is enough to report a form; its other points would mostly repeat it.
                    return;
                }
            }
        }
    }
};

}

TEST_P(EveryShapeTest, BackgroundsReachTheEdgesAndNotesHideNothing)
{
    for (const QelUIFormInfo* form : Forms()) {
        With(*form, [form](const Engine::Node& node) {
            FindEdges(node);
            if (form->Id() == int(UIFormId::SevenDaysTaskBubbleForm)) // the note itself
                return;
            FindHiddenButtons(node);
            const bool isLevel = form->Id() == int(UIFormId::GameForm); // whose number can be spared
            // For the level both sides are empty, so the comparison holds whatever the note covers
            // there.
            EXPECT_EQ(isLevel ? "" : Words::Below(NoteOver(node), node), "");
        });
    }
}

TEST_P(EveryShapeTest, NotesHideNoPlaceThatCanBeVisited)
{
    // A guide lying over the page would make the buttons count as covered, and FindHiddenButtons
    // would let them pass.
    UIExtension::CloseUIForm(UIFormId::MainNGuideForm);
    const Engine::Node& home = *UIExtension::GetUIForm(UIFormId::HomeForm)->GetNode();
    home.Find("HeadBox/mReadyBox")->Get<Engine::Button>()->Click();
    Kit::Frame::RunFor(1);
    FindHiddenButtons(home);
}

// The name becomes the end of the test's name, where GoogleTest takes only letters, digits and
// underscores, and no name twice.
INSTANTIATE_TEST_SUITE_P(, EveryShapeTest,
                         testing::Values(Shape{"Phone", {1080, 1920}, 0}, Shape{"LongWithNotch", {1080, 2340}, 110},
                                         Shape{"Tablet", {1440, 1920}, 0}),
                         [](const auto& info) { return std::string(info.param.name); });
