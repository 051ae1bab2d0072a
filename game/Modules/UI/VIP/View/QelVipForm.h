/*
 * Declares the form that looks up its club page in OnInit and hands itself over in ShowForm.
 */
#pragma once

#include "game/Modules/UI/Home/View/MainPage.h"

namespace Lumara {

class ClubPage;

// The tab of the club.
class QelVipForm : public MainPage
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void ShowForm(MainFormData* data) override;

private:
    ClubPage* mClub = nullptr;
};

}
