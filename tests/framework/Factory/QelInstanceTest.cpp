/*
 * Checks services that are made at their first use, objects made by the name of their class, and
 * lists that are lent out again. The two services ask for each other while they are being made and
 * note their steps in one shared string, so that a test can compare the whole order at once.
 * Setting sFailuresToCome makes the second service fail while it reads its data. The fixture
 * forgets the services after each test, because they outlive it otherwise.
 */
#include "framework/Factory/QelInstance.h"
#include "framework/DataBase/QelDictionaryData.h"
#include "framework/Factory/QelClassFactory.h"
#include "framework/Factory/QelListPool.h"

#include <gtest/gtest.h>
#include <stdexcept>

using namespace Qel;

namespace {

std::string sStory;
int sFailuresToCome = 0;

class Second;

class First : public QelInstance<First>
{
public:
    void InitData() override;
    ~First() override { sStory += "-first "; }

    int number = 0;

private:
    friend class QelInstance<First>;
    First() { sStory += "first "; }
};

class Second : public QelInstance<Second>
{
public:
    void InitData() override
    {
        // The counter falls with each call. Set to 1, it makes the first call throw and lets the
        // next one pass; zero and below mean no failure.
        if (sFailuresToCome-- > 0)
            throw std::runtime_error("damaged");
        number = First::Instance().number;
        sStory += "second ready ";
    }
    ~Second() override { sStory += "-second "; }

    int number = 0;
};

// Stands after Second because it needs the complete class. The number is set before Second is
// asked for, since Second reads it from this unfinished service.
void First::InitData()
{
    Instance().number = 5; // asked for while it is being made
    Second::Instance();
    sStory += "first ready ";
}

class QelInstanceTest : public testing::Test
{
protected:
    void SetUp() override { sStory.clear(); }
    void TearDown() override { QelInstances::ForgetAll(); }
};

}

TEST_F(QelInstanceTest, ServicesThatNeedEachOtherAreMadeOnceAndForgottenYoungestFirst)
{
    // Making First runs its InitData, which makes Second; so "second ready" is noted before "first
    // ready", though First was begun earlier.
    EXPECT_EQ(First::Instance().number, 5);
    EXPECT_EQ(Second::Instance().number, 5);
    EXPECT_EQ(sStory, "first second ready first ready ");

    const Engine::Ref<First> old = &First::Instance();
    sStory.clear();
    QelInstances::ForgetAll();
    EXPECT_EQ(sStory, "-second -first ");
    EXPECT_EQ(old, nullptr);

    EXPECT_EQ(First::Instance().number, 5);
}

TEST_F(QelInstanceTest, AServiceThatFailsToReadItsDataIsMadeAnewAtTheNextUse)
{
    sFailuresToCome = 1;
    EXPECT_THROW(Second::Instance(), std::runtime_error);
    EXPECT_FALSE(Second::HasInstance());
    // Here Second comes first: its InitData makes First, which in turn asks for the Second that is
    // still being made.
    EXPECT_EQ(Second::Instance().number, 5);
}

TEST(QelClassFactoryTest, MakesWhatWasEnteredUnderAName)
{
    QelClassFactory::Enter<QelDictionary>("QelDictionary");
    // The same name may be entered again with other arguments. Their number picks the entry: none
    // and two are known here, one is refused.
    QelClassFactory::Enter<QelDictionary, std::string, std::string>("QelDictionary");
    EXPECT_EQ(QelClassFactory::GetClassByName("QelDictionary").As<QelDictionary>().Key(), "");
    EXPECT_EQ(QelClassFactory::GetClassByName("QelDictionary", {"day", "3"}).As<QelDictionary>().Value(), "3");
    EXPECT_THROW(QelClassFactory::GetClassByName("QelDictionary", {"day"}), std::invalid_argument);
    EXPECT_THROW(QelClassFactory::GetClassByName("Nobody"), std::invalid_argument);
}

TEST(QelListPoolTest, TheListThatCameBackLastGoesOutFirstEmptyAndWithItsRoom)
{
    // The pool is shared by whoever uses lists of int, so it is emptied before its lists are
    // counted.
    QelListPool<int>::Recycle();
    std::vector<int> small = QelListPool<int>::Spawn(), large = QelListPool<int>::Spawn();
    small.assign(3, 1);
    large.assign(100, 1);
    const int* const room = large.data();
    QelListPool<int>::Despawn(std::move(small));
    QelListPool<int>::Despawn(std::move(large));
    EXPECT_EQ(QelListPool<int>::Count(), 2);

    const std::vector<int> list = QelListPool<int>::Spawn();
    EXPECT_TRUE(list.empty());
    // The same address shows that the large list, given back last, was lent out again with its
    // memory.
    EXPECT_EQ(list.data(), room);
}
