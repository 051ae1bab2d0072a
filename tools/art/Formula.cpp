/*
 * Replaces each formula in braces by its value. The reader descends from Sum to Product to Factor,
 * and Factor goes back to Sum for a bracket, which is what makes products bind tighter than sums.
 * All of them move the one position mAt forward and throw when the text does not fit.
 */
#include "tools/art/Formula.h"

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

namespace {

// Reads sums, products and brackets of plain numbers.
class FormulaReader
{
public:
    explicit FormulaReader(const std::string& text) : mText(text), mAt(mText.c_str()) {}

    double Read()
    {
        const double value = Sum();
        // Sum has already skipped trailing spaces, so whatever is left does not belong to the
        // formula, like the second number in "1 2".
        if (*mAt)
            throw std::runtime_error("cannot work out '" + mText + "'");
        return value;
    }

private:
    bool Accept(char sign)
    {
        // Spaces are skipped even if the sign then differs, which does no harm as strtod skips
        // them too.
        while (*mAt == ' ')
            ++mAt;
        if (*mAt != sign)
            return false;
        ++mAt;
        return true;
    }

    double Sum()
    {
        // Terms are taken from left to right: "120-8*2" starts with 120, then takes away the
        // product 16 and gives 104.
        double value = Product();
        for (;;) {
            if (Accept('+'))
                value += Product();
            else if (Accept('-'))
                value -= Product();
            else
                return value;
        }
    }

    double Product()
    {
        double value = Factor();
        for (;;) {
            if (Accept('*'))
                value *= Factor();
            else if (Accept('/'))
                value /= Factor();
            else
                return value;
        }
    }

    double Factor()
    {
        if (Accept('(')) {
            const double value = Sum();
            if (!Accept(')'))
                throw std::runtime_error("a bracket is open in '" + mText + "'");
            return value;
        }
        // strtod reads a leading sign as well, so "3*-2" works, while a minus before a bracket is
        // refused.
        char* end = nullptr;
        const double value = std::strtod(mAt, &end);
        if (end == mAt)
            throw std::runtime_error("cannot work out '" + mText + "'");
        mAt = end;
        return value;
    }

    // mAt points into this copy, so the text must be declared before it and stay unchanged.
    std::string mText;
    const char* mAt;
};

}

std::string ResolveFormulas(const std::string& text)
{
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t open = text.find('{', at);
        // Without a closing brace the rest of the text is passed on as it is.
        const std::size_t close = open == std::string::npos ? open : text.find('}', open);
        if (close == std::string::npos)
            return result + text.substr(at);
        char number[32];
        // Six significant digits without trailing zeros: "{10/4}" becomes 2.5 and "{1/3}" becomes
        // 0.333333.
        std::snprintf(number, sizeof number, "%.6g", FormulaReader(text.substr(open + 1, close - open - 1)).Read());
        result += text.substr(at, open - at) + number;
        at = close + 1;
    }
    return result;
}
