/*
 * Connects the buttons of the developer panel to the services that hold the switches, the player's
 * goods and the running level. OnInit looks up the nodes and registers the click handlers; OnOpen
 * then draws icons and labels from QelGMService, because the switches keep their state there and
 * not in the form. Most rows go through BindButton, which asks IsGM at every click. JumpToBoard
 * replaces the running board, and PickBackground is a task because the permission and the picture
 * arrive later.
 */
#include "game/Modules/UI/GM/View/QelGMForm.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/input/Slider.h"
#include "engine/input/TextInput.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Platform/QelGallery.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelReviewService.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "kit/Localization.h"
#include "kit/Resources.h"

using Qel::QelDebug;
using Qel::QelGallery;
using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGMForm> sRegistered("QelGMForm");

constexpr const char* Source = "GMForm";

// Turns the short path of a row into its path from the form's root: "AddGold/Button_Gold" becomes
// "Contain/ScrollView/Viewport/Content/AddGold/Button_Gold".
std::string InList(std::string_view path)
{
    return "Contain/ScrollView/Viewport/Content/" + std::string(path);
}

void Tell(const char* text)
{
    UIExtension::OpenUIForm(UIFormId::MsgTip, std::string(text));
}

}

void QelGMForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    // The first argument is the place in iconPairs, which holds eight, so 0 to 7 must each be
    // bound once. OnOpen goes through the whole array, and a place left out would hand ShowIcon
    // null nodes.
    BindSwitch(0, "Fast/FastImg", Switch::FastGameIndex);
    BindSwitch(1, "FastSkip/FastSkipImg", Switch::SkipLevelIndex);
    BindSwitch(2, "Pay/PayImg", Switch::FastPayIndex);
    BindSwitch(3, "Ads/AdsImg", Switch::FastAdsIndex);
    BindSwitch(4, "AB/ABImg", Switch::BIndex);
    BindSwitch(5, "Review/ReviewImg", Switch::ReviewIndex);
    BindSwitch(6, "Reissue/ReviewImg", Switch::ReissueIndex);
    BindSwitch(7, "SanctArea/SanctAreaImg", Switch::SanctAreaIndex);

    using enum PropEnumType;
    const auto helpers = {FreezeItem, ClearItem, MagicItem, ShuffleItem, RocketItem, ClockItem};
    // The count is for each kind, not for all together: six helpers at 10 make 60 items a click.
    BindGift("AddItem/Button_AddItem", helpers, 10);
    BindGift("AddItem/Button_AddItem100", helpers, 100);
    BindGift("AddGold/Button_Gold", {Gold}, 100);
    BindGift("AddGold/Button_PGold", {PiggyGold}, 100);
    BindGift("AddDiamond/Button_Diamond", {Diamond}, 100);
    BindGift("AddDiamond/Button_Diamond2", {Diamond}, 1000);

    BindButton("AddLevel/Button_Level1", [] {
        QelPlayerService::Instance().AddLevelUp(1);
        QelGameService::Instance().SaveData();
    });
    BindButton("AddLevel/Button_Level10", [] { QelPlayerService::Instance().AddLevelUp(10); });
    BindButton("SkipLv/Button_Skip", [this] { SkipLevel(); });
    BindButton("UpLoad/Button_UpLoad", [this] { RunTask(this, PickBackground()); });
    BindButton("UpLoad/Button_DeleteUpLoad", [] {
        QelGMService::Instance().SetBackground(nullptr);
        Tell("Game background has been successfully cleared");
    });
    BindButton("ShowPhotoInfo/Button_Photo", [this] {
        Toggle(Switch::ShowPhotoInfo);
        ShowTexts();
    });
    OnClick(InList("ShowPhotoInfo/Button_OpenPhoto"), [] { UIExtension::OpenUIForm(UIFormId::PhotoLoadGmForm); });
    OnClick(InList("Country/Button_Country"), [this] {
        Toggle(Switch::WestIndex);
        ShowTexts();
    });
    OnClick("Contain/Button_Close", [this] {
        SoundExtension::PlayClick();
        Close(true);
    });

    Child<Engine::Slider>(InList("ResourceMask/Slider"))->onChange.Add(this, [](float opacity) {
        QelGameEntryBase::ResourceLoader->SetMaskOpacity(opacity);
    });
    mButton_PhotoText = Child<Engine::Text>(InList("ShowPhotoInfo/Button_Photo/Text"));
    Text_Country = Child<Engine::Text>(InList("Country/Text_Country"));
    mLevelInput = Child<Engine::TextInput>(InList("SkipLv/Input"));
}

void QelGMForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // Drawn at every opening, not just in OnInit, as a switch may have changed while the form was
    // closed.
    for (const ToggleIconPair& icon : iconPairs)
        ShowIcon(icon);
    ShowTexts();
}

void QelGMForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    UGuiForm::OnClose(isShutdown, userData);
    // An ordinary close touches the music; a shutdown makes no sound call from here.
    if (!isShutdown)
        SoundExtension::FadeSound("Music", true);
}

// --- Buttons

void QelGMForm::BindButton(std::string_view path, std::function<void()> action)
{
    // IsGM is asked when the button is clicked, not when it is bound, so a later change of the
    // config counts at once. Where it is false, even the click sound is left out.
    OnClick(InList(path), [action = std::move(action)] {
        if (!QelGameEntryBase::QelConfig->IsGM())
            return;
        SoundExtension::PlayClick();
        action();
    });
}

// The list of kinds is moved into the handler, which needs it long after this call has returned.
// Each kind gets the full count, booked under the same source name.
void QelGMForm::BindGift(std::string_view path, std::vector<PropEnumType> kinds, int count)
{
    BindButton(path, [kinds = std::move(kinds), count] {
        for (const PropEnumType kind : kinds)
            QelPlayerService::Instance().AddProp(kind, count, Source);
    });
}

void QelGMForm::BindSwitch(std::size_t index, const std::string& path, Switch state)
{
    // Switch_1 is the picture for on, Switch the one for off. The handler keeps only the index and
    // looks the pair up when clicked, so it works on the form's own entry and not on a copy.
    iconPairs[index] = {Child(InList(path + "/Switch_1")), Child(InList(path + "/Switch")), state};
    BindButton(path, [this, index] {
        Toggle(iconPairs[index].state);
        ShowIcon(iconPairs[index]);
    });
}

void QelGMForm::ShowIcon(const ToggleIconPair& icon)
{
    const bool isOn = QelGMService::Instance().Get(icon.state);
    icon.OnState->SetActive(isOn);
    icon.OffState->SetActive(!isOn);
}

// Flips the stored value first; everything below reads it back from the service and so sees the
// new state. The icon or label is not touched here: the callers redraw it afterwards.
void QelGMForm::Toggle(Switch state)
{
    QelGMService& tools = QelGMService::Instance();
    tools.Set(state, !tools.Get(state));
    if (state == Switch::ReviewIndex) {
        // The current language is passed back in, so the choice of language stays as it is; after
        // that the review service gets the value just flipped.
        QelGameEntryBase::SetLanguage(QelGameEntryBase::Localization->Language());
        QelReviewService::Instance().SetReview(tools.IsReview());
    }
    if (state != Switch::BIndex)
        return;
    // The setting is written for both directions, while PlayerGroupChanged goes out only when the
    // switch turns on.
    QelGameEntryBase::Setting->SetBool("DeepLink", tools.IsB());
    if (tools.IsB())
        PlayerGroupChanged.Push(this);
}

void QelGMForm::ShowTexts()
{
    const QelGMService& tools = QelGMService::Instance();
    mButton_PhotoText->SetText(tools.IsShowPhotoInfo() ? "ON" : "OFF");
    Text_Country->SetText(tools.IsWest() ? "US" : "JK");
}

// --- Another board

void QelGMForm::SkipLevel()
{
    // Tests whether there is a number, not whether it differs from zero, so 0 is passed on as
    // well. Text that is no number is ignored without a message, and so is a refusal by
    // JumpToBoard.
    if (const auto level = Engine::ParseInt(mLevelInput->GetText()))
        JumpToBoard(*level);
}

// The level is taken by value, so the coroutine holds its own copy while it waits.
static Engine::Task<> Build(int level)
{
    co_await QelGameService::Instance().mLevels->InitLevelAsync(level);
}

bool QelGMForm::JumpToBoard(int level)
{
    QelGameService& game = QelGameService::Instance();
    if (!UIExtension::HasUIForm(UIFormId::GameForm) || !game.mLevels)
        return false;
    // For level 12 this asks for Game/Config/Level_12.json. The check stands before the first
    // change: a missing file must not leave a saved level id that has no board.
    const std::string path =
        Qel::QelAssetUtility::GetModuleFullPathAsset(Engine::Format("Game/Config/Level_{0}.json", level));
    if (QelGameEntryBase::Resource->Has(path) != Kit::AssetState::Present) {
        QelDebug::Error("there is no " + path);
        return false;
    }
    game.mGameData.mLevelId = level;
    game.SaveData();
    // The task runs on the board, not on this form: the function is static and may be called
    // without any panel.
    RunTask(game.mLevels, Build(level));
    return true;
}

// --- A background of the developer's own

Engine::Task<> QelGMForm::PickBackground()
{
    const Qel::GalleryRight right = co_await QelGallery::Ask(Qel::GalleryKind::Picture);
    // The picker opens only after this, as it needs the right to read the album; a refusal ends
    // the task with a message.
    if (right != Qel::GalleryRight::Granted) {
        Tell("Permission acquisition failed, please grant album permissions!");
        co_return;
    }
    const std::filesystem::path file = co_await QelGallery::PickPicture();
    QelDebug::LogD("Image path: " + file.string());
    // An empty path means that no picture was chosen. The background stays, and no message is
    // shown.
    if (file.empty())
        co_return;
    // Loading and making the texture both come before SetBackground is entered, so if either
    // throws, the earlier background remains. The error goes to the log and does not leave the
    // task.
    try {
        QelGMService::Instance().SetBackground(Engine::Texture::FromPicture(Engine::Picture::Load(file)));
    } catch (const std::exception& e) {
        QelDebug::Error("Couldn't load texture from " + file.string() + ": " + e.what());
        co_return;
    }
    Tell("Game background has been successfully uploaded");
}

}
