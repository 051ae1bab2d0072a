#include "host/Game.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Template.h"
#include "engine/media/Mixer.h"
#include "engine/motion/MotionFile.h"
#include "engine/scene/Scene.h"
#include "kit/Base.h"
#include "kit/Downloads.h"
#include "kit/Events.h"
#include "kit/Forms.h"
#include "kit/Procedures.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"
#include "kit/WebRequests.h"

#include <cstdlib>
#include <sstream>

namespace Host {

using namespace Engine;

namespace {

constexpr const char* Modules = "Assets/GameMain/CResources/Modules/";

// The player's data of a desktop program lie where the desktop keeps such things.
std::filesystem::path DefaultDataFolder()
{
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / "lumara";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home && *home ? home : ".") / ".local/share/lumara";
}

void DefineColors()
{
    const auto file = AssetRoots::Find("Assets/GameMain/Art/Palette.txt");
    if (!file)
        return LogError("the palette is missing: Assets/GameMain/Art/Palette.txt");
    for (const std::string& line : Split(Files::Read(*file), '\n')) {
        std::istringstream words(line);
        std::string name, digits;
        Color color;
        if (words >> name >> digits && name[0] != '#' && ParseText(TypeOf<Color>(), digits, &color))
            DefineColor(name, color);
    }
}

// An atlas belongs to the module that its name begins with: "Game_View" lies in Game.
void LoadAtlas(const std::string& name, Atlases::Answer answer)
{
    const std::string path = Modules + name.substr(0, name.find('_')) + "/Atlas/" + name + ".json";
    auto atlas = std::make_shared<AtlasPtr>();
    Workers::Run(
        [path, atlas] {
            const auto file = AssetRoots::Find(path);
            if (!file)
                throw std::runtime_error("there is no atlas " + path);
            *atlas = Atlas::Load(*file);
        },
        Action::Unowned([atlas, answer] { answer(*atlas); }));
}

}

Game::Game(const Options& options)
{
    Folders::SetPersistent(options.data.empty() ? DefaultDataFolder() : options.data);
    AssetRoots::Add(PROJECT_FOLDER);
    AssetRoots::Add(std::filesystem::path(PROJECT_FOLDER) / "build/content");
    DefineColors();
    Atlases::SetLoader(LoadAtlas);
    Templates::SetPartsFolder(std::string(Modules) + "Common/Parts");
    MotionFile::SetModulesFolder(Modules);

    Kit::Modules::Add<Kit::Base>("Lumara", "1.0.0");
    Kit::Modules::Add<Kit::Events>();
    Kit::Modules::Add<Kit::Downloads>();
    Kit::Modules::Add<Kit::Resources>();
    Kit::Modules::Add<Kit::Procedures>();
    auto* forms = Kit::Modules::Add<Kit::Forms>();
    Kit::Modules::Add<Kit::WebRequests>();
    auto* sounds = Kit::Modules::Add<Kit::Sounds>();
    for (const char* group : {"Music", "Sound", "UISound"})
        sounds->AddGroup(group);
    if (!options.IsSimulated())
        Mixer::Main().OpenDevice();
    Node* root = Node::Create("UI Form Instances", Node::Create("UI", Node::Create("Builtin")));
    root->Stretch();
    root->Parent()->Stretch();
    root->Parent()->Parent()->Stretch();
    root->Add<Canvas>();
    root->Add<Raycaster>();
    forms->SetRoot(root);
    forms->AddGroup("Default", 0);
    if (!options.layout.empty()) {
        const std::string name = options.layout.substr(options.layout.find('/') + 1);
        Templates::Instantiate(Modules + options.layout.substr(0, options.layout.find('/') + 1) + name + Templates::Extension, root);
    }
}

Game::~Game()
{
    if (IsRunning())
        Kit::Modules::Shutdown(Kit::ShutdownType::Quit);
}

bool Game::IsRunning() const
{
    return Kit::Modules::LastShutdown() == Kit::ShutdownType::None;
}

}
