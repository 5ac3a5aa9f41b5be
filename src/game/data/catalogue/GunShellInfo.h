#pragma once
#include <string>

#include "engine/value/Enum.h"

namespace game {

/// A kind of shell that vehicles fire.
struct GunShellInfo {
    ENUM_IN_CLASS(ShellType, int, None = -1, Usual = 0, Missile_Med = 1, Missile_SACLOS = 2, IRCM = 3, Landmine = 4,
                  Missile_ATGW = 5, Grenade_AGS = 6, MachineGun = 7, Drone = 8, SplashUsual = 9)

    ShellType type = ShellType::None;
    std::string itemName;          ///< of launched items; else empty
    std::string shellTemplateName; ///< in battle
    float shellRadius = 0;         ///< metres
    float speed = 0;               ///< metres a second
    bool continuousFire = false;   ///< while the trigger is held
    bool isPrimary = false;

    /// Kinds without an entry of their own are usual shells.
    static const GunShellInfo& GetShellInfoForType(ShellType type);
    static const GunShellInfo& UsualShell() { return GetShellInfoForType(ShellType::Usual); }
    std::string ToString() const;
};

} // namespace game
