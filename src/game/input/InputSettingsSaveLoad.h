/*
 * Passes each touch setting straight to its entry in ControlPrefs and keeps no copy, so a value
 * set here is what the next read returns. Values are written as given, without a check of their
 * range.
 */
#pragma once
#include "engine/core/Component.h"
#include "game/input/ControlPrefs.h"

namespace game {

/// The settings of the touch controls, read from and written to the device's store at once.
class InputSettingsSaveLoad : public engine::Component {
public:
    int TurretTypeIndex() const { return ControlPrefs::TURRET_CONTROL_TYPE.Read(); }
    void SetTurretTypeIndex(int value) { ControlPrefs::TURRET_CONTROL_TYPE.Write(value); }
    float TurretSensibility() const { return ControlPrefs::TURRET_SENSIBILITY.Read(); }
    void SetTurretSensibility(float value) { ControlPrefs::TURRET_SENSIBILITY.Write(value); }
    float DeadZoneX() const { return ControlPrefs::MOVE_DEAD_ZONE_X.Read(); }
    void SetDeadZoneX(float value) { ControlPrefs::MOVE_DEAD_ZONE_X.Write(value); }
    float DeadZoneY() const { return ControlPrefs::MOVE_DEAD_ZONE_Y.Read(); }
    void SetDeadZoneY(float value) { ControlPrefs::MOVE_DEAD_ZONE_Y.Write(value); }
    // JoystickController copies both sensitivities into its own fields in OnStarted; writing here
    // leaves those copies as they are.
    float SensetivityX() const { return ControlPrefs::MOVE_SENSITIVITY_X.Read(); }
    void SetSensetivityX(float value) { ControlPrefs::MOVE_SENSITIVITY_X.Write(value); }
    float SensetivityY() const { return ControlPrefs::MOVE_SENSITIVITY_Y.Read(); }
    void SetSensetivityY(float value) { ControlPrefs::MOVE_SENSITIVITY_Y.Write(value); }

    // Covers just the settings this class offers: the turret's rotation sensitivity, its button,
    // swapped controls and camera distance keep their values.
    void ResetToDefault() {
        using namespace ControlPrefs;
        for (const auto& setting :
             {TURRET_SENSIBILITY, MOVE_SENSITIVITY_X, MOVE_SENSITIVITY_Y, MOVE_DEAD_ZONE_X, MOVE_DEAD_ZONE_Y}) {
            setting.Reset();
        }
        // Stands outside the loop because it is an integer setting, another type than the floats
        // in that list.
        TURRET_CONTROL_TYPE.Reset();
    }

    BOOST_DESCRIBE_CLASS(InputSettingsSaveLoad, (engine::Component), (ResetToDefault), (), ())
};

} // namespace game
