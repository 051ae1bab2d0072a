/*
 * Checks that lists of numbers and texts come back from the preferences as they were stored, and
 * that a missing key gives the default repeated to the wanted length.
 */
#include "framework/Toolbox/Extension/QelPlayerPrefsExtension.h"

#include "tests/framework/FreshGame.h"

using Prefs = Qel::QelPlayerPrefsExtension;

class QelPlayerPrefsExtensionTest : public FreshGame
{
};

TEST_F(QelPlayerPrefsExtensionTest, ListsComeBackAndMissingOnesAreTheDefault)
{
    using Texts = std::vector<std::string>;
    EXPECT_EQ(Prefs::GetIntArray("numbers", 7, 2), (std::vector<int>{7, 7}));
    EXPECT_TRUE(Prefs::SetIntArray("numbers", {3, -4}));
    EXPECT_EQ(Prefs::GetIntArray("numbers", 7, 2), (std::vector<int>{3, -4}));
    // The answer is false, yet the empty list is stored and replaces {3, -4}.
    EXPECT_FALSE(Prefs::SetIntArray("numbers", {}));
    EXPECT_EQ(Prefs::GetIntArray("numbers", 7, 2), std::vector<int>());

    EXPECT_EQ(Prefs::GetStringArray("names", "none", 2), (Texts{"none", "none"}));
    EXPECT_TRUE(Prefs::SetStringArray("names", {"a b", "", "c"}));
    // Unlike with numbers, an empty list of texts leaves the stored one as it was.
    EXPECT_FALSE(Prefs::SetStringArray("names", {}));
    EXPECT_EQ(Prefs::GetStringArray("names", "none", 2), (Texts{"a b", "", "c"}));
}
