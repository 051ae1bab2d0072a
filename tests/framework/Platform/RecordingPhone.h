#pragma once

#include "engine/phone/PhoneClass.h"
#include "framework/Definition/QelSceneText.h"

#include <map>
#include <set>
#include <stdexcept>

// A phone that writes down what it is asked: "Game" for the class of this game, "Base" for the shared one.
//
//     Platform().Vibrate(50);
//     EXPECT_EQ(phone.Take(), "Game.vibrate(150)");
class RecordingPhone
{
public:
    RecordingPhone()
    {
        mGame.Register(Qel::QelSceneText("Config.CustomDic.CustomJniClassName"));
        mBase.Register(Qel::QelSceneText("Config.CustomDic.CustomJniBaseClassName"));
    }

    std::map<std::string, Engine::Value> answers; // by method
    std::set<std::string> broken;                 // methods that fail
    bool isDebug = false;

    // What it was asked since the last time, separated by blanks.
    std::string Take() { return std::exchange(mCalls, {}); }

private:
    class Side : public Engine::PhoneClass
    {
    public:
        Side(RecordingPhone& phone, std::string name) : mPhone(phone), mName(std::move(name)) {}
        Engine::Value Call(const std::string& method, const Engine::ValueList& arguments) override
        {
            if (method == "IsDebug")
                return mPhone.isDebug; // logging asks for it at any time
            std::string call = mName + "." + method + "(";
            for (const Engine::Value& argument : arguments)
                call += (call.back() == '(' ? "" : ", ") + argument.ToText();
            mPhone.mCalls += (mPhone.mCalls.empty() ? "" : " ") + call + ")";
            if (mPhone.broken.contains(method))
                throw std::runtime_error(method + " is broken");
            return mPhone.answers[method];
        }

    private:
        RecordingPhone& mPhone;
        std::string mName;
    };

    std::string mCalls;
    Side mGame{*this, "Game"}, mBase{*this, "Base"};
};
