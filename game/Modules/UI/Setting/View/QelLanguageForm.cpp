/*
 * Lists the languages of a table and switches the game to the one that is touched. The form sizes
 * the list and gives each cell its row. A touched cell pushes LanguageChosen, which moves the mark
 * in the cells, then saves the choice and sets the language.
 */
#include "game/Modules/UI/Setting/View/QelLanguageForm.h"

#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/UI/QelScrollList.h"
#include "framework/Util/QelDebug.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelLanguageTypeInfo.h"
#include "game/Procedure/ProcedureLaunch.h"
#include "kit/Localization.h"
#include "kit/Tables.h"

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelLanguageForm> sForm("QelLanguageForm");
const Engine::RegisteredComponent<QelLanguageItem> sItem("QelLanguageItem");

const std::vector<QelLanguageTypeInfo>& Languages()
{
    return QelGameEntryBase::DataTable->All<QelLanguageTypeInfo>();
}

}

// --- A language

void QelLanguageItem::OnCreated()
{
    mText_Language = Child<Engine::Text>("Text_Language");
    mImage_Select = Child("mImg_Select");
    OnClick("", &QelLanguageItem::ClickButton);
    // Every cell listens, so the one chosen before takes its own mark away without a refill of the
    // list.
    Listen(LanguageChosen, &QelLanguageItem::RefreshData);
}

void QelLanguageItem::SetData(const QelLanguageTypeInfo& info)
{
    mInfo = &info;
    mText_Language->SetText(info.Name);
    mText_Language->SetIsJapanese(info.Language == Engine::NameOf(Kit::Language::Japanese));
    // The mark follows the saved setting, so a cell that is filled anew shows the right state
    // without having heard the event.
    RefreshData(QelGameEntryBase::Setting->GetString(ProcedureLaunch::LanguageKey));
}

void QelLanguageItem::RefreshData(const std::string& language)
{
    // A cell can hear the event before SetData has given it a row; without the check for null it
    // would crash there.
    mImage_Select->SetActive(mInfo && mInfo->Language == language);
}

void QelLanguageItem::ClickButton()
{
    SoundExtension::PlayClick();
    // The table holds the language as text, so its name has to match one of Kit::Language to get
    // the number for the cast below. An unknown name is logged and changes nothing.
    const Engine::EnumName* language = Engine::FindEnum(Engine::NamesOf<Kit::Language>(), mInfo->Language);
    if (!language)
        return Qel::QelDebug::Error("there is no language called " + mInfo->Language);
    // The cells take the new name from the event and not from the setting, so this can come before
    // the setting is written.
    LanguageChosen.Push(this, mInfo->Language);
    QelGameEntryBase::Setting->SetString(ProcedureLaunch::LanguageKey, mInfo->Language);
    QelGameEntryBase::Setting->Save();
    QelGameEntryBase::SetLanguage(Kit::Language(language->number));
}

// --- The form

void QelLanguageForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("CommonDialog/mBtn_Close");
    mScrollList = Child<Qel::QelScrollList>("CommonDialog/Content/Scroll View");
    mScrollList->FillWith(this, &QelLanguageForm::ShowLanguage);
}

void QelLanguageForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelAnalyticsService::Instance().SendPopStageEvent("popup_setting_language");
    mScrollList->SetChildCount(int(Languages().size()));
    mScrollList->BackTop();
    mScrollList->RefreshViewItem();
}

void QelLanguageForm::ShowLanguage(int index, QelLanguageItem& item)
{
    item.SetData(Languages()[std::size_t(index)]);
}

}
