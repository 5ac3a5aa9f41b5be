/*
 * Ties each key in the device's store to its type and default, so that all code using these
 * constants shares both. StoredSetting keeps no current value: each Read asks the store and each
 * Write goes straight to it.
 */
#pragma once
#include <string_view>
#include <type_traits>

#include "engine/storage/Prefs.h"

namespace game {

/// One value in the device's store, with what counts while it is not there.
template <class T>
struct StoredSetting {
    // Not owned: the text must outlive the setting, as the literals below do.
    std::string_view key;
    T standard;

    bool IsStored() const { return engine::Prefs::Has(key); }
    T Read() const {
        // Chosen at compile time: float takes the float calls, any other type the integer ones.
        if constexpr (std::is_same_v<T, float>) {
            return engine::Prefs::Float(key, standard);
        } else {
            return engine::Prefs::Int(key, standard);
        }
    }
    void Write(T value) const {
        if constexpr (std::is_same_v<T, float>) {
            engine::Prefs::SetFloat(key, value);
        } else {
            engine::Prefs::SetInt(key, value);
        }
    }
    // Stores the default instead of removing the key, so IsStored() holds afterwards and a later
    // change of the default does not reach this device.
    void Reset() const { Write(standard); }
};

/// What the device keeps about the controls. The fractions run from 0 to 1.
// clang-format off
namespace ControlPrefs {
inline constexpr StoredSetting<int>   TURRET_CONTROL_TYPE         {"TurretControlType", 0};
inline constexpr StoredSetting<float> TURRET_ROTATION_SENSITIVITY {"TurretRotationSensitivity", 0.5f};
inline constexpr StoredSetting<float> TURRET_SENSIBILITY          {"TurretSensibility", 0.5f};
inline constexpr StoredSetting<int>   TURRET_BUTTON_ACTIVE        {"TurretButtonActive", 1};
inline constexpr StoredSetting<float> MOVE_SENSITIVITY_X          {"MoveJXSensibility", 0.5f};
inline constexpr StoredSetting<float> MOVE_SENSITIVITY_Y          {"MoveJYSensibility", 0.5f};
inline constexpr StoredSetting<float> MOVE_DEAD_ZONE_X            {"MoveJDeadZoneX", 0.07f};
inline constexpr StoredSetting<float> MOVE_DEAD_ZONE_Y            {"MoveJDeadZoneY", 0.3f};
inline constexpr StoredSetting<int>   SWAP_CONTROLS               {"SwapControls", 0};
inline constexpr StoredSetting<float> CAM_TO_TANK_DISTANCE        {"CamToTankScrollValue", 0};
} // namespace ControlPrefs
// clang-format on

} // namespace game
