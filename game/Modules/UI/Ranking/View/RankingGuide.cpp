#include "game/Modules/UI/Ranking/View/RankingGuide.h"

#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

namespace Lumara {

namespace {

NewGuideData PageOf(const RankingGuide::Page& page, const Engine::Node* exit)
{
    const auto holeOver = [](const Engine::Node* node) {
        const Engine::Rect place = node->WorldRect();
        return HoleData{place.Center(), place.Size()};
    };
    constexpr float FingerRoom = 260; // at the lower edge it points downwards
    const Engine::Vec2 tip = (page.finger ? page.finger : page.target)->WorldRect().Center();
    NewGuideData data;
    data.holeDatas = {holeOver(page.target), holeOver(exit)};
    data.txtKey = page.key;
    const bool isLow = tip.y < FingerRoom - Engine::Screen::Size().y / 2;
    data.tipData = GdTipImgData{TipShape::Finger, isLow ? TipDir::VBottom : TipDir::Top, tip.x, tip.y};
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

void RankingGuide::Advance()
{
    QelRankingService::Instance().AddGuideIndex(Step());
}

void RankingGuide::Show(std::initializer_list<Page> pages, const Engine::Node* exit)
{
    NGStepsData steps;
    for (const Page& page : pages)
        steps.newGuideDatas.push_back(PageOf(page, exit));
    Hide();
    if (QelNewGuideService::CanBeTapped(exit))
        QelNewGuideService::Instance().ShowNewGuide(std::move(steps));
}

void RankingGuide::Hide()
{
    if (UIExtension::HasUIForm(UIFormId::NewGuideForm))
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
}

}
