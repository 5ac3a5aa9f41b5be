/*
 * Declares a button whose usable state is the product of two flags, one driven by the component's
 * life and one by its users. Subclasses override the protected hooks; an override of Init,
 * Enabled, Disabled, Destroyed or OnStateChanged has to call the base one to keep subscriptions,
 * flags and events working.
 */
#pragma once
#include <string_view>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/math/Colors.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
} // namespace engine

namespace game::Brimvale::ScreenControls {

/// A button on the screen whose colour shows whether it can be used: while it is both shown and active.
class BaseScreenControl : public engine::Component {
public:
    engine::Ref<engine::Ui2dItem> uiItem;
    engine::Ref<engine::Ui2dSprite> controlSprite;
    engine::Color colorNormalState = engine::Colors::WHITE;
    engine::Color colorDisabledState = engine::Colors::WHITE;
    bool isDebugEnabled = true; ///< logs every step

    engine::Event<BaseScreenControl&, bool> StateChangedAction; ///< with whether it can be used

    bool IsPressed() const;
    bool IsControlEnabled() const { return isControlEnabled; }
    void SetIsEnabled(bool value);
    bool IsActive() const { return isActive && isControlEnabled; }
    void SetIsActive(bool value);
    void Activate();
    void Deactivate();

    void OnEnabled() override;
    void OnDisabled() override { Disabled(); }
    void OnDestroyed() override { Destroyed(); }

    BOOST_DESCRIBE_CLASS(BaseScreenControl, (engine::Component),
                         (uiItem, controlSprite, colorNormalState, colorDisabledState, isDebugEnabled), (), ())

protected:
    virtual void Init();
    virtual void Destroyed();
    virtual void Enabled();
    virtual void Disabled();
    virtual void OnStateChanged();
    virtual void OnDown() { Log("OnDown"); }
    virtual void OnUp() { Log("OnUp"); }
    virtual void OnClick() { Log("OnClick"); }
    virtual void OnRelease() { Log("OnRelease"); }
    virtual void Log(std::string_view message) const;

private:
    // Set once the touch events are subscribed, so that enabling the object again does not
    // subscribe twice.
    bool isInitialized = false;
    bool isControlEnabled = false;
    // Starts true, so the first enable alone makes the button usable; a Deactivate before that is
    // kept.
    bool isActive = true;
};

} // namespace game::Brimvale::ScreenControls
