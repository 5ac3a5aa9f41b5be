#pragma once
#include "game/core/events/Dispatcher.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ProgressBar;
class VehicleController;

/// The bars of the player's own armour, and of his gun's reload or heat.
class SelfTankProgressBars : public engine::Component {
public:
    engine::Ref<ProgressBar> armorProgressBar = engine::needed;
    engine::Ref<ProgressBar> weaponReloadProgressBar = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblArmor;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(SelfTankProgressBars, (engine::Component),
                         (armorProgressBar, weaponReloadProgressBar, lblArmor), (), ())

protected:
    virtual void ShowWeapons(VehicleController& vehicle);

private:
    void Refresh();
    void OnTankHealthChanged(EventId id, const EventInfo* info);
    void OnTankRespawned(EventId id, const EventInfo* info);
};

/// Shows the reloads of the guided missile and of the flares.
class SelfHelicopterProgressBars : public SelfTankProgressBars {
public:
    engine::Ref<ProgressBar> ircmReloadProgressBar = engine::needed;

    BOOST_DESCRIBE_CLASS(SelfHelicopterProgressBars, (SelfTankProgressBars), (ircmReloadProgressBar), (), ())

protected:
    void ShowWeapons(VehicleController& vehicle) override;
};

} // namespace game
