// Makes the level files from the list of levels and proves each level on the way.
//
//     make_levels LIST FOLDER [ID]     only reports on one level when ID is given, for trying things out

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "tools/levels/LevelCheck.h"
#include "tools/levels/LevelList.h"
#include "tools/levels/LevelMaker.h"
#include "tools/levels/Pace.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using namespace Levels;

namespace {

// What a level asks of players: how many of a hundred games end with a cleared board, and how long the median one
// takes.
void Report(const LevelPlan& plan, const Lumara::LevelConfig& level)
{
    const Board board(level);
    std::vector<float> seconds;
    for (int i = 0; i < 100; ++i) {
        const Game game = Player(board).Play();
        if (game.isCleared)
            seconds.push_back(CalmSeconds(level, game));
    }
    std::sort(seconds.begin(), seconds.end());
    std::printf("%4d %3zu shelves %3d kinds %3d groups  cleared %3zu %%  %4.0f s of %3d  %s\n", plan.id,
                level.BoxDatas.size(), plan.kinds, plan.groups, seconds.size(),
                seconds.empty() ? 0 : double(seconds[seconds.size() / 2]), plan.time, plan.note.c_str());
}

// One shelf a line, so that changes can be read.
std::string TextOf(const Lumara::LevelConfig& level)
{
    std::string text = Engine::ToJson(level, Engine::JsonForm::Plain);
    text = Engine::Replace(std::move(text), "{\"GridX\"", "\n{\"GridX\"");
    return text + "\n";
}

Lumara::LevelConfig MakeSoundLevel(const LevelPlan& plan)
{
    try {
        Lumara::LevelConfig level = MakeLevel(plan);
        for (const std::string& fault : FaultsOf(level))
            throw std::runtime_error(fault);
        return level;
    } catch (const std::exception& error) {
        throw std::runtime_error(Engine::Format("level {0}: {1}", plan.id, error.what()));
    }
}

void MakeAll(const std::vector<LevelPlan>& plans, const std::filesystem::path& folder, int only)
{
    for (const LevelPlan& plan : plans) {
        if (only != 0 && plan.id != only)
            continue;
        const Lumara::LevelConfig level = MakeSoundLevel(plan);
        Report(plan, level);
        if (!Prove(level).inTime)
            throw std::runtime_error(Engine::Format("level {0} can't be cleared in its time", plan.id));
        if (only == 0)
            Engine::Files::Write(folder / Engine::Format("Level_{0}.json", plan.id), TextOf(level));
    }
}

}

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fputs("usage: make_levels LIST FOLDER [ID]\n", stderr);
        return 2;
    }
    try {
        MakeAll(ReadLevelList(arguments[1]), arguments[2], count > 3 ? std::atoi(arguments[3]) : 0);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
