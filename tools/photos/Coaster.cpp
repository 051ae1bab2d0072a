/*
 * Draws a roller coaster and its train from one shared list of points. Track builds the list once;
 * Coaster draws posts, braces, rails and lamps along it, and CoasterTrain looks up its cars'
 * places in it, so they stay on the rails when the shape changes. Each point holds its length and
 * its time from the start: time says where the first car is, and length keeps the others behind
 * it.
 */
#include "tools/photos/Mover.h"
#include "tools/photos/ThingKind.h"

namespace {
constexpr float Left = -46, Right = 46, Low = 4, Round = 9.5f;
// When the train hangs upside down, which is what a picture of it should show.
constexpr float OnTheLoop = 0.62f;

struct TrackPoint
{
    float x, y;
    // Metres from the start of the track, and when a train gets here, from 0 to 1.
    float along, time;
};

// A high hill, a loop and a lower hill. Trains are slow on the tops and fast below.
const std::vector<TrackPoint>& Track()
{
    static const auto track = [] {
        std::vector<TrackPoint> points;
        const auto hill = [](float x, float middle, float half, float high) {
            return Low + high * std::exp(-(x - middle) * (x - middle) / (half * half));
        };
        for (float x = Left; x < 0; x += 0.5f)
            points.push_back({x, hill(x, -24, 10, 25), 0, 0});
        // The drift of 0.8 for each unit of turn moves the loop about 5 m sideways, so that its
        // way out lies beside its way in and meets the hill that starts at 5.
        for (float turn = 0; turn < 6.28f; turn += 0.06f)
            points.push_back({Round * std::sin(turn) + turn * 0.8f, Low + Round * (1 - std::cos(turn)), 0, 0});
        for (float x = 5; x <= Right; x += 0.5f)
            points.push_back({x, hill(x, 31, 9, 15), 0, 0});
        float time = 0;
        for (std::size_t i = 1; i < points.size(); ++i) {
            const float step = std::hypot(points[i].x - points[i - 1].x, points[i].y - points[i - 1].y);
            points[i].along = points[i - 1].along + step;
            // Speed follows from height, as for a body that rolls without loss: the root is 5.5 at
            // height 4 and 2.2 on the hill top at 29. Heights must stay under 34.
            points[i].time = time += step / std::sqrt(34 - points[i].y);
        }
        for (TrackPoint& point : points)
            point.time /= time;
        return points;
    }();
    return track;
}

void Coaster(Sketch& s, Dice&)
{
    const std::vector<TrackPoint>& track = Track();
    float last = Left - 4;
    for (const TrackPoint& point : track) {
        // Posts would cross the loop, which gets the two slanting legs below instead.
        const bool isLoop = point.x > -Round && point.x < Round + 5 && point.y > Low + 0.5f;
        if (isLoop || point.x < last + 3)
            continue;
        last = point.x;
        s.Box(point.x - 0.2f, 0, 0.4f, point.y).Round(0x3a8a88, 0xa8e8d8);
        // Braces are drawn only where a whole one fits under the track: at a height of 10 they
        // start at 0, 3 and 6.
        for (float y = 0; y + 3 < point.y; y += 3) {
            s.Move(point.x, y).Line(point.x + 3, y + 3).Stroke(0.16f, 0x5aa8a0);
            s.Move(point.x + 3, y).Line(point.x, y + 3).Stroke(0.16f, 0x5aa8a0);
            s.Box(point.x, y + 2.9f, 3, 0.2f).Fill(0x8ad0c4);
        }
    }
    for (const float side : {-1.0f, 1.0f})
        s.Move(2.5f + side * 13.5f, 0).Line(2.5f + side * 9.6f, Low + Round).Stroke(0.5f, 0x5aa8a0);
    for (const float rail : {0.0f, 0.9f}) {
        s.Move(track[0].x, track[0].y - rail);
        for (const TrackPoint& point : track)
            s.Line(point.x, point.y - rail);
        s.Stroke(rail > 0 ? 0.7f : 0.45f, rail > 0 ? 0xc82c3c : 0xff6a5a, 0.3f);
    }
    for (std::size_t i = 0; i < track.size(); i += 6)
        s.Oval(track[i].x, track[i].y - 0.9f, 0.26f, 0.26f).Fill(0xffe8a0, 2.4f);
}

void Car(Sketch& s, std::uint32_t colour)
{
    s.SetEvenlyLit();
    // Riders come first, so that the body drawn after them covers their lower parts.
    for (const float x : {-0.7f, 0.6f}) {
        s.Box(x - 0.3f, 0.9f, 0.6f, 0.9f).Fill(x < 0 ? 0x3a7ac8 : 0xffc53d);
        s.Oval(x, 2.1f, 0.32f, 0.36f).Fill(0xe8b490);
        for (const float arm : {-0.3f, 0.3f})
            s.Move(x + arm, 1.6f).Line(x + arm * 1.8f, 2.9f).Stroke(0.16f, 0xe8b490);
    }
    s.Move(-1.5f, 1.5f).Curve(-1.5f, 0.2f, -1, 0.2f, 0, 0.2f).Curve(1.2f, 0.2f, 1.7f, 0.6f, 1.6f, 1.2f).Close();
    s.Rise(colour, colour, 0.3f);
    s.Box(-1.4f, 0.8f, 2.8f, 0.2f).Fill(0xfff4d8, 0.3f);
}

// The train that runs on it.
class CoasterTrain : public PlacedMover
{
public:
    CoasterTrain(const SceneLine& line, const Setting& at) : PlacedMover(line, at, 80)
    {
        for (const std::uint32_t colour : {0xff5a4a, 0xffb02c, 0x2ab0a8, 0x8a5ae0, 0xff7ab0}) {
            Sketch sketch(at.light, -1.8f, 1.8f, 3.2f, 0.2f, at.view.Scale(mZ) * mSize * 1.2f);
            Car(sketch, colour);
            mCars.push_back(sketch.Finish());
        }
    }

    void Draw(Frame& frame) const override
    {
        const float first = Find(&TrackPoint::time, frame.Turn(1, OnTheLoop)).along;
        // Cars follow by length, so the gaps along the track stay equal at any speed. With the
        // first at 10 m, others are at 6.7, 3.4 and 0.1; the fifth would be at -3.2 and is left
        // out.
        for (std::size_t i = 0; i < mCars.size(); ++i)
            if (const float along = first - 3.3f * static_cast<float>(i); along > 0)
                DrawCar(frame, mCars[i], along);
    }

private:
    // The point of the track where its time or its length is so much.
    static TrackPoint Find(float TrackPoint::*measure, float value)
    {
        const std::vector<TrackPoint>& track = Track();
        // The search works for time and length alike, because both grow from point to point.
        // Starting at 1 leaves a point before it, and the clamp holds values outside the track at
        // its ends.
        std::size_t next = 1;
        while (next + 1 < track.size() && track[next].*measure < value)
            ++next;
        const TrackPoint &from = track[next - 1], &to = track[next];
        const float part = Clamp01((value - from.*measure) / (to.*measure - from.*measure));
        return {Mix(from.x, to.x, part), Mix(from.y, to.y, part), Mix(from.along, to.along, part), value};
    }

    void DrawCar(Frame& frame, const Sprite& car, float along) const
    {
        const TrackPoint here = Find(&TrackPoint::along, along), back = Find(&TrackPoint::along, along - 1),
                         ahead = Find(&TrackPoint::along, along + 1);
        Pose pose = Standing(frame, here.x, here.y);
        pose.z -= 0.5f;
        // The slope runs from a metre behind to a metre ahead; atan2 keeps the full angle, so cars
        // hang upside down at the top of the loop.
        pose.turn = mForward * std::atan2(ahead.y - back.y, ahead.x - back.x);
        frame.Draw(car, pose);
    }

    std::vector<Sprite> mCars;
};
}

const ThingKinds& Coasters()
{
    static const ThingKinds kinds = {{"coaster", {Left, Right, 31, 0, Coaster}}};
    return kinds;
}

std::unique_ptr<Mover> MakeCoasterTrain(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<CoasterTrain>(line, setting);
}
