#pragma once

#include "framework/UI/UICell.h"
#include "game/Base/UGuiForm.h"

namespace Engine {
class Text;
}
namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelPhotoLoadCell : public Qel::UICell
{
public:
    void OnCreated() override;
    void ShowData(int index);

private:
    Engine::Text* mtext = nullptr;
};

// For developers: the pictures and videos that are still to be fetched, in their order.
class QelPhotoLoadGmForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void RefreshShow();
    void ShowFile(int index, QelPhotoLoadCell& cell) { cell.ShowData(index); }

    Qel::QelScrollList* mScrollList = nullptr;
};

}
