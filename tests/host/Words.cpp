/*
 * Works out where the letters of a text really stand and whether a player can read them. WordsOf
 * gives the rectangle of the letters, CanBeRead checks it against the screen and the node's
 * parents, and Below lists the readable texts of a form that a given rectangle would hide.
 * Rectangles are a lower left corner and a size, with y growing upwards.
 */
#include "tests/host/Words.h"

#include "engine/draw/Canvas.h"
#include "engine/input/ScrollView.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "host/Sight.h"

#include <algorithm>

using Engine::Rect;
using Engine::Text;

Rect Words::WordsOf(const Text& text)
{
    float left = 1e9f, right = -1e9f;
    for (const Engine::TextLine& line : text.Lines()) {
        // A line that starts behind the last character has no cursor to read.
        if (line.first >= int(text.Characters().size()))
            continue;
        const float begin = text.Characters()[std::size_t(line.first)].cursor.x;
        left = std::min(left, begin);
        right = std::max(right, begin + line.width);
    }
    const Engine::TextLine &first = text.Lines().front(), &last = text.Lines().back();
    const float height = text.ShownSize(); // of the letters, without the room between lines
    // A line of 30 with letters of 20 leaves 5 above and 5 below, which are taken off the first
    // and the last line.
    const float gap = (first.height - height) / 2;
    const Engine::Affine& world = text.GetNode()->ToWorld();
    const Engine::Vec2 from = world({left, last.top - last.height + gap}), to = world({right, first.top - gap});
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

bool Words::Overlap(const Rect& a, const Rect& b)
{
    // An overlap of 3 units on either axis is still mere touching, one of 5 on both counts.
    constexpr float Touch = 4;
    return std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x) > Touch &&
           std::min(a.Top(), b.Top()) - std::max(a.y, b.y) > Touch;
}

Rect Words::Screen()
{
    const Engine::Vec2 size = Engine::Scene::CanvasSize();
    return {-size.x / 2, -size.y / 2, size.x, size.y};
}

bool Words::Holds(const Rect& outer, const Rect& inner)
{
    constexpr float Hair = 2;
    return inner.x >= outer.x - Hair && inner.y >= outer.y - Hair &&
           inner.x + inner.width <= outer.x + outer.width + Hair && inner.Top() <= outer.Top() + Hair;
}

bool Words::CanBeRead(const Text& text)
{
    // The check for lines comes first, because WordsOf takes the first and the last of them
    // unasked.
    if (text.Lines().empty() || text.GetColor().a < 0.1f || !Overlap(WordsOf(text), Screen()))
        return false;
    for (const Engine::Node* node = text.GetNode(); node; node = node->Parent()) {
        const auto* group = node->Get<Engine::CanvasGroup>();
        if ((group && group->Alpha() < 0.1f) || node->Scale().x == 0)
            return false;
        // A mask has to hold the whole rectangle of the text's node, so a text that is cut in part
        // counts as unreadable.
        if (node->Get<Engine::RectMask>() && !Holds(node->WorldRect(), text.GetNode()->WorldRect()))
            return false;
    }
    return true;
}

std::string Words::Below(const Rect& place, const Engine::Node& form)
{
    std::string found;
    for (const Text* text : form.GetAllInChildren<Text>()) {
        if (CanBeRead(*text) && Overlap(place, WordsOf(*text)) && !text->GetNode()->GetInParents<Engine::ScrollView>())
            found += text->GetNode()->Path() + ": \"" + text->GetText() + "\"\n";
    }
    return found;
}

std::string Words::BelowGuide()
{
    const Engine::Node* bubble = Host::Sight::Find("NewGuideForm/Image").at(0);
    const auto& steps = Lumara::QelNewGuideService::Instance().GetUserData().newGuideDatas;
    // The form is the one around the first step's target, so there must be a step, and its target
    // must lie in a form.
    return Below(bubble->WorldRect(), *steps.at(0).target->GetInParents<Lumara::UGuiForm>()->GetNode());
}
