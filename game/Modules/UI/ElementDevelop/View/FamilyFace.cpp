/*
 * Shows a family as a picture with its stars and the node for its quality. OnCreated finds the
 * nodes once and has to run before Show or Hide, which use them without a check. Show and Hide
 * both go through ShowQuality, so at most one grade is visible at a time.
 */
#include "game/Modules/UI/ElementDevelop/View/FamilyFace.h"

#include "engine/draw/Image.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"

namespace Lumara {

static const Engine::RegisteredComponent<FamilyFace> sRegistered("FamilyFace");

void FamilyFace::OnCreated()
{
    const auto find = [this](const std::string& name) {
        Engine::Node* node = GetNode()->FindBelow(name);
        return node ? node : Qel::MissingChild(GetNode(), name, typeid(Engine::Node));
    };
    mImg_Icon = Child<Engine::Image>("mImg_Icon");
    // The names of the stars count from 0, those of the grades below from 1, so mGradeList[0] is
    // E_UI_Grade_1.
    for (std::size_t i = 0; i < mStars.size(); ++i)
        mStars[i] = find("Star" + std::to_string(i));
    for (std::size_t i = 0; i < mGradeList.size(); ++i)
        mGradeList[i] = find("E_UI_Grade_" + std::to_string(i + 1));
}

void FamilyFace::Show(QelElementDevelopData& family, int starLv, const Qel::QelUGuiFormBase* form)
{
    Picture()->SetActive(true);
    QelCommonService::ChangeIcon(mImg_Icon, form, family.GetName(starLv, 0));
    for (int i = 0; i < int(mStars.size()); ++i)
        mStars[std::size_t(i)]->SetActive(i < starLv);
    ShowQuality(family.Info->Quality);
}

void FamilyFace::Hide()
{
    Picture()->SetActive(false);
    // Grades are compared from 1 on, so 0 matches none and switches them all off.
    ShowQuality(0);
}

void FamilyFace::ShowQuality(int quality)
{
    for (int i = 0; i < int(mGradeList.size()); ++i)
        mGradeList[std::size_t(i)]->SetActive(i + 1 == quality);
}

Engine::Node* FamilyFace::Picture() const
{
    return mImg_Icon->GetNode();
}

}
