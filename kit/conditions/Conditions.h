#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace Kit {

// What a condition reckons with.
using ConditionValue = std::variant<bool, std::int32_t, std::int64_t, float, double>;

// A figure that conditions may ask for by name, or a function of one integer.
struct ConditionName
{
    template <class F>
    ConditionName(std::string_view name, F read) : name(name)
    {
        if constexpr (std::is_invocable_v<F, int>) {
            sample = std::invoke_result_t<F, int>();
            call = std::move(read);
        } else {
            sample = std::invoke_result_t<F>();
            this->read = std::move(read);
        }
    }

    std::string_view name;
    ConditionValue sample; // only its type counts: parts that needn't be worked out are still checked
    std::function<ConditionValue()> read;
    std::function<ConditionValue(int)> call;
};

struct ConditionResult
{
    bool isTrue = false;
    std::string error; // why there is no answer

    bool IsError() const { return !error.empty(); }
};

// Answers the conditions that designers write into tables and servers send: "Stats.Gold > 99.5 && Stats.Buys == 0".
// They can name what is in the list and nothing else. Nothing is kept: every answer is worked out anew.
class Conditions
{
public:
    // Conditions write the owner in front of every name. Of "Game.Stats" they may also write the last part alone.
    Conditions(std::string owner, std::vector<ConditionName> names);

    // An error is not true; callers for whom it means something else ask for it.
    ConditionResult Evaluate(std::string_view text) const;

private:
    std::string mOwner;
    std::vector<ConditionName> mNames;
};

}
