#pragma once
#include "engine/core/Component.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/GunShellInfo.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
} // namespace engine

namespace game {

/// The fire button of one shell type. It fires nothing: it presses the touch controller's button of that number, and
/// the vehicle reads its fire action.
class FireButtonBase : public engine::Component {
public:
    engine::Ref<engine::Ui2dItem> fireButton = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprFireButton = engine::needed;
    GunShellInfo::ShellType shellType = GunShellInfo::ShellType::Usual;

    bool IsReloading = false;

    /// The vehicle has fired; the weapon's `WeaponReloaded` takes the mark away.
    virtual void SimulateReloading() { IsReloading = true; }
    void SimulateClick() { FireButtonDown(); }
    bool IsPressed() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(FireButtonBase, (engine::Component), (fireButton, sprFireButton, shellType), (), ())

protected:
    virtual bool IsFiring() const;
    virtual void FireButtonDown() {}
    virtual void FireButtonUp() {}       ///< the finger lifted or left the button
    virtual void FireButtonOnRelese() {} ///< it lifted, wherever
    virtual void OnReloaded(EventId id, const EventInfo* info);

private:
    void OnInputSourceUpdate();
    void OnMainTankAppeared();
};

} // namespace game
