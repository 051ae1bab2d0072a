/*
 * Asks for a second yes before a level is restarted or left, with one dialog for both cases.
 * OnOpen takes the case from the user data, showView picks the texts by it and OnClick_OK branches
 * on the same field, so that words and deed agree. Closing resumes the level; confirming doesn't,
 * as the level then begins anew or its form closes.
 */
#include "game/Modules/UI/Game/View/QelGameSettingPopForm.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelGameSettingPopForm> sRegistered("QelGameSettingPopForm");

void QelGameSettingPopForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mTitle = Child<Qel::QelUILocalization>("CommonDialog/Ribbon/Text");
    mText_Info = Child<Qel::QelUILocalization>("CommonDialog/Content/Txt_Info");
    mText_Tips = Child<Qel::QelUILocalization>("CommonDialog/Content/Txt_Tips");
    OnClick("CommonDialog/mBtn_Close", &QelGameSettingPopForm::OnClick_Close);
    OnClick("CommonDialog/Content/Button_OK", &QelGameSettingPopForm::OnClick_OK);
}

void QelGameSettingPopForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // Without a SettingPopType in the user data the field keeps its value, which is Quit before
    // the first one arrives.
    if (const auto* type = userData.Find<SettingPopType>())
        mSettingPopType = *type;
    showView();
}

void QelGameSettingPopForm::showView()
{
    const bool isRestart = mSettingPopType == SettingPopType::SettingPopType_Restart;
    // A restart reads GameRestartView.Title, GameRestartView.Info and GameRestartView.Tips; the
    // other view needs the same three endings.
    const std::string view = isRestart ? "GameRestartView." : "GameQuitView.";
    mTitle->SetKey(view + "Title");
    mText_Info->SetKey(view + "Info");
    mText_Tips->SetKey(view + "Tips");
}

void QelGameSettingPopForm::OnClick_Close()
{
    if (!TakeClick())
        return;
    Resume();
    CloseWithClip();
}

void QelGameSettingPopForm::OnClick_OK()
{
    if (!TakeClick())
        return;
    QelGameService& game = QelGameService::Instance();
    if (mSettingPopType == SettingPopType::SettingPopType_Restart) {
        OnRestartGame(game.mPhotoData);
    } else {
        game.CloseGameForm(UIFormId::HomeForm);
        QelTaskService::Instance().TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
    }
    CloseWithClip();
}

}
