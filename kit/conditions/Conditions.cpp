/*
 * Evaluates a condition within limits on length and nesting, and turns any std::exception that the
 * reader or a figure throws into the error of the result.
 */
#include "kit/conditions/Conditions.h"

#include "kit/conditions/ConditionReader.h"

namespace Kit {

namespace {

constexpr std::size_t LongestText = 4000;
constexpr int DeepestNesting = 8; // a figure may depend on another condition, which may name that very figure

// One count for all Conditions objects; the destructor lowers it on every way out of Evaluate.
class Nesting
{
public:
    Nesting() { ++sDepth; }
    ~Nesting() { --sDepth; }
    Nesting(const Nesting&) = delete;
    Nesting& operator=(const Nesting&) = delete;

    static int Depth() { return sDepth; }

private:
    static inline int sDepth = 0;
};

}

Conditions::Conditions(std::string owner, std::vector<ConditionName> names)
    : mOwner(std::move(owner)), mNames(std::move(names))
{
}

ConditionResult Conditions::Evaluate(std::string_view text) const
{
    if (text.size() > LongestText)
        return {false, "the condition is too long"};
    const Nesting nesting;
    if (Nesting::Depth() > DeepestNesting)
        return {false, "conditions depend on each other without end"};
    try {
        return {ConditionReader(text, mOwner, mNames).Read(), {}};
    } catch (const std::exception& error) {
        // An empty error would look like success to IsError.
        const std::string message = error.what();
        return {false, message.empty() ? "the condition fails" : message};
    }
}

}
