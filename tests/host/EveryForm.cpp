/*
 * Takes a new player to level 40 or so, with offers running and a long name, and then hands out
 * the forms one by one. SetUp has to leave the game on the home page with no transition over it,
 * because With opens forms on top of whatever is there. Forms says which rows can be shown, and
 * With lends the node of one to a callback.
 */
#include "tests/host/EveryForm.h"

#include "engine/base/Files.h"
#include "engine/layout/Template.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "kit/Tables.h"

#include <regex>

using namespace Lumara;
using Qel::QelGameEntryBase;

void EveryForm::SetUp()
{
    WholeGame::SetUp();
    // Gold is offered for some minutes, once ever, and whoever looks at all forms needs longer.
    const auto offers = File("DataTables/Txt/GoldGiftInfo.txt");
    // Matches a tab and the digits before a line break, without taking the break: "7\t600" at the
    // end of a line becomes "7\t90000", and the other columns stay.
    const std::regex lastColumn("\t[0-9]+(?=\n)");
    Engine::Files::Write(offers, std::regex_replace(Engine::Files::Read(offers), lastColumn, "\t90000"));
    ASSERT_TRUE(RunUntil([] { return Host::Sight::Has("NewGuideForm/Image/DesText"); }));
    UIExtension::CloseUIForm(UIFormId::NewGuideForm);
    QelGameService::Instance().mGameData.mIsGuide = false;
    for (int level = 1; level < 40; ++level)
        QelPlayerService::Instance().LevelUp();
    QelGameService::Instance().CloseGameForm(UIFormId::HomeForm);
    ASSERT_TRUE(RunUntil([] { return Host::Sight::Has("HomeForm") && !Host::Sight::Has("CommonTransitionForm"); }));
    Kit::Frame::RunFor(3);
    QelRankingService::Instance().StartActivity();                    // whose badges lie on everything that is sold
    QelPlayerService::Instance().SetName("王王王王王王王王王王王王"); // no name is wider
}

std::vector<const QelUIFormInfo*> EveryForm::Forms()
{
    // The pointers lead to the table's own rows and last no longer than these do. Rows without a
    // template are left out.
    std::vector<const QelUIFormInfo*> forms;
    for (const QelUIFormInfo& row : QelGameEntryBase::DataTable->All<QelUIFormInfo>()) {
        if (Engine::Templates::Has(row.AssetPath()))
            forms.push_back(&row);
    }
    return forms;
}

void EveryForm::With(const QelUIFormInfo& row, const std::function<void(const Engine::Node&)>& look)
{
    const bool wasOpen = UIExtension::HasUIForm(row.Id());
    if (!wasOpen)
        Host::Shortcuts::Do("open", {row.AssetName});
    Kit::Frame::RunFor(1);
    // Asked for after a second, as the form may need some frames to appear. One that is missing is
    // a failure, but the caller goes on with the next.
    UGuiForm* form = UIExtension::GetUIForm(row.Id());
    if (!form) {
        ADD_FAILURE() << row.AssetName << " doesn't open; host/Samples.cpp can give it what it needs";
        return;
    }
    look(*form->GetNode());
    if (!wasOpen && form->IsOpen())
        form->Close(true);
}
