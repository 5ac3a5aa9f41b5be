#pragma once
#include <cstdint>

namespace engine {

/// The clocks of one App. They count whole nanoseconds, so a frame of 0.02 s is exactly one physics step, also after
/// an hour.
class Clocks {
public:
    static constexpr std::int64_t SECOND = 1'000'000'000;
    static constexpr std::int64_t PHYSICS_STEP = SECOND / 50;

    static std::int64_t FromSeconds(double seconds);
    static double ToSeconds(std::int64_t nanoseconds) { return static_cast<double>(nanoseconds) / SECOND; }

    /// A frame of this real length; game time moves by its scale, at most `longest`.
    void StartFrame(std::int64_t length, std::int64_t longest);
    /// Time that passes outside the game: only real clocks move.
    void Skip(std::int64_t length) { real += length; }
    /// True, and the step is taken, while a physics step is due.
    bool TakePhysicsStep();

    std::int64_t now = 0;
    std::int64_t real = 0;
    std::int64_t unscaled = 0;
    std::int64_t sceneStart = 0;
    std::int64_t stepped = 0; ///< game time up to which physics has gone
    std::int64_t frame = 0;
    double scale = 1;
    float delta = 0;
    float unscaledDelta = 0;
    float smoothDelta = 0;
    bool isInPhysicsStep = false;
};

/// The clocks of the current App, in seconds.
struct Time {
    static constexpr float FIXED_DELTA = 0.02f;

    static double Now();  ///< game time; one value for a whole frame
    static float Delta(); ///< game time of this frame
    static float FixedDelta() { return FIXED_DELTA; }
    static float StepDelta(); ///< FixedDelta inside physics steps and contact notices, else Delta
    static float SmoothDelta();
    static float UnscaledDelta(); ///< real length of the frame, without pauses
    static double UnscaledNow();
    static float KitDelta();     ///< UnscaledDelta, at most 0.1: interface tweens do not jump after a load
    static double RealNow();     ///< runs on while the app is paused
    static double SceneNow();    ///< game time since the last scene change that was not additive
    static std::int64_t Frame(); ///< the first frame is 1
    static double Scale();
    static void SetScale(double scale); ///< 0 to 100
};

} // namespace engine
