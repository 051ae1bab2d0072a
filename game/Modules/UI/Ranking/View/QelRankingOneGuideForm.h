#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

class QelSlideVideo;

// The first visit to the ranking: the player chooses a place to cheer for, and the first round begins.
class QelRankingOneGuideForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void Choose(int page);
    void OnClick_OpenRank();

    QelSlideVideo* mQelSlideVideo = nullptr;
    QelPhotoService::Photos mTempShowlist;
};

}
