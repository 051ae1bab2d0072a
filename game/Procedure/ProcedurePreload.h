#pragma once

#include "game/Procedure/ProcedureBase.h"

#include <functional>
#include <map>
#include <string>

namespace Kit {
class ReadEvent;
enum class AssetType;
struct LoadedAsset;
}
namespace Engine {
class Value;
}

namespace Lumara {

// Loads what every later screen needs: all tables, the texts in the player's language, and the form that leads from one
// screen to the next. What can't be loaded is tried once more; then the player is asked.
class ProcedurePreload : public ProcedureBase
{
public:
    void OnEnter() override;
    void OnUpdate(float seconds, float realSeconds) override;
    void OnLeave(bool isShutdown) override;

private:
    enum class State
    {
        Loading,
        Again,
        Failed,
        Loaded
    };
    struct Load
    {
        State state = State::Loading;
        std::function<void()> begin;
        bool wasTriedAgain = false;
    };

    void Begin(const std::string& asset, std::function<void()> begin);
    void LoadDataTables();
    void LoadAssets();
    void LoadAsset(const std::string& name, const std::string& asset, Kit::AssetType type);
    void LoadDictionary();
    void UseEnglish();
    void OnAsset(const std::string& name, const Kit::LoadedAsset& asset);
    void OnLoaded(Engine::Object* sender, Kit::ReadEvent& e);
    void OnFailed(Engine::Object* sender, Kit::ReadEvent& e);
    void Fail(const std::string& asset);
    void TryAgain();
    void AskPlayer();
    void OnConfirmed();

    std::map<std::string, Load> m_LoadedFlag; // by asset
    bool mIsAsking = false;
};

}
