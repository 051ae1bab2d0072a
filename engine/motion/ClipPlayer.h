#pragma once

#include "engine/motion/Clip.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// Plays clips over its node and what lies below, one at a time, in game time.
//
//     <Form with="ClipPlayer" clips="Common/DialogOpen Common/DialogClose">
//
//     player->Play("DialogOpen");
class ClipPlayer : public Component
{
public:
    // The clips by name, parted by blanks.
    const std::string& Clips() const { return mClipNames; }
    void SetClips(std::string names);
    // A clip played whenever the node appears.
    const std::string& FirstClip() const { return mFirstClip; }
    void SetFirstClip(std::string name) { mFirstClip = std::move(name); }

    // Puts a clip under a name of the caller's choice.
    void Add(const std::string& name, ClipPtr clip);
    ClipPtr Find(std::string_view name) const; // none when the player has no such clip

    // From the beginning, in place of whatever is being played. False when there is no such clip, or when the player is
    // switched off or hidden.
    bool Play(std::string_view name, float speed = 1);
    // Leaves everything as it stands; calls that are still to come don't.
    void Stop() { mClip = nullptr; }
    bool IsPlaying() const { return mClip != nullptr; }

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("clips", &ClipPlayer::Clips, &ClipPlayer::SetClips);
        d.Property("play", &ClipPlayer::FirstClip, &ClipPlayer::SetFirstClip);
    }

private:
    enum class Target
    {
        Property,
        X,
        Y
    };
    struct Binding
    {
        Ref<Object> object;
        void* address; // of the object, as the member wants it
        const Member* member;
        Target target;
        const Type* type;
        KeyRow* keys;
    };

    void Bind(Clip::Move& move);
    void Pose(float time) const;
    void MakeCalls(const ClipPtr& clip, float from, float to);

    std::string mClipNames, mFirstClip;
    std::vector<std::pair<std::string, ClipPtr>> mClips;

    ClipPtr mClip; // none while nothing is played
    std::string mName;
    float mSpeed = 1, mTime = 0;
    std::vector<Binding> mBindings;
};

}
