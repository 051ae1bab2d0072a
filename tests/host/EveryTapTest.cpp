/*
 * Opens each form twice. The first time it notes where buttons can be hit once the form has
 * settled, and the second time it taps on those places during the first quarter of a second, when
 * no click may come of it. After that the way out has to answer, so that a form which is deaf for
 * good doesn't pass.
 */
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/host/EveryForm.h"

using namespace Lumara;
namespace Sight = Host::Sight;
using Engine::Button;
using Engine::Pointer;
using Engine::Vec2;
using Kit::Frame;

namespace {

// Somebody who is still tapping when a form comes.
class EveryTapTest : public EveryForm
{
protected:
    void SetUp() override
    {
        EveryForm::SetUp();
        UIExtension::CloseUIForm(UIFormId::MainNGuideForm);
        Button::onAnyClick = Engine::Delegate<void(Button*)>::Unowned(
            [this](const Button* button) { clicked += button->GetNode()->Path() + "\n"; });
    }
    void TearDown() override
    {
        // The delegate holds this fixture without owning it, so it has to go before the fixture
        // does; a later click would write to a string that is gone.
        Button::onAnyClick = {};
        EveryForm::TearDown();
    }

    static UGuiForm* Open(const QelUIFormInfo& row)
    {
        Host::Shortcuts::Do("open", {row.AssetName});
        return UIExtension::GetUIForm(row.Id());
    }
    static void Close(UGuiForm* form)
    {
        if (form && form->IsOpen())
            form->Close(true);
        // Time passes even if there was nothing to close, so the next form starts after the same
        // pause.
        Frame::RunFor(0.5f);
    }
    static void Tap(Vec2 place)
    {
        Pointer::Press(place);
        Pointer::Release(place);
    }

    // Where the buttons of the form are, and those that it covers.
    static std::vector<Vec2> Below(const Engine::Node& form)
    {
        std::vector<Vec2> places;
        // The whole scene is searched and not just the form: what counts is that the form is on
        // top at that place, be the button its own or one beneath it.
        for (const Button* button : Engine::Scene::Root().GetAllInChildren<Button>()) {
            const Vec2 place = Sight::Middle(*button->GetNode());
            const auto hits = Pointer::HitsAt(place);
            if (!hits.empty() && hits.front().node->IsBelow(&form))
                places.push_back(place);
        }
        return places;
    }

    std::string clicked;
};

}

TEST_F(EveryTapTest, NothingIsAnsweredBeforeItCanBeSeen)
{
    int answered = 0;
    for (const QelUIFormInfo* row : Forms()) {
        if (UIExtension::HasUIForm(row->Id()) || QelMainService::IsTab(UIFormId(row->Id())))
            continue; // comes when it is asked for
        SCOPED_TRACE(row->AssetName);
        Engine::Ref<UGuiForm> form = Open(*row);
        ASSERT_TRUE(form);
        Frame::RunFor(0.5f); // before a guide lies over it
        const std::vector<Vec2> places = Below(*form->GetNode());
        Close(form);

        form = Open(*row);
        // Emptied after the form has been opened, so that only the taps below are counted.
        clicked.clear();
        for (int frame = 1; frame <= 15; ++frame) { // a quarter of a second
            // On frames 3, 6, 9, 12 and 15: five rounds of taps, twenty a second.
            for (std::size_t i = 0; frame % 3 == 0 && i < places.size(); ++i)
                Tap(places[i]);
            Frame::Run(1 / 60.0f);
        }
        EXPECT_EQ(clicked, "");
        // With the quarter of a second above this makes half a second, the age at which the places
        // were measured.
        Frame::RunFor(0.25f);
        if (const auto cross = Sight::WayOut()) {
            Tap(*cross);
            Frame::RunFor(0.1f);
            EXPECT_NE(clicked, "");
            ++answered;
        }
        Close(form);
    }
    // Forms without a way out are passed over in silence; this keeps the test from passing because
    // hardly one was found.
    EXPECT_GT(answered, 30);
}
