#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Qel {
class QelImageList;
}

namespace Lumara {

class QelPhotoSeriesInfo;

// The way to the ranking, with the picture of the series that got the player's last gift, and an arrow for his place.
class QelHomeEnt_Ranking : public QelCommonEntBase
{
public:
    bool IsHome = true; // elsewhere a tap is the matter of whoever shows it

    void OnCreated() override;
    void ShowBtn() override;

    // The ranking, or for a new player the choice of a place. The series is shown there, if one is given; statistics
    // hear from where the player comes.
    static void Open(const std::string& source, const QelPhotoSeriesInfo* series = nullptr);

    static void Describe(auto& d)
    {
        d.template Base<QelCommonEntBase>();
        d.Field("isHome", &QelHomeEnt_Ranking::IsHome);
    }

protected:
    void OnClick_OpenForm() override;

private:
    static void ChooseSeries();

    Engine::Node* mTrend = nullptr; // whether the player has gained or lost places
    Qel::QelImageList* mArrow = nullptr;
};

}
