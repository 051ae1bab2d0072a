/*
 * Runs the ranking's guide from a step number that QelRankingService stores. Lead looks every half
 * second whether there are pages to explain and nothing in the way, then either shows them as a
 * pointing guide or opens a form that explains the step. A step moves on through the button given
 * to EndsWith, through the callback of the pointing guide, or when the explaining form has closed.
 * Since the step is read afresh each time, these ways need not know of each other.
 */
#include "game/Modules/UI/Ranking/View/RankingGuide.h"

#include "engine/input/Button.h"
#include "engine/scene/Node.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include <algorithm>

namespace Lumara {

namespace {

NewGuideData StepOf(const RankingGuide::Page& page)
{
    const auto intensity = page.endsAnywhere ? GuideIntensity::weak : GuideIntensity::strong;
    NewGuideData step = QelNewGuideService::PointAt(page.target, page.key, intensity, page.from, page.finger);
    // Without a text node the tip keeps the place that PointAt gave it.
    if (page.text) {
        step.IsCustomizeTipPos = true;
        step.CustomizeTipPos = page.text->Position();
    }
    return step;
}

NGStepsData StepsOf(const RankingGuide::Pages& pages)
{
    NGStepsData steps;
    std::ranges::transform(pages, std::back_inserter(steps.newGuideDatas), StepOf);
    // The step is read when the callback runs and not when the pages are built, so it advances
    // whichever one is due then.
    steps.callback = Engine::Action::Unowned([] { RankingGuide::Advance(RankingGuide::Step()); });
    return steps;
}

}

RankingStep RankingGuide::Step()
{
    return RankingStep(QelRankingService::Instance().RankingStorageData().GuideIndex);
}

void RankingGuide::Advance(RankingStep step)
{
    QelRankingService::Instance().AddGuideIndex(int(step));
}

void RankingGuide::EndsWith(RankingStep step, Engine::Button* button)
{
    // The guide is ended before the step advances. The click is tied to the button itself as its
    // owner.
    button->onClick.Add(button, [step] {
        QelNewGuideService::End();
        Advance(step);
    });
}

// Once a round is over it refuses the gifts that the guide leads to; the next one goes on with it.
bool RankingGuide::CanExplain(const Pages& pages)
{
    // The test for emptiness has to come first, as front() needs a page. Only the first target is
    // checked for being within reach.
    return !pages.empty() && QelRankingService::Instance().IsActivityOpen() &&
           !UIExtension::HasUIForm(UIFormId::NewGuideForm) && QelNewGuideService::CanBeTapped(pages.front().target);
}

Engine::Task<> RankingGuide::Lead(Engine::Delegate<Pages()> pages)
{
    constexpr float Pause = 0.5f;
    while (!IsAt(RankingStep::Done)) {
        co_await Engine::Seconds(Pause);
        // Asked anew on every round, because targets and steps change while the loop waits.
        const Pages now = pages();
        if (!CanExplain(now))
            continue;
        const UIFormId form = now.front().form;
        // Only the first page decides which of the two ways is taken.
        if (form == UIFormId{}) {
            // Hands over the delegate rather than the pages just found, so they are built again
            // when the guide asks for them. The loop goes on meanwhile, and CanExplain holds it
            // back while NewGuideForm is there.
            QelNewGuideService::Instance().ShowNewGuide({pages.Owner(), [pages] { return StepsOf(pages()); }});
            continue;
        }
        // Remembered before the form opens: should the guide move on in the meantime, closing the
        // form must not end the newer step as well.
        const RankingStep step = Step();
        UIExtension::OpenUIForm(form);
        while (UIExtension::HasUIForm(form))
            co_await Engine::NextFrame();
        Advance(step);
    }
}

}
