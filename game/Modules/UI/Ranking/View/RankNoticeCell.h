#pragma once

#include "engine/time/Task.h"
#include "framework/UI/WithChildren.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelImageList;
class QelUGuiFormBase;
}

namespace Lumara {

struct QelRankNoticeData;

// Tells of one gift after the other, as a ribbon that slides through. The grandest gifts take the whole screen for a
// moment.
class RankNoticeCell : public Qel::WithChildren<Engine::Component>
{
public:
    // Until the form closes.
    void ShowNotice(const Qel::QelUGuiFormBase* form);

    void OnCreated() override;

private:
    Engine::Task<> Run();
    void Show(const QelRankNoticeData& notice);
    bool ShowGrand(const QelRankNoticeData& notice);

    Engine::Node *MoveStart = nullptr, *MoveEnd = nullptr, *MoveEnd2 = nullptr;
    Engine::Node *mGrand = nullptr, *mFine = nullptr;
    Qel::QelImageList* mBackground = nullptr;
    Engine::Image* mImg_Icon = nullptr;
    Engine::Text* mTxt_Tip = nullptr;
    const Qel::QelUGuiFormBase* mUGuiFormBase = nullptr;
    Engine::Routine mLoop;
};

}
