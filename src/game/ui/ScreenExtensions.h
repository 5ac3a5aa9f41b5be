#pragma once
#include "engine/core/Component.h"
#include "engine/value/Enum.h"

namespace game {

/// Tells when the screen's size or mode has changed, and keeps the picture no wider than 16:9, for which the interface
/// is laid out.
class ScreenExtensions : public engine::Component {
public:
    ENUM_IN_CLASS(AspectRatio, int, SixteenToNine = 0, FourToThree = 1, SixteenToTen = 2)
    ENUM_IN_CLASS(State, int, Fullscreen = 0, Window = 1)

    static constexpr float THE_MOST_NARROW_RESOLUTION = 16.0f / 9.0f;

    static bool IsNarrowScreen();
    /// That of the main camera.
    static AspectRatio Aspect();

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(ScreenExtensions, (engine::Component), (), (), ())

private:
    engine::Routine FixForNarrowScreen();
    engine::Routine OnChangeResolution();
    void Remember();

    // As seen last.
    int width = 0;
    int height = 0;
    State state = State::Window;
    engine::RoutineHandle changing; ///< a change or the fix; the next change is noticed after it
};

} // namespace game
