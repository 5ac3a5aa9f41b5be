#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/core/events/EventId.h"
#include "game/core/scene/Singleton.h"

namespace game {

class EventInfo;
class FloatSpeedXYJoystick;
class IDeadZone;
class JoystickController;

/// Holds the sticks of the battle screen, and the areas in which a touch must not start the screen joystick.
class JoystickManager : public engine::Component, public Singleton<JoystickManager, SecondCopy::Replaces> {
public:
    /// Places in `joysticks`: the movement stick, and the second one of the vehicles that have it.
    enum class Joystics { left = 0, right = 1 };

    /// Measures the dead zones anew.
    static void UpdateDeadZones();

    // Factors of the flying vehicles' tilt control.
    float HorizontalGyroQualifier() const { return horizontalGyroQualifier; }
    float VerticalGyroQualifier() const { return verticalGyroQualifier; }

    std::vector<engine::Ref<JoystickController>> joysticks;
    engine::Ref<FloatSpeedXYJoystick> ScreenJoystick;
    float horizontalGyroQualifier = 1;
    float verticalGyroQualifier = 1;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(JoystickManager, (engine::Component),
                         (joysticks, ScreenJoystick, horizontalGyroQualifier, verticalGyroQualifier), (), ())

private:
    void OnDeadZoneObjectStateChanged(EventId id, const EventInfo* info);

    std::vector<engine::Ref<IDeadZone>> deadZoneObjects;
};

} // namespace game
