#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// What the ranking is about. A tap anywhere closes it, but not the one that opened it.
class QelRankingGuideForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

protected:
    bool MayClose() override { return mIsRead; }

private:
    bool mIsRead = false;
};

}
