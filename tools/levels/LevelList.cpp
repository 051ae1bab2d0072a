/*
 * Reads a text list of boards and levels into plans. ReadLevelList feeds the lines one by one to a
 * ListReader, which remembers the board being drawn, the boards known so far and the level numbers
 * in use. A board therefore has to stand above the levels that use it. The first mistake ends the
 * reading, and the exception gains the file and line on its way out.
 */
#include "tools/levels/LevelList.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

#include <algorithm>
#include <set>
#include <stdexcept>

namespace Levels {

namespace {

using Words = std::vector<std::string>;

Words WordsOf(std::string_view line)
{
    Words words;
    for (const std::string& word : Engine::Split(line, ' ')) {
        // Several spaces in a row yield empty pieces, which are no words.
        if (!word.empty())
            words.push_back(word);
    }
    return words;
}

int Number(const std::string& word)
{
    if (const auto number = Engine::ParseInt(word))
        return *number;
    throw std::runtime_error(Engine::Format("\"{0}\" is no number", word));
}

std::vector<int> Numbers(const std::string& word)
{
    std::vector<int> numbers;
    for (const std::string& piece : Engine::Split(word, ','))
        numbers.push_back(Number(piece));
    return numbers;
}

void Set(LevelPlan& plan, const std::string& name, const std::string& value)
{
    // Names lead straight to the members they set, so another whole number needs just one more
    // entry here.
    const std::map<std::string_view, int LevelPlan::*> counts = {
        {"kinds", &LevelPlan::kinds}, {"groups", &LevelPlan::groups}, {"depth", &LevelPlan::depth},
        {"free", &LevelPlan::free},   {"mix", &LevelPlan::mix},       {"time", &LevelPlan::time},
        {"seed", &LevelPlan::seed}};
    if (const auto count = counts.find(name); count != counts.end())
        plan.*count->second = Number(value);
    else if (name == "locks")
        plan.locks = Numbers(value);
    else if (name == "disguised")
        plan.disguised = Numbers(value);
    else if (name == "speed")
        plan.speed = Engine::ParseFloat(value).value_or(0);
    else
        throw std::runtime_error(Engine::Format("nothing about a level is called \"{0}\"", name));
}

// Collects drawings and levels line by line.
class ListReader
{
public:
    void Read(std::string_view line)
    {
        const std::size_t comment = line.find('#');
        // Everything from '#' on is cut off before the words are looked at, so that sign can't be
        // used in a drawing.
        const Words words = WordsOf(line.substr(0, comment));
        if (words.empty())
            return;
        // A leading space alone makes a row of the drawing, whatever its words are. The line can't
        // be empty here, since it has words.
        if (line.front() == ' ')
            AddRow(words);
        else if (words[0] == "board" && words.size() == 2)
            AddBoard(words[1]);
        else if (words[0] == "level" && words.size() >= 3)
            AddLevel(words, comment == std::string_view::npos ? "" : Engine::Trim(line.substr(comment + 1)));
        else
            throw std::runtime_error("neither a board nor a level");
    }

    std::vector<LevelPlan> plans;

private:
    void AddBoard(const std::string& name)
    {
        const auto [board, isNew] = mBoards.try_emplace(name);
        if (!isNew)
            throw std::runtime_error(Engine::Format("there are two boards \"{0}\"", name));
        // The pointer stays good while more boards are added, because a std::map doesn't move its
        // elements.
        mDrawing = &board->second;
    }

    void AddRow(const Words& words)
    {
        if (!mDrawing)
            throw std::runtime_error("this row belongs to no board");
        // Spaces in a drawing are just for the eye: "a . b" is kept as "a.b". A gap between
        // shelves has to be drawn as a dot.
        mDrawing->push_back(Engine::Join(words, ""));
    }

    void AddLevel(const Words& words, std::string_view note)
    {
        // A level ends the drawing, so an indented line after it is an error until the next board
        // begins.
        mDrawing = nullptr;
        LevelPlan plan;
        plan.id = Number(words[1]);
        plan.note = note;
        if (!mIds.insert(plan.id).second)
            throw std::runtime_error(Engine::Format("there are two levels {0}", plan.id));
        const auto board = mBoards.find(words[2]);
        if (board == mBoards.end())
            throw std::runtime_error(Engine::Format("there is no board \"{0}\"", words[2]));
        // The plan gets its own copy, so several levels can use one board.
        plan.board = board->second;
        // Most settings are a name and a value, but "swaps" stands alone and "goods" takes the
        // rest of the line. In "level 7 ring kinds 4 swaps goods ab. c" the loop stops at words 3,
        // 5 and 6, and the goods are "ab." and "c".
        for (std::size_t i = 3; i < words.size(); ++i) {
            if (words[i] == "swaps") {
                plan.swaps = true;
            } else if (words[i] == "goods") {
                plan.goods.assign(words.begin() + std::ptrdiff_t(i) + 1, words.end());
                break;
            } else if (i + 1 == words.size()) {
                throw std::runtime_error(Engine::Format("\"{0}\" has no value", words[i]));
            } else {
                Set(plan, words[i], words[i + 1]);
                ++i;
            }
        }
        plans.push_back(std::move(plan));
    }

    std::map<std::string, std::vector<std::string>> mBoards;
    std::vector<std::string>* mDrawing = nullptr;
    std::set<int> mIds;
};

}

std::vector<LevelPlan> ReadLevelList(const std::filesystem::path& path)
{
    ListReader reader;
    int number = 0;
    for (const std::string& line : Engine::Split(Engine::Files::Read(path), '\n')) {
        // Counted before the line is read, so that messages number lines from 1.
        ++number;
        try {
            reader.Read(line);
        } catch (const std::exception& error) {
            throw std::runtime_error(Engine::Format("{0}:{1}: {2}", path.string(), number, error.what()));
        }
    }
    return std::move(reader.plans);
}

}
