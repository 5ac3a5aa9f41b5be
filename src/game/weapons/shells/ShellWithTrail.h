#pragma once
#include "game/weapons/shells/Shell.h"

namespace engine {
class Trail;
} // namespace engine

namespace game {

/// A shell with trails below it, which must not draw a streak from where it last ended.
class ShellWithTrail : public Shell {
public:
    void Activate(VehicleController& owner, int damage, std::uint32_t hitMask, int victimId,
                  GunShellInfo::ShellType shellType) override;
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ShellWithTrail, (Shell), (), (), ())

private:
    std::vector<engine::Ref<engine::Trail>> trails;
};

} // namespace game
