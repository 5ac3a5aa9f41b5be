#pragma once
#include "game/data/catalogue/GunShellInfo.h"

namespace game {

class VehicleController;

/// Fire control of one gun: whether it has reloaded and how hot it is. It belongs to its vehicle.
class Weapon {
public:
    static constexpr float FIRE_RATE_SECONDS = 60; ///< rates of fire are shots a minute

    Weapon(VehicleController& vehicleController, GunShellInfo::ShellType shellType)
        : vehicleController(&vehicleController), shellType(shellType) {}

    bool IsReady() const { return IsReloaded && !IsOverheat(); }
    /// One more shot would take the heat past 1; announced at each question. Only the player's own guns overheat.
    bool IsOverheat() const;
    float ReloadingTimeSeconds() const; ///< infinite at a rate of 0
    float ReloadRemainingSeconds() const;

    void UpdateReloadingProgress(); ///< by one frame
    void RegisterShot();
    /// Cools it at once; it counts as reloaded from the next update on.
    void InstantReload();

    bool IsReloaded = true;
    float ReloadingProgress = 0; ///< 0 right after a shot, complete at 1 or a little above
    float HeatingProgress = 0;   ///< 0 cold, 1 the limit

private:
    VehicleController* vehicleController;
    GunShellInfo::ShellType shellType;
};

} // namespace game
