#pragma once

#include "engine/phone/PhoneClass.h"
#include "framework/Phone/PhoneMemory.h"
#include "framework/Phone/PhoneReply.h"
#include "framework/Platform/QelPlatformInterface.h"

#include <deque>
#include <memory>

namespace Qel {

// Stands in for the phone application where the game runs without one. It answers every call that the game makes:
// advertisements are shown as nodes of the scene, purchases are paid at once, and what a phone would remember is
// remembered. Tests choose its answers and see what it was asked:
//
//     phone.NextPurchase().Refused();
//     phone.NextPurchase().AfterRestart();
//     phone.NextVideo().After(40);
//     phone.Tell("OnFromDeepLinkConfig", "lumara://album");
//     EXPECT_EQ(phone.Asked("onTrack").back()[0].ToText(), "level_start");
class Phone : public Engine::PhoneClass
{
public:
    // From now on it is there, under the names that the game's configuration has for the phone's two classes.
    Phone();
    ~Phone() override;

    // For the next one that isn't spoken for yet; those without a reply succeed at once.
    PhoneReply& NextPurchase() { return mPurchaseReplies.emplace_back(); }
    PhoneReply& NextVideo() { return mVideoReplies.emplace_back(); }
    bool hasVideos = true;

    // The text that an action (one of QelConstant::ActionName) answers.
    void SetAnswer(const std::string& action, std::string answer) { mAnswers[action] = std::move(answer); }
    // Remote values are handed over at once and at every start.
    void SetRemoteValue(const std::string& key, std::string value);

    // Calls an entry point of the game; false when nobody is there to hear it.
    bool Tell(const std::string& entryPoint, const std::string& text);
    void TellWhatWasBought();

    // The arguments of the latest calls of a method.
    std::vector<Engine::ValueList> Asked(const std::string& method) const;

    Engine::Value Call(const std::string& method, const Engine::ValueList& arguments) override;

private:
    class Simulation;
    template <class R>
    using Table = std::map<std::string_view, R (*)(Phone& phone, const Engine::ValueList& arguments)>;
    static const Table<Engine::Value>& Questions();
    static const Table<void>& Deeds();

    void Start(int type);
    void TellOrigin();
    bool HasAd(AdsType type);
    std::string AnswerTo(const std::string& action, const std::string& param) const;
    void Sell(const Engine::ValueList& arguments);
    void Sell(int payId, QelPayType payType);
    void TellPurchase(const QelPayData& data, const PhoneReply& reply);
    void HoldGame(const std::string& adStatus);
    void TellVideo(const std::string& text);
    void TellRemoteValues();
    void Act(const std::string& action, const std::string& param);
    void AnswerAction(const std::string& action, const std::string& param);
    void AddToGallery(const Engine::Value& request);
    static bool KeepLetter(const std::string& letter);

    std::unique_ptr<Simulation> mSimulation;
    PhoneMemory mMemory;
    std::deque<PhoneReply> mPurchaseReplies, mVideoReplies;
    std::map<std::string, std::string> mAnswers;
    std::deque<std::pair<std::string, Engine::ValueList>> mCalls;
};

}
