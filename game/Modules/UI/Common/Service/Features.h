#pragma once

#include "game/Extension/UIFormId.h"

#include <vector>

namespace Lumara {

// What a feature answers for itself, so that nobody else has to know it. It stands in the source file of its service;
// an answer that is left out is the usual one.
//
//     const RegisteredFeature sFeature({.form = UIFormId::CheckInForm,
//                                       .start = [] { QelCheckInService::Instance().Init(); },
//                                       .isDue = [] { return QelCheckInService::Instance().HasReward(); }});
struct Feature
{
    using Ask = bool (*)();
    using Do = void (*)();

    UIFormId form{}; // by which unlocks and the home page name it; a service with two forms registers twice

    // --- Introducing itself on the home page
    Ask isDue = nullptr;  // it has something to show now: yes
    Ask mayPop = nullptr; // where its row in FunctionUnlockInfo leaves to itself how often: once a run
    Do onPop = nullptr;   // just before it opens by itself

    // --- At any time
    Ask isBusy = nullptr; // the player is in the middle of something that nothing interrupts: no
    // Something that he has paid for goes on there. So it stays open to him until that is over, whatever newer tables
    // say of its level: no
    Ask isPaidFor = nullptr;

    // --- Moments
    Do start = nullptr;         // the tables are there, and the player, the shop, photographs and goods
    Do onLevelUp = nullptr;     // the player's level has risen
    Do onLevelOver = nullptr;   // the player comes home from a level
    Do onGameResumed = nullptr; // the player comes back from another program
};

// All of them, by the numbers of their forms.
class Features
{
public:
    static const std::vector<Feature>& All();
    static const Feature& Of(UIFormId form); // one that answers as usual, for a form that none registered
    static bool IsAnyBusy();

    // Asks all of them for the same; one that fails mustn't cost the others.
    static void Run(Feature::Do Feature::*moment);

private:
    friend class RegisteredFeature;
    static std::vector<Feature>& List();
};

class RegisteredFeature
{
public:
    explicit RegisteredFeature(const Feature& feature);
};

}
