#pragma once

#include "engine/base/Ref.h"
#include "game/Extension/UIFormId.h"

#include <set>
#include <string>
#include <vector>

namespace Lumara {
class UGuiForm;
}

// Writes down what a player sees without having asked for it: pop-ups, advertising breaks, new entries on the home
// page. What would annoy him is a failure of the test.
class Diary
{
public:
    void OpenGame(); // the game has just been started
    void Look();     // at the screen as it is now

    // What the player does next; it may open any form.
    void Asks() { mIsAsking = true, mHasAnswer = false; }
    bool HasAnswer() const { return mHasAnswer; }
    void HasDone(const std::string& what) { mIsAsking = false, mBefore = what; }

    void ComesBack() { mBefore = "a call", mSinceLevel = 0; } // which was more of a break than anything here

    static int Day(); // 1 is that of the first evening
    static void GoTo(int day, int hour, int minute);
    static void Pass(int seconds);
    static std::vector<std::string> HomeEntries(); // that can be seen

    const std::vector<std::string>& Lines() const { return mLines; }

private:
    void OnOpened(Lumara::UGuiForm* form);
    void Write(const std::string& what);
    void Judge(Lumara::UIFormId popUp);
    void LookForBreak();

    Engine::Scope mEars;
    std::vector<std::string> mLines;
    std::set<std::string> mKnownEntries;
    std::string mBefore;
    Lumara::UIFormId mLast{};
    int mSinceLevel = 0; // pop-ups and breaks
    bool mIsAsking = false, mHasAnswer = false, mIsBreak = false;
};
