#include "framework/Util/QelString.h"

#include "engine/base/Crypto.h"

#include <iconv.h>
#include <regex>

namespace Qel {

namespace {

struct Duration
{
    explicit Duration(std::int64_t second) : all(std::max<std::int64_t>(second, 0)) {}

    std::int64_t Days() const { return all / 86400; }
    std::int64_t HoursOfDay() const { return all % 86400 / 3600; }
    std::int64_t Minutes() const { return all / 60 % 60; }
    std::int64_t Seconds() const { return all % 60; }

    std::int64_t all;
};

// Class, method, and where there is one, file and line.
const std::regex& PlainFrame()
{
    static const std::regex pattern(R"((\S+)\.([^\s.]+)\s?\(.*\))");
    return pattern;
}
const std::regex& FileFrame()
{
    static const std::regex pattern(R"((\S+)\.([^\s.]+)\s?\(.*\) .*[/|\\](.+):(\d+))");
    return pattern;
}

// None for a text that one of the encodings doesn't know.
std::optional<std::string> Recoded(std::string_view text, const std::string& from, const std::string& to)
{
    const iconv_t converter = iconv_open(to.c_str(), from.c_str());
    if (converter == iconv_t(-1))
        throw std::invalid_argument("no encoding is called " + from + " or " + to);
    std::string result(text.size() * 4 + 4, '\0'); // no character grows more
    char *in = const_cast<char*>(text.data()), *out = result.data();
    std::size_t inLeft = text.size(), outLeft = result.size();
    const bool isDone = iconv(converter, &in, &inLeft, &out, &outLeft) != std::size_t(-1);
    iconv_close(converter);
    result.resize(result.size() - outLeft);
    return isDone ? std::optional(std::move(result)) : std::nullopt;
}

constexpr std::size_t LongestLine = 1000; // longer ones are no frames, and would cost the matcher its stack

std::optional<QelString::Frame> ParseFrameString(const std::regex& pattern, const std::string& line)
{
    std::smatch match;
    if (line.size() > LongestLine || !std::regex_search(line, match, pattern))
        return {};
    QelString::Frame frame{match[1], match[2], match[1], "0"};
    if (match.size() > 4 && match[3] != "<filename unknown>") {
        frame.file = match[3];
        frame.line = match[4];
    }
    return frame;
}

}

std::string QelString::GetHourAndMinAndSec(std::int64_t second)
{
    const Duration d(second);
    return Engine::Format("{0:D2}:{1:D2}:{2:D2}", d.all / 3600, d.Minutes(), d.Seconds());
}

std::string QelString::GetMinAndSec(std::int64_t second)
{
    const Duration d(second);
    return Engine::Format("{0:D2}:{1:D2}", d.Minutes(), d.Seconds());
}

std::string QelString::GetDayAndHourAndMinAndSec(std::int64_t second, std::string_view dayUnit)
{
    const Duration d(second);
    return Engine::Format("{0}{1} {2:D2}:{3:D2}:{4:D2}", d.Days(), dayUnit, d.HoursOfDay(), d.Minutes(), d.Seconds());
}

std::string QelString::GetDayAndHourAndMinAndSec2(std::int64_t second, std::string_view dayUnit, std::string_view hUnit)
{
    const Duration d(second);
    return Engine::Format("{0}{1} {2:D2}{3}", d.Days(), dayUnit, d.HoursOfDay(), hUnit);
}

std::string QelString::GetDay(std::int64_t second, std::string_view dayUnit)
{
    return Engine::Format("{0}{1} ", Duration(second).Days(), dayUnit);
}

std::string QelString::FormatYYYYMMDD(const DateTime& dateTime)
{
    return dateTime.ToText().substr(0, 10);
}

std::string QelString::Base64Encode(std::string_view input)
{
    return Engine::ToBase64(input);
}

std::string QelString::Base64Decode(std::string_view input)
{
    if (auto bytes = Engine::FromBase64(input))
        return std::move(*bytes);
    throw std::invalid_argument("the text is no Base64");
}

std::string QelString::Base64Encode(std::string_view encodeType, std::string_view input)
{
    return Base64Encode(Recoded(input, "UTF-8", std::string(encodeType)).value_or(std::string(input)));
}

std::string QelString::Base64Decode(std::string_view encodeType, std::string_view input)
{
    return Recoded(Base64Decode(input), std::string(encodeType), "UTF-8").value_or(std::string(input));
}

std::pair<std::string, std::string> QelString::GetMessageParts(std::string_view message)
{
    const std::size_t colon = message.find(':');
    if (colon == std::string_view::npos)
        return {"Exception", std::string(message)};
    return {std::string(Engine::Trim(message.substr(0, colon))), std::string(Engine::Trim(message.substr(colon + 1)))};
}

std::vector<QelString::Frame> QelString::ParseStackTraceString(std::string_view stackTrace)
{
    const std::vector<std::string> lines = Engine::Split(stackTrace, '\n');
    const std::string& probe = lines[lines.size() < 3 ? 0 : 1];
    const std::regex& pattern = ParseFrameString(FileFrame(), probe) ? FileFrame() : PlainFrame();
    std::vector<Frame> frames;
    if (!ParseFrameString(pattern, probe))
        return frames;
    for (const std::string& line : lines) {
        if (auto frame = ParseFrameString(pattern, line))
            frames.push_back(std::move(*frame));
    }
    return frames;
}

}
