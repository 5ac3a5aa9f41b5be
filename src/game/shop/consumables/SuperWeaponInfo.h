/*
 * Declares a window that is filled for one weapon at a time and reused for the next. Its component
 * stays apart from the wrapper object that is switched on and off. The bars come in two groups, of
 * which the weapon's type selects one.
 */
#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ConsumableInfo;
class InfoBarSuperWeapon;
class PriceRenderer;

/// The window with the figures of one super weapon, from which it can be bought too.
class SuperWeaponInfo : public engine::Component {
public:
    // Replaces the texts, pictures, price and bars of the weapon shown before; it does not open
    // the window.
    void InitInfo(int shownId);
    void Open();
    void Closed();
    // Asks the wrapper itself, so no separate flag has to be kept in step with it.
    bool Activated() const;

    void OnClickBuy();
    void OnClickCancel() { Closed(); }

    // Open and Closed switch this object, and with it what the player sees.
    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblHeader = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblName = engine::needed;
    // Each of these gets the same preview picture.
    std::vector<engine::Ref<engine::Ui2dSprite>> sprites;
    engine::Ref<engine::Ui2dTextMesh> lblBuy = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblCancel = engine::needed;
    engine::Ref<PriceRenderer> setPriceScript = engine::needed;
    engine::Ref<engine::SceneObject> barForDron = engine::needed; ///< holds the next four
    engine::Ref<InfoBarSuperWeapon> activationTimeBar = engine::needed;
    engine::Ref<InfoBarSuperWeapon> attackDronBar = engine::needed;
    // Takes shots a minute, converted from the shots a second in the catalogue.
    engine::Ref<InfoBarSuperWeapon> rofDronBar = engine::needed;
    engine::Ref<InfoBarSuperWeapon> radiusBar = engine::needed;
    engine::Ref<engine::SceneObject> barForAll = engine::needed; ///< holds the next two, for all other weapons
    engine::Ref<InfoBarSuperWeapon> attackBar = engine::needed;
    engine::Ref<InfoBarSuperWeapon> rofBar = engine::needed;

    BOOST_DESCRIBE_CLASS(SuperWeaponInfo, (engine::Component),
                         (wrapper, lblHeader, lblName, sprites, lblBuy, lblCancel, setPriceScript, barForDron,
                          activationTimeBar, attackDronBar, rofDronBar, radiusBar, barForAll, attackBar, rofBar,
                          OnClickBuy, OnClickCancel),
                         (), ())

private:
    void SwitcherActivateBar(const ConsumableInfo& info);

    // Set by InitInfo and read again when the player buys; -1 until a weapon has been shown.
    int consumableId = -1;
};

} // namespace game
