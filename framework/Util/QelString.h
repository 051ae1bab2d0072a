#pragma once

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/Util/QelJsonHelper.h"
#include "framework/Util/DateTime.h"
#include "framework/Util/QelStringExt.h"

namespace Qel {

// Writes and reads the texts that the game shows and stores: patterns, durations, separated lists, Base64, error
// reports.
class QelString
{
public:
    // Fills {0}, {1}… A broken pattern throws.
    template <class... A>
    static std::string Format(std::string_view format, const A&... arguments)
    {
        return Engine::Format(format, arguments...);
    }
    template <class T>
    static std::string ToJson(const T& record)
    {
        return QelJsonHelper::ToJson(record);
    }
    template <class T>
    static T ToObject(std::string_view json)
    {
        return QelJsonHelper::ToObject<T>(json);
    }

    // --- Durations, from whole seconds; what is over shows as 0
    static std::string GetHourAndMinAndSec(std::int64_t second); // 25:01:01
    static std::string GetMinAndSec(std::int64_t second);        // 01:01, without the hours
    static std::string GetDayAndHourAndMinAndSec(std::int64_t second, std::string_view dayUnit = "D"); // 1D 01:01:01
    static std::string GetDayAndHourAndMinAndSec2(std::int64_t second, std::string_view dayUnit = "d",
                                                  std::string_view hUnit = "h");    // 1d 01h
    static std::string GetDay(std::int64_t second, std::string_view dayUnit = "D"); // "1D "
    static std::string FormatYYYYMMDD(const DateTime& dateTime);                    // 2026-03-01

    // --- Separated texts: "5|7|9"; nothing for an empty text
    template <class T>
    static std::vector<T> ToArray(std::string_view str, char separator = '|')
    {
        return str.empty() ? std::vector<T>() : QelStringExt::ToArray<T>(str, separator);
    }
    template <class T>
    static Engine::OrderedMap<T, int> ToDictionary(std::string_view str, char separator = '|')
    {
        return str.empty() ? Engine::OrderedMap<T, int>() : QelStringExt::ToDictionary<T>(str, separator);
    }

    // Pairs: "1|10&2|20". A piece that is no pair is left out and logged.
    template <class T1, class T2>
    static std::vector<std::pair<T1, T2>> ToKeyValArray(std::string_view str)
    {
        std::vector<std::pair<T1, T2>> pairs;
        for (const std::string& piece : Engine::Split(str, '&')) {
            std::pair<T1, T2> pair;
            if (TryGetKeyVal(piece, pair))
                pairs.push_back(std::move(pair));
        }
        return pairs;
    }
    template <class T1, class T2>
    static bool TryGetKeyVal(std::string_view str, std::pair<T1, T2>& keyValue,
                             std::string_view complaint = "QelString.TryGetKeyVal.keyValue.count is error")
    {
        const std::vector<std::string> parts = Engine::Split(str, '|');
        const bool isPair = parts.size() == 2;
        keyValue = {QelStringExt::To<T1>(isPair ? parts[0] : "0"), QelStringExt::To<T2>(isPair ? parts[1] : "0")};
        if (!isPair)
            Engine::LogError(complaint);
        return isPair;
    }

    // --- Base64 of UTF-8 texts; decoding anything else throws
    static std::string Base64Encode(std::string_view input);
    static std::string Base64Decode(std::string_view input);
    // The same with the text in another encoding on its way: "UTF-16LE", "GB18030".
    static std::string Base64Encode(std::string_view encodeType, std::string_view input);
    static std::string Base64Decode(std::string_view encodeType, std::string_view input);

    // --- Error reports
    // "Kind: reason" in two texts; "Exception" where there is no kind.
    static std::pair<std::string, std::string> GetMessageParts(std::string_view message);

    struct Frame
    {
        std::string className, method, file, line;
    };
    // The frames of a stack trace, one a line: "Game.Board.Drop (Int32 index) (at Scripts/Board:42)". None where its
    // first lines look otherwise.
    static std::vector<Frame> ParseStackTraceString(std::string_view stackTrace);
};

}
