/*
 * Loads tables, atlases, forms, entities and the dictionary side by side and leaves for the main
 * procedure when none is outstanding. Each load is an entry in m_LoadedFlag that holds its state
 * and the function that begins it, so it can be begun again. Callbacks record the outcome in the
 * entry, and OnUpdate reads the states to decide whether to wait, retry, ask the player or go on.
 * A dictionary that fails in another language is replaced by the English one instead of being
 * retried.
 */
#include "game/Procedure/ProcedurePreload.h"

#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Extension/DataTableExtension.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/GameEntry.h"
#include "game/Base/QelBuiltinDataComponent.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Procedure/ProcedureMain.h"
#include "game/Procedure/QelPreloadingData.h"
#include "kit/Localization.h"
#include "kit/Resources.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelAssetUtility;
using Qel::QelConstant;
using Qel::QelDebug;
using Qel::QelGameEntryBase;
using Qel::QelNotification;

namespace Lumara {

namespace {

void ReportFailure(const char* kind, const std::string& asset, const std::string& why)
{
    QelDebug::Error(
        QelDebug::GetMessage("Can not load {0} '{1}' from '{1}' with error message '{2}'.", kind, asset, why));
}

}

void ProcedurePreload::OnEnter()
{
    // Registered before anything is loaded, so that an answer that comes at once isn't missed.
    QelNotification::AddNotification(Kit::ReadTableSuccess::EventId(), {this, &ProcedurePreload::OnLoaded});
    QelNotification::AddNotification(Kit::ReadTableFailure::EventId(), {this, &ProcedurePreload::OnFailed});
    QelNotification::AddNotification(Kit::ReadDictionarySuccess::EventId(), {this, &ProcedurePreload::OnLoaded});
    QelNotification::AddNotification(Kit::ReadDictionaryFailure::EventId(), {this, &ProcedurePreload::OnFailed});
    m_LoadedFlag.clear();
    mIsAsking = false;
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::LoadResource);
    LoadDataTables();
    LoadAssets();
    LoadDictionary();
    QelGameEntryBase::Setting->Save();
}

void ProcedurePreload::OnLeave(bool)
{
    // These must match the four pairs in OnEnter; one left out would stay registered after this
    // procedure has ended.
    QelNotification::RemoveNotification(Kit::ReadTableSuccess::EventId(), {this, &ProcedurePreload::OnLoaded});
    QelNotification::RemoveNotification(Kit::ReadTableFailure::EventId(), {this, &ProcedurePreload::OnFailed});
    QelNotification::RemoveNotification(Kit::ReadDictionarySuccess::EventId(), {this, &ProcedurePreload::OnLoaded});
    QelNotification::RemoveNotification(Kit::ReadDictionaryFailure::EventId(), {this, &ProcedurePreload::OnFailed});
}

void ProcedurePreload::OnUpdate(float, float)
{
    const auto count = [this](State state) {
        return std::ranges::count_if(m_LoadedFlag, [state](const auto& load) { return load.second.state == state; });
    };
    // The order of these checks matters. Nothing is retried while a load is still running, and
    // retries come before the question: with one entry Failed and another Again, the second gets
    // its retry first, and the player is then asked once for both.
    if (mIsAsking || count(State::Loading) > 0)
        return;
    if (count(State::Again) > 0)
        return TryAgain();
    if (count(State::Failed) > 0)
        return AskPlayer();
    QelAnalyticsService::Instance().SendLoadingStatusEvent(true, "load_data_3");
    ChangeTo<ProcedureMain>();
}

// --- What is loaded

void ProcedurePreload::Begin(const std::string& asset, std::function<void()> begin)
{
    // The entry must exist before begin() runs, because a load that fails at once calls Fail,
    // which reads it. A new entry also starts with its one automatic retry unused.
    m_LoadedFlag[asset] = {State::Loading, begin};
    begin();
}

void ProcedurePreload::LoadDataTables()
{
    for (const std::string& name : QelDataTableNameList::DataTableNames) {
        const std::string asset = QelAssetUtility::GetDataTableAsset(name, QelGameEntryBase::QelConfig->GetLoadType());
        Begin(asset, [this, name, asset] {
            // A false result counts as a failed load right away, without waiting for an event.
            if (!Qel::DataTableExtension::LoadDataTable(QelGameEntryBase::DataTable, name, asset, this))
                Fail(asset);
        });
    }
}

void ProcedurePreload::LoadAssets()
{
    const std::string modules = QelConstant::Standard::PATH_Modules;
    // Assets are entered by name, not by path, and are answered through OnAsset. The prefix keeps
    // an atlas apart from a form of the same name; forms and entities have none, so a name used in
    // both lists would share one entry.
    for (const std::string& name : QelPreloadingData::PreloadingAtlas)
        LoadAsset("Atlas." + name, QelAssetUtility::GetAtlasAsset(name, modules), Kit::AssetType::Atlas);
    for (const std::string& name : QelPreloadingData::PreloadingUIPrefabs)
        LoadAsset(name, QelAssetUtility::GetUIFormAsset(name, "Common", modules), Kit::AssetType::Template);
    for (const std::string& name : QelPreloadingData::PreloadingEntitys)
        LoadAsset(name, QelAssetUtility::GetEntityAsset(name), Kit::AssetType::Template);
}

void ProcedurePreload::LoadAsset(const std::string& name, const std::string& asset, Kit::AssetType type)
{
    Begin(name, [this, name, asset, type] {
        QelGameEntryBase::Resource->Load(
            asset, type, {this, [this, name](const Kit::LoadedAsset& loaded) { OnAsset(name, loaded); }},
            QelConstant::AssetPriority::UIFormAsset);
    });
}

// The start can do without: whoever needs it loads it again.
void ProcedurePreload::OnAsset(const std::string& name, const Kit::LoadedAsset& asset)
{
    if (!asset.IsOk())
        ReportFailure(asset.type == Kit::AssetType::Atlas ? "atlas" : "form", asset.path, asset.message);
    // Set after a failure too, so that OnUpdate neither retries this asset nor asks the player
    // about it.
    m_LoadedFlag[name].state = State::Loaded;
}

void ProcedurePreload::LoadDictionary()
{
    const std::string asset = QelAssetUtility::GetDictionaryAsset("Default", Qel::QelLoadType::Json);
    Begin(asset, [this, asset] {
        QelGameEntryBase::Localization->RemoveAllTexts(); // a damaged file may have left some of its texts
        // The built-in texts went with the rest, so they are put back before the file is read.
        GameEntry::BuiltinData->InitDefaultDictionary();
        QelGameEntryBase::Localization->Read(asset, this);
    });
}

// Better a game in English than none.
void ProcedurePreload::UseEnglish()
{
    QelDebug::LogW0("the texts in this language can't be used, so the game is in English");
    // The language must change before LoadDictionary asks for the path. The player's stored choice
    // isn't touched here.
    QelGameEntryBase::Localization->SetLanguage(Kit::Language::English);
    LoadDictionary();
}

// --- What became of it

void ProcedurePreload::OnLoaded(Engine::Object*, Kit::ReadEvent& e)
{
    const auto load = m_LoadedFlag.find(e.assetPath);
    // Read events also reach this handler for loads begun elsewhere; only those that carry this
    // procedure as user data and have an entry count.
    if (!e.userData.Is<ProcedurePreload*>() || load == m_LoadedFlag.end())
        return;
    load->second.state = State::Loaded;
    const bool isDictionary = e.Id() == Kit::ReadDictionarySuccess::EventId();
    QelDebug::LogD("Load {0} '{1}' OK.", isDictionary ? "dictionary" : "data table", e.assetPath);
}

void ProcedurePreload::OnFailed(Engine::Object*, Kit::ReadEvent& e)
{
    const auto load = m_LoadedFlag.find(e.assetPath);
    if (!e.userData.Is<ProcedurePreload*>() || load == m_LoadedFlag.end())
        return;
    const bool isDictionary = e.Id() == Kit::ReadDictionaryFailure::EventId();
    ReportFailure(isDictionary ? "dictionary" : "data table", e.assetPath, e.message);
    if (!isDictionary || QelGameEntryBase::Localization->Language() == Kit::Language::English)
        return Fail(e.assetPath);
    // Left in place, this entry would stay in Loading and OnUpdate would wait for ever. The
    // English file gets an entry of its own.
    m_LoadedFlag.erase(load);
    UseEnglish();
}

void ProcedurePreload::Fail(const std::string& asset)
{
    Load& load = m_LoadedFlag[asset];
    // The first failure leads to the automatic retry, the next one to the question.
    load.state = load.wasTriedAgain ? State::Failed : State::Again;
}

void ProcedurePreload::TryAgain()
{
    for (auto& [asset, load] : m_LoadedFlag) {
        if (load.state != State::Again)
            continue;
        // State and flag are set before begin(), since a load that fails at once has Fail read the
        // flag and overwrite the state.
        load.state = State::Loading;
        load.wasTriedAgain = true;
        load.begin();
    }
}

void ProcedurePreload::AskPlayer()
{
    // Holds OnUpdate back until the answer; otherwise every update would ask again.
    mIsAsking = true;
    OnDamagedFiles({this, &ProcedurePreload::OnConfirmed});
}

void ProcedurePreload::OnConfirmed()
{
    mIsAsking = false;
    // wasTriedAgain stays true, so each confirmation buys one more attempt: if that fails, the
    // entry is Failed again and the player is asked anew.
    for (auto& [asset, load] : m_LoadedFlag) {
        if (load.state == State::Failed)
            load.state = State::Again;
    }
}

}
