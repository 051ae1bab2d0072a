#include "game/Modules/UI/Ranking/View/RankingGuide.h"

#include "engine/scene/Node.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include <algorithm>

namespace Lumara {

namespace {

NewGuideData PageOf(const RankingGuide::Page& page)
{
    const Engine::Rect hole = page.target->WorldRect();
    const Engine::Rect tip = page.finger ? page.finger->WorldRect() : hole;
    NewGuideData data;
    data.holeDatas = {{hole.Center(), hole.Size()}};
    data.txtKey = page.key;
    const float belowWords = page.from == TipDir::Top ? std::min(24.0f, tip.Size().y / 4) : 0;
    data.tipData = GdTipImgData{TipShape::Finger, page.from, tip.Center().x, tip.Center().y - belowWords};
    data.tipData->size = tip.Size();
    data.guideIntensity = page.endsAnywhere ? GuideIntensity::And : GuideIntensity::strong;
    data.IsCustomizeTipPos = page.text != nullptr;
    if (page.text)
        data.CustomizeTipPos = page.text->Position();
    return data;
}

}

int RankingGuide::Step()
{
    return QelRankingService::Instance().RankingStorageData().GuideIndex;
}

bool RankingGuide::IsHeldUntil(RankingStep step)
{
    return !IsAt(RankingStep::Welcome) && IsBefore(step) && QelRankingService::Instance().IsActivityOpen();
}

void RankingGuide::Advance()
{
    QelRankingService::Instance().AddGuideIndex(Step());
}

void RankingGuide::Show(std::initializer_list<Page> pages)
{
    NGStepsData steps;
    for (const Page& page : pages)
        steps.newGuideDatas.push_back(PageOf(page));
    Hide();
    if (QelNewGuideService::CanBeTapped(pages.begin()->target))
        QelNewGuideService::Instance().ShowNewGuide(std::move(steps));
}

void RankingGuide::Hide()
{
    if (UIExtension::HasUIForm(UIFormId::NewGuideForm))
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
}

}
