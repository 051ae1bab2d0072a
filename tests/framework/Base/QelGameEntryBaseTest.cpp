/*
 * Checks two rules about the life of the kit: a shutdown requested by a running module waits until
 * that module has returned, and Init clears the handles of the kit but not the camera's.
 */
#include "framework/Base/QelGameEntryBase.h"

#include "engine/scene/Node.h"
#include "tests/framework/FreshGame.h"

using Qel::QelGameEntryBase;

class QelGameEntryBaseTest : public FreshGame
{
};

namespace {

class Quitter : public Kit::Module
{
public:
    // The flag belongs to the test and outlives the module, so the destructor can still write to
    // it.
    explicit Quitter(bool& isGone) : mIsGone(isGone) {}
    ~Quitter() override { mIsGone = true; }

    void Update(float, float) override
    {
        QelGameEntryBase::Shutdown(Kit::ShutdownType::Quit);
        // Destroying the module inside Shutdown would leave this method running on a dead object.
        EXPECT_FALSE(mIsGone);
    }

private:
    bool& mIsGone;
};

}

TEST_F(QelGameEntryBaseTest, AModuleMayEndTheGameWhileItRuns)
{
    bool isGone = false;
    Kit::Modules::Add<Quitter>(isGone);
    Kit::Modules::Update(0, 0);
    EXPECT_TRUE(isGone);
    EXPECT_EQ(Kit::Modules::LastShutdown(), Kit::ShutdownType::Quit);
    EXPECT_EQ(QelGameEntryBase::Setting, nullptr); // handles empty themselves
}

TEST_F(QelGameEntryBaseTest, InitEmptiesTheHandlesOfTheKitOnly)
{
    Engine::Node* camera = Engine::Node::Create("Camera");
    QelGameEntryBase::UICamera = camera;
    QelGameEntryBase::Init();
    EXPECT_EQ(QelGameEntryBase::Setting, nullptr);
    EXPECT_EQ(QelGameEntryBase::Event, nullptr);
    EXPECT_EQ(QelGameEntryBase::UICamera, camera);
    camera->Destroy();
}
