#pragma once

namespace engine {

/// When a window gets its next picture, and how long the game rests after a frame. All times in seconds.
class FramePace {
public:
    /// Some desktops let a hidden window show one picture a second, and its game waits for that: so it gets no more.
    /// `isInView`: it has the focus, or the desktop has just told of it.
    bool WantsPicture(double now, bool isInView);
    /// How long it took to hand one over.
    void NotePicture(double start, double end);
    /// What is left of the shortest frame: nothing where the driver waits for the screen. `refreshRate`: its pictures a
    /// second.
    double Rest(double now, int refreshRate);

private:
    bool IsHidden() const;

    int slowPictures = 0; ///< one after the other, since it was surely in view
    double lastPicture = 0;
    double lastFrame = 0;
};

} // namespace engine
