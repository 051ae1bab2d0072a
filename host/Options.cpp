#include "host/Options.h"

#include "engine/base/Numbers.h"

#include <stdexcept>

namespace Host {

const char* Options::Help()
{
    return R"(./play [options]
  --headless         draw without a display, as fast as the machine can
  --frames N         end after N frames
  --shot FILE.png    save the last frame
  --size WxH         size of the window or picture in pixels
  --notch N          as on a phone whose camera covers the upper N of the canvas's 1920 units or more
  --data DIR         keep the player's data there
  --seed N           the same chance each time
  --developer        with the developers' tools: a grey button below the settings and in levels
  --tables DIR       with the tables that lie there in place of the game's own
  --server ADDRESS   look there for newer resources, as players will whose game names the address
  --layout NAME      show one layout ("Common/Sheet") instead of the game
  --script FILE      play touches from a file, one step a line:
                       tap PATH | tap X Y          touch a node, or a point of the 1080 x 1920 canvas,
                                                   from its lower left corner
                       drag FROM TO                FROM and TO: a path, or X Y
                       wait SECONDS
                       until PATH [TEXT]           wait until it can be seen, half a minute at most
                       within SECONDS PATH [TEXT]  the same, with a limit of its own
                       reach PATH                  close what pops up until it can be touched
                       gone PATH                   wait until it can't
                       expect PATH [TEXT]          it must be there now, with that text in it
                       type TEXT                   into the field that was tapped last
                       shot FILE.png
                       kill                        the game ends at once, as phones do it: nothing more is saved
                       play FILE                   the steps of another script beside this one
                     and, to see something at once:
                       open FORM                   any form by its name: open SettingForm
                       level N                     the player has come so far, with all that opens on the way
                       board N                     another board in the level that is being played
                       give WHAT N                 give Gold 500; Diamond, ClearItem and so on
                       later HOURS                 the phone has slept so long
)";
}

namespace {

std::int64_t Number(const std::string& option, const std::string& text)
{
    const auto number = Engine::ParseLong(text);
    if (!number || *number < 0)
        throw std::runtime_error(option + " needs a number, not \"" + text + "\"");
    return *number;
}

void ReadSize(const std::string& size, Options& options)
{
    const std::size_t cross = size.find('x');
    if (cross == std::string::npos)
        throw std::runtime_error("--size needs WIDTHxHEIGHT, not \"" + size + "\"");
    options.width = int(Number("--size", size.substr(0, cross)));
    options.height = int(Number("--size", size.substr(cross + 1)));
    if (options.width < 1 || options.height < 1 || options.width > 8192 || options.height > 8192)
        throw std::runtime_error("--size " + size + " is no size for a window");
}

}

Options Options::Parse(int count, char** words)
{
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto value = [&]() -> std::string {
            if (i + 1 >= count)
                throw std::runtime_error(word + " needs a value");
            return words[++i];
        };
        if (word == "--headless")
            options.isHeadless = true;
        else if (word == "--developer")
            options.isDeveloper = true;
        else if (word == "--frames")
            options.frames = int(Number(word, value()));
        else if (word == "--shot")
            options.shot = value();
        else if (word == "--data")
            options.data = value();
        else if (word == "--script")
            options.script = value();
        else if (word == "--tables")
            options.tables = value();
        else if (word == "--server")
            options.server = value();
        else if (word == "--layout")
            options.layout = value();
        else if (word == "--seed")
            options.seed = std::uint64_t(Number(word, value()));
        else if (word == "--notch")
            options.notch = int(Number(word, value()));
        else if (word == "--size")
            ReadSize(value(), options);
        else
            throw std::runtime_error("there is no option " + word);
    }
    return options;
}

}
