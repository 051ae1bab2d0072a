/*
 * Checks in which order queued and immediate events reach their handlers, and what becomes of a
 * delivery when a handler fires, unsubscribes or throws in the midst of it. The text of a News
 * tells Reader which of these to do, and what it has heard shows the order.
 */
#include "kit/Events.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

class News : public Kit::EventArgs
{
public:
    int id = 0;
    std::string text;
    int Id() const override { return id; }
    void Clear() override
    {
        id = 0;
        text.clear();
    }

    static News* Create(int id, std::string text)
    {
        News* news = Kit::References::Take<News>();
        news->id = id;
        news->text = std::move(text);
        return news;
    }
};

class Reader : public Object
{
public:
    Kit::Events* events = nullptr;
    std::string heard;

    void OnNews(Object*, Kit::EventArgs& arguments)
    {
        const std::string text = static_cast<News&>(arguments).text;
        heard += text;
        // The answer is a capital letter, so it doesn't set off another answer.
        if (text == "a")
            events->Fire(this, News::Create(1, "A"));
        if (text == "stop")
            events->Unsubscribe(1, {this, &Reader::OnNews});
        if (text == "fail")
            throw std::runtime_error("a reader that fails");
    }
};

}

TEST(Events, AreDeliveredInOrderToWhoeverStillListens)
{
    Kit::Events events;
    Reader first, second;
    first.events = second.events = &events;
    events.Subscribe(1, {&first, &Reader::OnNews});
    events.Subscribe(1, {&second, &Reader::OnNews});
    EXPECT_THROW(events.Subscribe(1, {&first, &Reader::OnNews}), std::logic_error);

    events.Fire(nullptr, News::Create(1, "a"));
    events.Fire(nullptr, News::Create(2, "nobody"));
    events.Fire(nullptr, News::Create(1, "b"));
    EXPECT_EQ(first.heard, "") << "queued";
    events.FireNow(nullptr, News::Create(1, "now "));
    // The queue holds a, nobody and b. Both readers answer a, and their two A go behind b, so each
    // hears abAA after the "now " that has overtaken the queue.
    events.Update(0, 0);
    EXPECT_EQ(first.heard, "now abAA") << "what a handler fires joins the delivery";

    events.FireNow(nullptr, News::Create(1, "fail"));
    EXPECT_TRUE(second.heard.ends_with("fail")) << "one that fails doesn't keep it from the others";

    first.heard = second.heard = "";
    // Both unsubscribe while the event is being delivered, and the second still gets it. The c
    // then reaches neither.
    events.FireNow(nullptr, News::Create(1, "stop"));
    events.FireNow(nullptr, News::Create(1, "c"));
    EXPECT_EQ(first.heard + "|" + second.heard, "stop|stop");
    EXPECT_FALSE(events.IsSubscribed(1, {&first, &Reader::OnNews}));
}
