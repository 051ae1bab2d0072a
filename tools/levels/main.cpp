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
                seconds.empty() ? 0 : double(seconds[seconds.size() / 2]), level.LimitTime, plan.note.c_str());
}

// One shelf a line, so that changes can be read.
std::string TextOf(const Lumara::LevelConfig& level)
{
    std::string text = Engine::ToJson(level, Engine::JsonForm::Plain);
    text = Engine::Replace(std::move(text), "{\"GridX\"", "\n{\"GridX\"");
    return text + "\n";
}

Lumara::LevelConfig MakeProvenLevel(const LevelPlan& plan)
{
    try {
        Lumara::LevelConfig level = MakeLevel(plan);
        for (const std::string& fault : FaultsOf(level))
            throw std::runtime_error(fault);
        Report(plan, level);
        if (!Prove(level).inTime)
            throw std::runtime_error("can't be cleared in its time");
        return level;
    } catch (const std::exception& error) {
        throw std::runtime_error(Engine::Format("level {0}: {1}", plan.id, error.what()));
    }
}

// Files are written only after all levels have been proven.
void MakeAll(const std::vector<LevelPlan>& plans, const std::filesystem::path& folder)
{
    std::vector<std::string> texts;
    for (const LevelPlan& plan : plans)
        texts.push_back(TextOf(MakeProvenLevel(plan)));
    for (std::size_t i = 0; i < plans.size(); ++i)
        Engine::Files::Write(folder / Engine::Format("Level_{0}.json", plans[i].id), texts[i]);
}

void TryOne(const std::vector<LevelPlan>& plans, std::string_view id)
{
    const auto plan = std::find_if(plans.begin(), plans.end(),
                                   [id](const LevelPlan& each) { return Engine::Format("{0}", each.id) == id; });
    if (plan == plans.end())
        throw std::runtime_error(Engine::Format("there is no level {0}", id));
    MakeProvenLevel(*plan);
}

}

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fputs("usage: make_levels LIST FOLDER [ID]\n", stderr);
        return 2;
    }
    try {
        const std::vector<LevelPlan> plans = ReadLevelList(arguments[1]);
        if (count > 3)
            TryOne(plans, arguments[3]);
        else
            MakeAll(plans, arguments[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
