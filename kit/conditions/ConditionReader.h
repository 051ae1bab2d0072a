#pragma once

#include "kit/conditions/Conditions.h"

namespace Kit {

// Works a condition out while reading it, once from left to right. Throws what is wrong with it and where.
class ConditionReader
{
public:
    ConditionReader(std::string_view text, std::string_view owner, const std::vector<ConditionName>& names);

    bool Read();

private:
    // Operators of at least this rank, and what they join.
    ConditionValue ReadJoined(int lowestRank);
    ConditionValue ReadLogical(bool isAnd, const ConditionValue& left, int rank);
    ConditionValue ReadSingle();
    ConditionValue ReadSigned();
    ConditionValue ReadNumber();
    ConditionValue ReadWord();
    ConditionValue ReadFigure(const ConditionName& name);
    const ConditionName* Find(std::string_view word) const;

    ConditionValue Combine(std::string_view sign, const ConditionValue& left, const ConditionValue& right) const;
    template <class T>
    ConditionValue Reckon(std::string_view sign, T left, T right) const;
    template <class T>
    ConditionValue Divide(std::string_view sign, T left, T right) const;
    bool Truth(const ConditionValue& value) const;

    void SkipBlanks();
    bool Take(std::string_view sign);
    void Expect(std::string_view sign);
    std::string_view TakeWord();
    [[noreturn]] void Fail(const std::string& what) const;

    std::string_view mText;
    std::size_t mPlace = 0;
    std::string_view mOwner;
    const std::vector<ConditionName>& mNames;
    int mDepth = 0;
    bool mIsSkipping = false; // after "false &&" and "true ||": the rest is checked, but nobody is asked
};

}
