#pragma once

#include "engine/motion/KeyRow.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {

// How nodes of a layout move, fade and change over a short time. One file serves all layouts that have such nodes:
//
//     <!-- Dialogs swing open. -->
//     <Clip>
//       <Move path="CommonDialog|Content" scale="0: 0.8, 0.3: 1 OutBack" alpha="0: 0, 0.15: 1"/>
//       <Call at="0.1" method="OnOSPropChangeAni" text="Show"/>
//     </Clip>
//
// `path` is looked for from the node with the player; of several, parted by "|", the first that is there moves, and the
// player's own node is ".". Each further attribute is a row of keys (see KeyRow.h) for a property of the node or of one
// of its components, or for `x`, `y`, and `alpha`, which every node has here. `ease` is for all keys that name none.
// <Call> calls a method that a component beside the player lists in its Describe. `loop="true"` begins anew at the end.
class Clip
{
public:
    // "Module/Name", for the file Clips/Name.xml of that module. All who ask share one clip. None, after a line in the
    // log, where the file is missing or broken.
    static std::shared_ptr<Clip> Find(const std::string& name);

    const std::string& Name() const { return mName; } // without the module
    float Seconds() const { return mSeconds; }
    bool IsLoop() const { return mIsLoop; }

    struct Move
    {
        std::vector<std::string> paths;
        std::string property;
        KeyRow keys;
    };
    std::vector<Move>& Moves() { return mMoves; }

    // Without a text the method is given the name under which the clip is being played.
    struct Call
    {
        float time;
        std::string method, text;
    };
    const std::vector<Call>& Calls() const { return mCalls; }
    // Adds a call at the very end, unless the clip has it already: whoever needs it may ask for it at each use.
    void CallAtEnd(const std::string& method);

private:
    std::string mName;
    float mSeconds = 0;
    bool mIsLoop = false;
    std::vector<Move> mMoves;
    std::vector<Call> mCalls; // by time
};
using ClipPtr = std::shared_ptr<Clip>;

}
