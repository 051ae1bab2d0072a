#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

class ShopTab;

// The shelves of the shop as a dialog, for whoever runs out of something in the middle of a game.
class QelShopDialogForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    ShopTab* mShopScrollView = nullptr;
};

}
