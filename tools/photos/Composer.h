#pragma once

#include "tools/photos/Mover.h"
#include "tools/photos/Water.h"

// Puts the pictures of a film together: sky, water, land and all that moves, at any moment.
class Composer
{
public:
    // Later is the plate that a finish fades to, or null where the light stays.
    Composer(const Scene& scene, const Terrain& terrain, const Plate& plate, const Plate* later, float loop);

    // A moment of the loop, or of the finish where finish is 0 to 1 rather than below 0.
    const Image& Compose(float seconds, float finish = -1);

private:
    void RaiseFinish();
    void BlendMirror(float change);
    void PaintSky(int row, float seconds, float change, bool isLoop);
    void PaintLand(int row, float seconds, float change);
    void DrawSun(Frame& frame, float change) const;
    void DrawMovers(Image& target, bool isMirror, float seconds, float finish, float change);

    const Scene& mScene;
    const Terrain& mTerrain;
    const Plate& mPlate;
    const Plate* mLater;
    Light mLight;
    Water mWater;
    float mLoop;
    std::vector<std::unique_ptr<Mover>> mLife, mFinish;
    Image mPicture, mMirror;
    // The part of each row where land leaves the sky or the water open.
    std::vector<std::pair<int, int>> mOpen;
    // The part of each row where there is any land.
    std::vector<std::pair<int, int>> mLand;
    std::vector<Pixel> mBack, mClouds;
    std::vector<float> mSwayX;
};
