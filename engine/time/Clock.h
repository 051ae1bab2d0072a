#pragma once

namespace Engine {

// The time of the game. One step a frame, moved by the main loop or by a test.
class Clock
{
public:
    // Seconds since the last frame and since the start. Scaled time is slowed, sped up or stopped by the time scale and
    // is what everything uses that doesn't say otherwise; real time isn't.
    static float DeltaTime() { return sDelta * sScale; }
    static float RealDeltaTime() { return sDelta; }
    static double Time() { return sTime; }
    static double RealTime() { return sRealTime; }

    static float TimeScale() { return sScale; }
    static void SetTimeScale(float scale) { sScale = scale; }

    static int FrameCount() { return sFrame; }

    // Seconds since the start, read now rather than once a frame. They go on while the device sleeps, and changing its
    // date doesn't touch them. On a simulated clock they are RealTime().
    static double SecondsSinceStart();

    static bool IsSimulated() { return sIsSimulated; }
    static void Simulate(bool simulate) { sIsSimulated = simulate; }

    // Sums of frame times may miss a moment by a hair. Whoever waits for one counts it as reached so much earlier, or
    // the wait would last a frame longer.
    static constexpr double Grace = 0.0005;

    // Begins the next frame. A long stall (the phone slept) counts as a third of a second, so that nothing jumps.
    static void Step(float seconds);

private:
    inline static float sDelta = 0, sScale = 1;
    inline static double sTime = 0, sRealTime = 0;
    inline static int sFrame = 0;
    inline static bool sIsSimulated = false;
};

}
