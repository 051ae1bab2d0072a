/*
 * Parses and evaluates a condition in a single recursive pass, with no syntax tree in between.
 * ReadJoined climbs through the operators by rank, ReadSingle and ReadSigned deliver the operands,
 * and Combine picks a common number type before Reckon or Divide does the arithmetic. They share
 * the reading place mPlace, which moves only forward, and mIsSkipping, under which a part that
 * can't change the answer is still parsed and type-checked without asking for any figure. Fail
 * throws out of any depth, so a reader serves for one Read.
 */
#include "kit/conditions/ConditionReader.h"

#include "engine/base/Numbers.h"

#include <cmath>
#include <stdexcept>

namespace Kit {

namespace {

// Bounds the recursion by nested ReadSingle calls, so "!" and "-" count as well as brackets. A
// number in 63 pairs of brackets reaches depth 64 and passes; one more pair fails.
constexpr int DeepestBrackets = 64;

struct Operator
{
    std::string_view sign;
    int rank; // the higher binds closer
};

// The longer signs first, as "<" begins "<=" too.
constexpr Operator Operators[] = {{"||", 1}, {"&&", 2}, {"==", 3}, {"!=", 3}, {"<=", 4}, {">=", 4}, {"<", 4},
                                  {">", 4},  {"+", 5},  {"-", 5},  {"*", 6},  {"/", 6},  {"%", 6}};

bool IsDigit(char c)
{
    return c >= '0' && c <= '9';
}
bool IsWordPart(char c)
{
    return IsDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '.';
}

std::string Quoted(std::string_view text)
{
    std::string quoted(1, '"');
    quoted += text;
    return quoted += '"';
}

}

// Keeps views and a reference, no copies, so the text, the owner and the list of names must
// outlive the reader.
ConditionReader::ConditionReader(std::string_view text, std::string_view owner, const std::vector<ConditionName>& names)
    : mText(text), mOwner(owner), mNames(names)
{
}

bool ConditionReader::Read()
{
    const bool answer = Truth(ReadJoined(1));
    SkipBlanks();
    // ReadJoined just stops at what it can't join, so leftovers such as the ")" in "true )" have
    // to be refused here.
    if (mPlace < mText.size())
        Fail("unexpected " + Quoted(mText.substr(mPlace, 1)));
    return answer;
}

// Precedence climbing: the right side is read with a rank one higher, so operators of equal rank
// group to the left. In "7 - 2 - 1" the right side stops before the second "-", giving 5 and then
// 4, while in "1 + 2 * 3" it takes "2 * 3" first.
ConditionValue ConditionReader::ReadJoined(int lowestRank)
{
    ConditionValue left = ReadSingle();
    for (;;) {
        SkipBlanks();
        const Operator* found = nullptr;
        for (const Operator& candidate : Operators) {
            if (!found && mText.substr(mPlace).starts_with(candidate.sign))
                found = &candidate;
        }
        if (!found || found->rank < lowestRank)
            return left;
        mPlace += found->sign.size();
        if (found->rank <= 2)
            left = ReadLogical(found->sign == "&&", left, found->rank);
        else
            left = Combine(found->sign, left, ReadJoined(found->rank + 1));
    }
}

ConditionValue ConditionReader::ReadLogical(bool isAnd, const ConditionValue& left, int rank)
{
    // "&&" is decided by false and "||" by true; the answer is then !isAnd.
    const bool isDecided = Truth(left) != isAnd;
    const bool wasSkipping = mIsSkipping;
    // An outer skip must last through inner operators, so the flag is only added to here and put
    // back afterwards.
    mIsSkipping = wasSkipping || isDecided;
    const bool right = Truth(ReadJoined(rank + 1));
    mIsSkipping = wasSkipping;
    return isDecided ? !isAnd : right;
}

ConditionValue ConditionReader::ReadSingle()
{
    if (++mDepth > DeepestBrackets)
        Fail("too many brackets");
    const ConditionValue value = ReadSigned();
    --mDepth;
    return value;
}

ConditionValue ConditionReader::ReadSigned()
{
    if (Take("!"))
        return !Truth(ReadSingle());
    // Takes a single operand and so binds closer than the operators in the table: "-2 + 5" is 3.
    // Subtracting from zero leaves the choice of type and the check for overflow to Combine.
    if (Take("-"))
        return Combine("-", std::int32_t(0), ReadSingle());
    if (Take("(")) {
        const ConditionValue value = ReadJoined(1);
        Expect(")");
        return value;
    }
    if (mPlace == mText.size())
        Fail("the text ends too early");
    const char next = mText[mPlace];
    return IsDigit(next) || next == '.' ? ReadNumber() : ReadWord();
}

ConditionValue ConditionReader::ReadNumber()
{
    // TakeWord swallows letters too, so "12abc" is refused as a whole.
    const std::string_view digits = TakeWord();
    if (digits.find_first_not_of("0123456789.") == std::string_view::npos) {
        if (const auto number = Engine::ParseInt(digits))
            return *number;
        if (const auto number = Engine::ParseLong(digits))
            return *number;
        // Demands a point, so a whole number too long for 64 bits is an error and not a rounded
        // double.
        if (const auto number = Engine::ParseDouble(digits); number && digits.find('.') != std::string_view::npos)
            return *number;
    }
    Fail("bad number " + Quoted(digits));
}

ConditionValue ConditionReader::ReadWord()
{
    const std::string_view word = TakeWord();
    if (word == "true" || word == "false")
        return word == "true";
    if (word.empty())
        Fail("unexpected " + Quoted(mText.substr(mPlace, 1)));
    const ConditionName* name = Find(word);
    if (!name)
        Fail("unknown name " + Quoted(word));
    return ReadFigure(*name);
}

ConditionValue ConditionReader::ReadFigure(const ConditionName& name)
{
    if (!name.call)
        return mIsSkipping ? name.sample : name.read();
    Expect("(");
    const ConditionValue argument = ReadJoined(1);
    Expect(")");
    // Only a 32-bit integer will do; a long or a fraction is refused even where the call itself is
    // skipped.
    const auto* number = std::get_if<std::int32_t>(&argument);
    if (!number)
        Fail(std::string(name.name) + " wants a whole number");
    return mIsSkipping ? name.sample : name.call(*number);
}

const ConditionName* ConditionReader::Find(std::string_view word) const
{
    const std::size_t point = word.rfind('.');
    if (point == std::string_view::npos)
        return nullptr;
    const std::string_view owner = word.substr(0, point);
    // With the owner "Game.Stats" this is "Stats". An owner without a point stays whole, as npos +
    // 1 wraps to 0.
    const std::string_view lastPart = mOwner.substr(mOwner.rfind('.') + 1);
    if (owner != mOwner && owner != lastPart)
        return nullptr;
    for (const ConditionName& name : mNames) {
        if (name.name == word.substr(point + 1))
            return &name;
    }
    return nullptr;
}

template <class T>
ConditionValue ConditionReader::Reckon(std::string_view sign, T left, T right) const
{
    if (sign == "==")
        return left == right;
    if (sign == "!=")
        return left != right;
    if (sign == "<")
        return left < right;
    if (sign == "<=")
        return left <= right;
    if (sign == ">")
        return left > right;
    if (sign == ">=")
        return left >= right;
    if (sign == "/" || sign == "%")
        return Divide(sign, left, right);
    if constexpr (std::is_floating_point_v<T>) {
        return sign == "+" ? left + right : sign == "-" ? left - right : left * right;
    } else {
        // Only "+", "-" and "*" get this far. Two 32-bit numbers stay 32-bit, so 2147483647 + 1
        // fails instead of widening.
        T result = 0;
        const bool isTooLarge = sign == "+"   ? __builtin_add_overflow(left, right, &result)
                                : sign == "-" ? __builtin_sub_overflow(left, right, &result)
                                              : __builtin_mul_overflow(left, right, &result);
        if (isTooLarge && !mIsSkipping)
            Fail("a number grows too large");
        return result;
    }
}

template <class T>
ConditionValue ConditionReader::Divide(std::string_view sign, T left, T right) const
{
    // A skipped figure yields its sample, a zero for numbers, so "false && 6 / Stats.Gold > 1"
    // must not reach the check below.
    if (mIsSkipping)
        return T(0);
    if (right == 0)
        Fail("division by zero");
    if constexpr (std::is_floating_point_v<T>) {
        return sign == "/" ? left / right : T(std::fmod(left, right));
    } else {
        // The lowest number divided by -1 would overflow; the subtraction in Reckon notices that,
        // and the remainder is 0 for any left side.
        if (right == -1) // the lowest number has no opposite
            return sign == "/" ? Reckon("-", T(0), left) : T(0);
        return sign == "/" ? left / right : left % right;
    }
}

// Stands below what it calls: clang makes those templates only then.
ConditionValue ConditionReader::Combine(std::string_view sign, const ConditionValue& left,
                                        const ConditionValue& right) const
{
    return std::visit(
        [&](auto a, auto b) -> ConditionValue {
            constexpr bool IsTruthA = std::is_same_v<decltype(a), bool>, IsTruthB = std::is_same_v<decltype(b), bool>;
            if constexpr (IsTruthA && IsTruthB) {
                // For "true != false" both halves are false, and false == false gives true.
                if (sign == "==" || sign == "!=")
                    return (a == b) == (sign == "==");
            } else if constexpr (!IsTruthA && !IsTruthB) {
                using Wider = std::common_type_t<decltype(a), decltype(b)>;
                return Reckon(sign, Wider(a), Wider(b));
            }
            Fail(Quoted(sign) + " can't join these two");
        },
        left, right);
}

bool ConditionReader::Truth(const ConditionValue& value) const
{
    if (const bool* truth = std::get_if<bool>(&value))
        return *truth;
    Fail("a number stands where true or false is wanted");
}

void ConditionReader::SkipBlanks()
{
    while (mPlace < mText.size() && (mText[mPlace] == ' ' || (mText[mPlace] >= '\t' && mText[mPlace] <= '\r')))
        ++mPlace;
}

bool ConditionReader::Take(std::string_view sign)
{
    SkipBlanks();
    if (!mText.substr(mPlace).starts_with(sign))
        return false;
    mPlace += sign.size();
    return true;
}

void ConditionReader::Expect(std::string_view sign)
{
    if (!Take(sign))
        Fail(Quoted(sign) + " is missing");
}

std::string_view ConditionReader::TakeWord()
{
    const std::size_t begin = mPlace;
    while (mPlace < mText.size() && IsWordPart(mText[mPlace]))
        ++mPlace;
    return mText.substr(begin, mPlace - begin);
}

void ConditionReader::Fail(const std::string& what) const
{
    throw std::runtime_error(what + " at character " + std::to_string(mPlace + 1));
}

}
