/*
 * Turns the rows of keys in a clip into changes on live nodes. Play finds the object and member
 * behind each move once, through Bind. From then on OnFrame moves the time on, Pose writes the
 * values of that time, and MakeCalls runs the methods that have come due. The bindings hold plain
 * pointers into the clip's key rows, so they count only while mClip holds that clip.
 */
#include "engine/motion/ClipPlayer.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"

#include <cmath>

namespace Engine {

static const RegisteredComponent<ClipPlayer> sRegistered("ClipPlayer");

namespace {

// Below zero, so that calls at time 0 still lie after it and are made in the first step.
constexpr float NotBegun = -1;

}

void ClipPlayer::SetClips(std::string names)
{
    mClipNames = std::move(names);
    for (const std::string& name : Split(mClipNames, ' ')) {
        if (name.empty())
            continue;
        if (const ClipPtr clip = Clip::Find(name))
            Add(clip->Name(), clip);
    }
}

void ClipPlayer::Add(const std::string& name, ClipPtr clip)
{
    std::erase_if(mClips, [&name](const auto& entry) { return entry.first == name; });
    mClips.emplace_back(name, std::move(clip));
}

ClipPtr ClipPlayer::Find(std::string_view name) const
{
    for (const auto& [known, clip] : mClips) {
        if (known == name)
            return clip;
    }
    return nullptr;
}

bool ClipPlayer::Play(std::string_view name, float speed)
{
    const ClipPtr clip = Find(name);
    // A refusal comes before any change, so what is being played goes on.
    if (!clip || !IsLive())
        return false;
    mClip = clip;
    mName = name;
    mSpeed = speed;
    mTime = NotBegun;
    mBindings.clear();
    for (Clip::Move& move : clip->Moves())
        Bind(move);
    Pose(0); // seen already if it is drawn before the next step
    return true;
}

// Looks for the property as x or y first, then among the node's own members, then in its
// components, where the first that has it wins. A move that fails is logged and left out; the
// others still play.
void ClipPlayer::Bind(Clip::Move& move)
{
    Node* node = nullptr;
    for (std::size_t i = 0; i < move.paths.size() && !node; ++i)
        node = move.paths[i] == "." ? GetNode() : GetNode()->Find(move.paths[i]);
    if (!node)
        return LogWarning(GetNode()->Path() + ": the clip " + mClip->Name() + " finds no " + Join(move.paths, " or "));

    Binding binding{node, node, nullptr, Target::Property, &TypeOf<float>(), &move.keys};
    if (move.property == "x" || move.property == "y") {
        binding.target = move.property == "x" ? Target::X : Target::Y;
    } else if ((binding.member = RecordTypeOf<Node>().Find(move.property))) {
        binding.type = &binding.member->type();
    } else {
        if (move.property == "alpha")
            node->GetOrAdd<CanvasGroup>();
        for (Component* component : node->Components()) {
            if (!(binding.member = component->GetType().record().Find(move.property)))
                continue;
            binding.object = component;
            binding.address = component;
            binding.type = &binding.member->type();
            break;
        }
    }
    if (binding.target == Target::Property && !binding.member)
        return LogWarning(node->Path() + " has no " + move.property + " for the clip " + mClip->Name());
    if (!move.keys.Fits(*binding.type))
        return LogWarning("the clip " + mClip->Name() + " has unreadable keys for " + move.property);
    mBindings.push_back(binding);
}

void ClipPlayer::Pose(float time) const
{
    const Scene::Unhurried isEndless(mClip && mClip->IsLoop());
    for (const Binding& binding : mBindings) {
        // Another player may have read the same row as a different type since Bind, and then Fits
        // reads it anew; with the type unchanged it returns at once.
        if (!binding.object || !binding.keys->Fits(*binding.type)) // clips are shared
            continue;
        const void* value = binding.keys->At(time);
        if (binding.target == Target::Property) {
            binding.member->Write(binding.address, value);
            continue;
        }
        auto* node = static_cast<Node*>(binding.address);
        // Read afresh for each binding, so that a move of x keeps what a move of y has just set.
        Vec2 position = node->AnchoredPosition();
        (binding.target == Target::X ? position.x : position.y) = *static_cast<const float*>(value);
        node->SetAnchoredPosition(position);
    }
}

void ClipPlayer::OnEnabled()
{
    if (!mFirstClip.empty())
        Play(mFirstClip);
}

// What appears again looks as if the clip had been seen to its end, not as it happened to stand.
void ClipPlayer::OnDisabled()
{
    if (mClip && !mClip->IsLoop())
        Pose(mClip->Seconds());
    Stop();
}

void ClipPlayer::OnFrame()
{
    if (!mClip)
        return;
    // The first step only shows the beginning: the frame in which a form was made may have been a long one.
    const ClipPtr clip = mClip;
    const float from = mTime, length = clip->Seconds();
    mTime = from == NotBegun ? 0 : from + Clock::DeltaTime() * mSpeed;
    const float to = mTime;
    // With a length of 1, a step from 0.9 to 1.1 sets the time to about 0.1 and makes the calls
    // after 0.9 up to 1, then those up to 0.1. A loop of no length has nothing to wrap and ends
    // below.
    if (clip->IsLoop() && to >= length && length > 0) {
        mTime = std::fmod(to, length);
        Pose(mTime);
        MakeCalls(clip, from, length);
        return MakeCalls(clip, NotBegun, mTime);
    }
    Pose(std::min(to, length));
    // Stopped before the calls, or a clip begun by one of them would be ended at once.
    if (to >= length)
        Stop();
    MakeCalls(clip, from, to);
}

// Those after one time up to another. They may play the next clip, hide the node or destroy it.
void ClipPlayer::MakeCalls(const ClipPtr& clip, float from, float to)
{
    const Ref<ClipPlayer> self = this;
    std::string name; // kept, as a call may begin the next clip
    for (std::size_t i = 0; i < clip->Calls().size() && self; ++i) {
        // The start is left out and the end counts, so a call on the border of two steps is made
        // once.
        if (clip->Calls()[i].time <= from || clip->Calls()[i].time > to)
            continue;
        // A copy, as the method may add to this list through CallAtEnd and so move its entries.
        const Clip::Call call = clip->Calls()[i];
        if (name.empty())
            name = mName;
        if (!GetNode()->Call(call.method, call.text.empty() ? name : call.text))
            LogWarning(GetNode()->Path() + ": no component has the method " + call.method);
    }
}

}
