#pragma once

#include "framework/Model/QelSceneDictionaries.h"

namespace Qel {

// How the scene's settings write named values: flags, numbers and texts as they are, three numbers for a vector, and
// whatever JSON has no word for as an object with its kind.
//
//     "Half": 0.5,
//     "Corner": [1, 2, 0],
//     "Star": {"Sprite": "Common/star"},                       // as in a layout
//     "Letters": {"Font": "Default"},                          // the game has one typeface
//     "VideoNode": {"GamObject": "Builtin/UI/VideoNode"}       // found when somebody asks for it
class QelSceneGroups
{
public:
    // Pictures may arrive later, while the owner of the groups lives.
    static void Read(const Engine::Value& settings, QelGroupDictionary& groups, Engine::Object* owner);
    static Engine::Node* NodeOf(const QelGroup& group);
};

}
