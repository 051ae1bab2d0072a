/*
 * Plays a figure's animations on numbered tracks and builds one mesh from its parts. Setting or
 * advancing a track marks the pose as old; UpdatePose later works it out from the set-up values,
 * the skin and the tracks in turn, and Show finds the sprite for each part. Fill draws the result
 * in the figure's drawing order. Atlases that aren't there yet are requested, and their arrival
 * makes the pose old again. Callbacks run in the middle of advancing and may change the tracks or
 * end the skeleton, which shapes the order of steps there.
 */
#include "engine/motion/Skeleton.h"

#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "engine/time/Timer.h"

#include <cmath>

namespace Engine {

static const RegisteredComponent<Skeleton> sRegistered("Skeleton");

void Skeleton::SetFigureName(std::string name)
{
    mFigureName = std::move(name);
    mFigure = mFigureName.empty() ? nullptr : Figure::Find(mFigureName);
    // The tracks point to animations of the former figure, so they can't outlast the change. Skin
    // and loop are then set again by name, which lets figure, skin and animation be set in
    // whatever order.
    mTracks.clear();
    mShown.clear();
    SetSkinName(mSkinName);
    SetLoopName(mLoopName);
}

void Skeleton::SetLoopName(std::string name)
{
    mLoopName = std::move(name);
    // Without a figure the name is just kept, and SetFigureName starts it later. An empty name
    // doesn't stop what is playing.
    if (mFigure && !mLoopName.empty())
        SetAnimation(0, mLoopName, true);
}

void Skeleton::SetSkinName(std::string name)
{
    mSkinName = std::move(name);
    mSkin = mFigure ? mFigure->FindSkin(mSkinName) : nullptr;
    // No warning while the figure is missing, since the name may fit the one that comes.
    if (mFigure && !mSkin && !mSkinName.empty())
        LogWarning("the figure " + mFigureName + " has no skin " + mSkinName);
    MarkMoved();
}

const Figure::Animation* Skeleton::Expect(std::string_view name, const Action& whenDone) const
{
    if (const Figure::Animation* animation = mFigure ? mFigure->FindAnimation(name) : nullptr)
        return animation;
    LogWarning(GetNode()->Path() + ": the figure " + mFigureName + " has no animation " + std::string(name));
    // Goes through a timer rather than being called here, inside the caller's own SetAnimation or
    // AddAnimation.
    if (whenDone)
        Timer::After(0, whenDone);
    return nullptr;
}

void Skeleton::SetAnimation(int track, std::string_view name, bool isLoop, Action whenDone)
{
    const Figure::Animation* animation = Expect(name, whenDone);
    if (!animation)
        return;
    // `track` counts from 0. Tracks created in between have no animation and count as done, so
    // they are passed over.
    if (track >= int(mTracks.size()))
        mTracks.resize(std::size_t(track) + 1);
    // Replaces the whole track, including what was queued; the `whenDone` of the replaced and
    // queued animations is not called.
    mTracks[std::size_t(track)] = {{animation, isLoop, std::move(whenDone)}, 0, true, false, {}};
    if (track == 0 && isLoop)
        mLoopName = animation->name;
    MarkMoved();
}

void Skeleton::AddAnimation(int track, std::string_view name, bool isLoop, Action whenDone)
{
    // A finished or cleared track has no end left to wait for, so the animation starts at once.
    if (track >= int(mTracks.size()) || mTracks[std::size_t(track)].isDone)
        return SetAnimation(track, name, isLoop, std::move(whenDone));
    if (const Figure::Animation* animation = Expect(name, whenDone))
        mTracks[std::size_t(track)].next.push_back({animation, isLoop, std::move(whenDone)});
}

void Skeleton::ClearTrack(int track)
{
    // The emptied track keeps its place, so the numbers of the higher ones don't shift.
    if (track < int(mTracks.size()))
        mTracks[std::size_t(track)] = {};
    MarkMoved();
}

std::string Skeleton::AnimationOn(int track) const
{
    // A finished animation is still named here, because it stays on the track and holds its last
    // pose.
    const bool isPlaying = track < int(mTracks.size()) && mTracks[std::size_t(track)].play.animation;
    return isPlaying ? mTracks[std::size_t(track)].play.animation->name : std::string();
}

float Skeleton::Duration(std::string_view animation) const
{
    const Figure::Animation* found = mFigure ? mFigure->FindAnimation(animation) : nullptr;
    return found ? found->seconds : 0;
}

void Skeleton::OnFrame()
{
    if (mTimeScale != 0)
        Advance(Clock::DeltaTime() * mTimeScale);
}

void Skeleton::Advance(float seconds)
{
    // Tells after each track whether a callback has ended the skeleton. The number of tracks is
    // read anew each time round, as callbacks may add some.
    const Ref<Skeleton> self = this;
    for (std::size_t i = 0; self && i < mTracks.size(); ++i)
        AdvanceTrack(i, seconds);
    if (self)
        UpdatePose();
}

void Skeleton::AdvanceTrack(std::size_t index, float seconds)
{
    Track& track = mTracks[index];
    if (track.isDone)
        return;
    {
        const Scene::Unhurried isEndless(track.play.isLoop);
        MarkMoved();
    }
    // A new animation shows its very beginning first, whatever the length of the frame.
    track.time += std::exchange(track.isNew, false) ? 0 : seconds;
    // A copy, because `track.play` may be replaced below, and the callbacks may even move or
    // destroy the tracks.
    const Play play = track.play;
    const float length = play.animation->seconds;
    // A loop of length 0 with nothing queued just stands and reports no rounds; it would also make
    // fmod below divide by 0.
    if (track.time < length || (play.isLoop && length == 0 && track.next.empty()))
        return;
    if (!track.next.empty()) {
        track.play = track.next.front();
        track.next.erase(track.next.begin());
        // The surplus goes to the next animation: with a length of 1 and a time of 1.05 it starts
        // at 0.05.
        track.time -= length;
    } else if (play.isLoop) {
        // One step may span several rounds: 2.3 in a loop of length 1 becomes 0.3, and the end is
        // reported once.
        track.time = std::fmod(track.time, length);
    } else {
        track.time = length;
        track.isDone = true;
    }
    // From here on neither `track` nor a member may be touched; `play` is local and still holds
    // `whenDone`.
    onComplete(play.animation->name); // may change the tracks or end the skeleton
    if (play.whenDone)
        Guarded("animation", play.whenDone);
}

void Skeleton::MarkMoved()
{
    mIsPoseOld = true;
    MarkChanged();
}

// --- The pose

void Skeleton::UpdatePose()
{
    // Clearing the flag here makes repeated calls cheap, so Advance, PlaceOf and Fill can each ask
    // for the pose.
    if (!std::exchange(mIsPoseOld, false) || !mFigure)
        return;
    const std::vector<Figure::Part>& parts = mFigure->Parts();
    // Starts from neutral values each time, which is why a part that no track moves falls back to
    // its set-up.
    mPose.assign(parts.size(), {});
    mShown.resize(parts.size());
    for (std::size_t i = 0; i < parts.size(); ++i)
        mPose[i].sprite = &parts[i].sprite;
    // The skin replaces the parts' own sprites before the tracks are applied, so a sprite key in
    // an animation wins over both.
    for (std::size_t i = 0; mSkin && i < mSkin->sprites.size(); ++i)
        mPose[std::size_t(mSkin->sprites[i].first)].sprite = &mSkin->sprites[i].second;
    for (const Track& track : mTracks) {
        if (track.play.animation)
            Apply(track);
    }
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const Figure::Part& part = parts[i];
        PartPose& pose = mPose[i];
        const Vec2 place = part.position + pose.offset, scale = part.scale * pose.scale;
        const float angle = (part.turn + pose.turn) * DegreesToRadians;
        const float cosine = std::cos(angle), sine = std::sin(angle);
        // Scales first, then turns, then shifts: at 90 degrees and scale 1 the point (1, 0) lands
        // at (0, 1) plus `place`.
        pose.place = {cosine * scale.x, -sine * scale.y, sine * scale.x, cosine * scale.y, place.x, place.y};
        pose.color = pose.color * part.color;
        // Relies on parents standing before their children in the list, so that the parent's place
        // is already complete. Colour and alpha are handed down too.
        if (part.parent >= 0) {
            const PartPose& parent = mPose[std::size_t(part.parent)];
            pose.place = parent.place * pose.place;
            pose.color = pose.color * parent.color;
        }
        Show(i, *pose.sprite);
    }
}

void Skeleton::Apply(const Track& track)
{
    // Values are written, not added, so a later track overrides an earlier one on the same
    // channel.
    for (const Figure::Move& move : track.play.animation->moves) {
        PartPose& pose = mPose[std::size_t(move.part)];
        const KeyRow& keys = move.keys;
        switch (move.channel) {
        case Figure::Channel::X:
            pose.offset.x = keys.Get<float>(track.time);
            break;
        case Figure::Channel::Y:
            pose.offset.y = keys.Get<float>(track.time);
            break;
        case Figure::Channel::Turn:
            pose.turn = keys.Get<float>(track.time);
            break;
        case Figure::Channel::Scale:
            pose.scale = keys.Get<Vec2>(track.time);
            break;
        case Figure::Channel::Color:
            // Colour keys leave the alpha alone, as it has a channel of its own; the order of the
            // two then doesn't matter.
            pose.color = keys.Get<Color>(track.time).WithAlpha(pose.color.a);
            break;
        case Figure::Channel::Alpha:
            pose.color.a = std::clamp(keys.Get<float>(track.time), 0.0f, 1.0f);
            break;
        case Figure::Channel::Sprite:
            pose.sprite = &keys.Get<std::string>(track.time);
            break;
        }
    }
}

void Skeleton::Show(std::size_t part, const std::string& name)
{
    Shown& shown = mShown[part];
    // Stops here while the name stays the same, so a missing sprite is logged, and an atlas
    // requested, once and not at every pose.
    if (shown.name == name)
        return;
    shown = {name, nullptr};
    if (name.empty() || name == "none")
        return;
    // "Game/lock" is the sprite "lock" in the atlas "Game". Without a slash the whole name serves
    // as both.
    const std::string atlas = name.substr(0, name.find('/'));
    if (const AtlasPtr found = Atlases::Find(atlas)) {
        shown.sprite = found->Find(std::string_view(name).substr(name.find('/') + 1));
        if (!shown.sprite)
            LogWarning("the figure " + mFigureName + ": there is no sprite " + name);
    } else {
        Atlases::Request(atlas, {this, &Skeleton::OnAtlas});
    }
}

void Skeleton::OnAtlas(AtlasPtr atlas)
{
    if (!atlas)
        return;
    for (Shown& shown : mShown) {
        // An emptied name differs from the wanted one, so Show gets past its early return at the
        // next pose.
        if (!shown.sprite && shown.name.substr(0, shown.name.find('/')) == atlas->Name())
            shown.name.clear(); // to be looked for again
    }
    MarkMoved();
}

Affine Skeleton::PlaceOf(std::string_view part)
{
    UpdatePose();
    const int index = mFigure ? mFigure->FindPart(part) : -1;
    return index < 0 ? Affine() : mPose[std::size_t(index)].place;
}

// --- The mesh

// Every picture has its four corners, shown or not, so that a moving figure leaves the others' geometry where it is.
void Skeleton::Fill(Mesh& mesh)
{
    UpdatePose();
    if (!mFigure)
        return;
    std::vector<Mesh::Source>& sources = mesh.sources;
    std::shared_ptr<Texture> first;
    for (const int part : mFigure->DrawingOrder()) {
        const SpritePtr& sprite = mShown[std::size_t(part)].sprite;
        if (sprite && !first)
            first = sprite->texture;
        // A new source begins where the texture changes; parts without a sprite don't break the
        // run. The first begins at vertex 0 even if such parts come before it.
        if (sprite && (sources.empty() || sources.back().texture != sprite->texture.get()))
            sources.push_back({sources.empty() ? 0 : std::uint32_t(mesh.vertices.size()), sprite->texture.get()});
        AddPart(mesh, std::size_t(part));
    }
    // Batches are rebuilt only when the textures or their first vertices differ from last time,
    // not for mere movement.
    const bool isSame = mTexture == first && sources.size() == mSources.size() &&
                        std::equal(sources.begin(), sources.end(), mSources.begin(), [](const auto& a, const auto& b) {
                            return a.firstVertex == b.firstVertex && a.texture == b.texture;
                        });
    if (isSame)
        return;
    mTexture = first;
    mSources = sources;
    DrawList::MarkBatchesChanged();
}

void Skeleton::AddPart(Mesh& mesh, std::size_t part) const
{
    const SpritePtr& sprite = mShown[part].sprite;
    if (!sprite) {
        mesh.vertices.resize(mesh.vertices.size() + 4);
        return;
    }
    const PartPose& pose = mPose[part];
    // A negative x means that the part has no pivot of its own and takes the sprite's.
    const Vec2 ownPivot = mFigure->Parts()[part].pivot, pivot = ownPivot.x < 0 ? sprite->pivot : ownPivot;
    const Vec2 size = sprite->Size() * (100 / sprite->pixelsPerUnit);
    // Laid out around the pivot, which becomes the origin: 100 by 50 with its pivot in the middle
    // starts at (-50, -25). The part's place then moves the four corners.
    mesh.AddQuad({-size.x * pivot.x, -size.y * pivot.y, size.x, size.y}, sprite->texture->Part(sprite->pixels),
                 Packed(GetColor() * pose.color));
    for (std::size_t i = mesh.vertices.size() - 4; i < mesh.vertices.size(); ++i)
        mesh.vertices[i].position = pose.place(mesh.vertices[i].position);
}

}
