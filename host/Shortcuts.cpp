/*
 * Carries out script steps that act on the game's services directly instead of through touches. A
 * table maps each verb to a function that takes the step's words: Has looks a verb up, CanDo tells
 * whether the game is ready for it, Do counts the step and runs it. CanDo and Do expect a verb
 * that Has knows. A step that can't be done throws, with the reason as its text.
 */
#include "host/Shortcuts.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/input/TextInput.h"
#include "engine/scene/Scene.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/GM/View/QelGMForm.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Procedure/ProcedureMain.h"
#include "host/Samples.h"
#include "host/Sight.h"
#include "kit/Procedures.h"

#include <map>
#include <stdexcept>

namespace Host {

using namespace Lumara;

namespace {

using Words = std::vector<std::string>;

template <class E>
E Named(const std::string& name)
{
    E value{};
    if (!Engine::ParseText(Engine::TypeOf<E>(), name, &value))
        throw std::runtime_error("there is no " + name);
    return value;
}

// A missing word and one that isn't a number end in the same error, so steps needn't count their
// words first.
int Number(const Words& words, std::size_t index)
{
    const auto number = index < words.size() ? Engine::ParseInt(words[index]) : std::nullopt;
    if (!number)
        throw std::runtime_error("it needs a whole number");
    return *number;
}

void Type(const Words& words)
{
    Engine::TextInput* input = Engine::TextInput::Focused();
    if (!input)
        throw std::runtime_error("no field was tapped");
    input->Type(Engine::Join(words, " "));
    input->EndTyping();
}

void Open(const Words& words)
{
    const auto form = Named<UIFormId>(words[0]);
    if (QelMainService::IsTab(form))
        QelMainService::Instance().ShowMain(form);
    else if (!UIExtension::OpenUIForm(form, SampleFor(form)))
        throw std::runtime_error("it doesn't open");
}

// Gains levels one by one: from level 3, "level 5" calls LevelUp twice. A target already reached
// does nothing.
void Level(const Words& words)
{
    QelPlayerService& player = QelPlayerService::Instance();
    for (int level = player.GetLevel(); level < Number(words, 0); ++level)
        player.LevelUp();
}

void Board(const Words& words)
{
    if (!QelGMForm::JumpToBoard(Number(words, 0)))
        throw std::runtime_error("no level is being played, or there is no such one");
}

void Give(const Words& words)
{
    QelPlayerService::Instance().AddProp(Named<PropEnumType>(words[0]), Number(words, 1), "GMForm");
}

void Later(const Words& words)
{
    using Qel::QelTimeUtils;
    // The clock leaps while the scene is paused, so the game meets the new time as it resumes.
    Engine::Scene::Pause(true);
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + Number(words, 0) * QelTimeUtils::HourMillis);
    Engine::Scene::Pause(false);
}

int sDone = 0;

const std::map<std::string, void (*)(const Words&)> Steps = {{"type", &Type},   {"open", &Open}, {"level", &Level},
                                                             {"board", &Board}, {"give", &Give}, {"later", &Later}};

}

bool Shortcuts::Has(const std::string& verb)
{
    return Steps.contains(verb);
}

bool Shortcuts::CanDo(const std::string& verb)
{
    // Typing only needs a focused field, which may be there outside ProcedureMain too.
    if (Steps.at(verb) == &Type)
        return true;
    const auto& procedures = Qel::QelGameEntryBase::Procedure;
    return procedures && procedures->IsIn<ProcedureMain>() && !Sight::Has("LoadingLayer");
}

void Shortcuts::Do(const std::string& verb, const Words& words)
{
    // Counted before it runs, so a step that throws counts as well.
    ++sDone;
    Steps.at(verb)(words);
}

int Shortcuts::Done()
{
    return sDone;
}

}
