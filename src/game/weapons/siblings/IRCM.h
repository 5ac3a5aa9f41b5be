#pragma once
#include "game/weapons/shells/Shell.h"

namespace game {

/// A flare: it drops from a helicopter to the ground and hits nothing.
class IRCM : public Shell {
public:
    static constexpr float GROUND_CHECK_RAY_LENGTH = 0.5f;

    float accelerationRatio = 0.25f; ///< share of the missing speed that it gains in one physics step

    void Activate(VehicleController& owner, int damage, std::uint32_t hitMask, int victimId,
                  GunShellInfo::ShellType shellType) override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(IRCM, (Shell), (accelerationRatio), (), ())

private:
    float currentSpeed = 0; ///< kept from one flight to the next
};

} // namespace game
