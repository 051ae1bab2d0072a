/*
 * Declares a form that closes by its own click and holds a ticket panel and a background node,
 * both null at first.
 */
#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

class TicketPanel;

// Tickets for the ranking, on their own.
class QelRankingBuyScoreForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnClick_Close();

    Engine::Node* mScrollViewBg = nullptr;
    TicketPanel* mTickets = nullptr;
};

}
