#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Figure.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A figure made of sprites that moves by named animations.
//
//     <Skeleton name="Lock" figure="Game/Lock" animation="Idle_1"/>
//
//     lock->SetAnimation(0, "Show_1", false);
//     lock->AddAnimation(0, "Idle_2", true);
//
// Tracks play side by side; where two move the same thing, the higher one counts. A finished animation keeps its last
// pose. What the current animations don't move stands as set up, so nothing has to be reset between them.
class Skeleton : public Graphic
{
public:
    const std::string& FigureName() const { return mFigureName; }
    void SetFigureName(std::string name);
    // The loop on track 0, also when code has set it: a copy plays it too.
    const std::string& LoopName() const { return mLoopName; }
    void SetLoopName(std::string name);
    const std::string& SkinName() const { return mSkinName; }
    void SetSkinName(std::string name); // empty for the parts as they are

    // From its beginning, also when it is playing already. `whenDone` is called at its end, for loops at the end of
    // every round. An unknown name is logged and leaves the pose; `whenDone` is called all the same, so that nobody
    // waits for ever.
    void SetAnimation(int track, std::string_view name, bool isLoop, Action whenDone = {});
    // After the one that plays now, or after its present round, and after those added before.
    void AddAnimation(int track, std::string_view name, bool isLoop, Action whenDone = {});
    void ClearTrack(int track);

    // Tells each end with the animation's name.
    Signal<const std::string&> onComplete;

    std::string AnimationOn(int track) const;         // empty for none
    float Duration(std::string_view animation) const; // 0 for an unknown one
    float TimeScale() const { return mTimeScale; }    // 0 freezes it
    void SetTimeScale(float scale) { mTimeScale = scale; }

    // Moves it on at once; by 0 seconds, so that followers are right within this frame.
    void Advance(float seconds);

    // Where a part is, in the space of this node.
    Affine PlaceOf(std::string_view part);

    void OnFrame() override;
    const std::shared_ptr<Texture>& GetTexture() const override { return mTexture; }

    static void Describe(auto& d)
    {
        d.template Base<Graphic>();
        d.Property("figure", &Skeleton::FigureName, &Skeleton::SetFigureName);
        d.Property("skin", &Skeleton::SkinName, &Skeleton::SetSkinName);
        d.Property("animation", &Skeleton::LoopName, &Skeleton::SetLoopName);
        d.Property("speed", &Skeleton::TimeScale, &Skeleton::SetTimeScale);
    }

protected:
    void Fill(Mesh& mesh) override;

private:
    struct Play
    {
        const Figure::Animation* animation = nullptr;
        bool isLoop = false;
        Action whenDone;
    };
    struct Track
    {
        Play play;
        float time = 0;
        bool isNew = true, isDone = true;
        std::vector<Play> next;
    };
    struct PartPose
    {
        Vec2 offset, scale{1, 1};
        float turn = 0;
        Color color;
        const std::string* sprite = nullptr;
        Affine place;
    };
    struct Shown
    {
        std::string name;
        SpritePtr sprite;
    };

    // None, after a line in the log, for an unknown one.
    const Figure::Animation* Expect(std::string_view animation, const Action& whenDone) const;
    void AdvanceTrack(std::size_t index, float seconds);
    void MarkMoved();
    void UpdatePose();
    void Apply(const Track& track);
    void Show(std::size_t part, const std::string& name);
    void OnAtlas(AtlasPtr atlas);
    void AddPart(Mesh& mesh, std::size_t part) const;

    std::string mFigureName, mLoopName, mSkinName;
    FigurePtr mFigure;
    const Figure::Skin* mSkin = nullptr;
    std::vector<Track> mTracks;
    float mTimeScale = 1;
    bool mIsPoseOld = true;
    std::vector<PartPose> mPose;
    std::vector<Shown> mShown;
    std::shared_ptr<Texture> mTexture; // of the first picture
    std::vector<Mesh::Source> mSources;
};

}
