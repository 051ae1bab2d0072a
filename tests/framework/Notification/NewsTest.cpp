/*
 * Checks how news and numbered notifications reach their listeners. PushNow calls them before it
 * returns, while Push waits for the next frame, so the tests run Kit::Frame between a Push and
 * what they expect. A component and a form write down what they hear, which lets one piece of news
 * be followed through hiding, showing and closing.
 */
#include "framework/Notification/News.h"
#include "tests/framework/UI/FormFixture.h"

using namespace Qel;

namespace {

// Both have the number 7 and differ in name and arguments. The form must count gold only, so
// DayOver may not reach it.
constexpr News<int> GoldChanged{7, "Gold"};
constexpr News<> DayOver{7, "Day"};

class Purse : public WithChildren<Engine::Component>
{
public:
    void OnCreated() override
    {
        Listen(GoldChanged, [this](int gold) { heard += std::to_string(gold) + " "; });
        Listen(DayOver, &Purse::OnDay);
    }
    void OnDay() { heard += "day "; }

    std::string heard;
};
const Engine::RegisteredComponent<Purse> sPurse("NewsTestPurse");

class PurseForm : public QelUGuiFormBase
{
public:
    void OnInit(const Engine::Value& userData) override
    {
        QelUGuiFormBase::OnInit(userData);
        Listen(GoldChanged, [this] { ++heard; });
    }

    int heard = 0;
};
const Engine::RegisteredComponent<PurseForm> sPurseForm("NewsTestForm");

class NewsTest : public FormFixture
{
};

}

TEST_F(NewsTest, IsHeardByWhoeverCanBeSeen)
{
    auto* form = Open<PurseForm>("<NewsTestForm><NewsTestPurse name='Purse'/></NewsTestForm>");
    auto* purse = form->GetNode()->Find("Purse")->Get<Purse>();
    GoldChanged.PushNow(nullptr, 5);
    DayOver.Push(nullptr);
    EXPECT_EQ(purse->heard, "5 ");
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(purse->heard, "5 day ");

    // The purse misses the 6 while it is inactive and isn't told it later; the form hears 5, 6 and
    // 7, hence its 3.
    purse->GetNode()->SetActive(false);
    GoldChanged.PushNow(nullptr, 6);
    purse->GetNode()->SetActive(true);
    GoldChanged.PushNow(nullptr, 7);
    EXPECT_EQ(purse->heard, "5 day 7 ");
    EXPECT_EQ(form->heard, 3);

    forms->Close(form);
    GoldChanged.PushNow(nullptr, 8);
    EXPECT_EQ(form->heard, 3);
}

TEST_F(NewsTest, AHandlerIsThereOnceOrNotAtAll)
{
    struct Reader : Engine::Object
    {
        int heard = 0;
        void OnEvent(Engine::Object*, QelEventArgs&) { ++heard; }
    } reader;
    const QelNotification::Handler handler(&reader, &Reader::OnEvent);
    QelNotification::AddNotification(9, handler);
    // The same handler given twice is still called once, and taking it away a second time does no
    // harm.
    QelNotification::SubscribeNotification(9, handler);
    QelNotification::PushNow(nullptr, 9, "Once");
    QelNotification::RemoveNotification(9, handler);
    QelNotification::UnsubscribeNotification(9, handler);
    QelNotification::PushNow(nullptr, 9, "Never");
    EXPECT_EQ(reader.heard, 1);
}

TEST_F(NewsTest, WhatIsGoneArrivesAsNone)
{
    constexpr News<Engine::Node*> moved{8, "Moved"};
    Engine::Scope service;
    int heard = 0, gone = 0;
    moved.Add({&service, [&](Engine::Node* node) { node ? ++heard : ++gone; }});
    Engine::Node* node = Engine::Node::Create("Node");
    moved.Push(nullptr, node);
    Kit::Frame::Run(0.01f);
    moved.Push(nullptr, node);
    // The node dies between Push and the frame that delivers, so the listener gets null instead of
    // a dangling pointer.
    node->Destroy();
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(gone, 1);
}
