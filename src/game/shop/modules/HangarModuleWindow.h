/*
 * Declares the window that presents the selected module, along with the scene objects it fills in
 * and switches. References marked `needed` are used without a test, while the title and the
 * description may be absent and are tested before use. The public entry points are
 * `UpdateElements`, which redraws everything, and `OnClick`, which the buttons share.
 */
#pragma once
#include <vector>
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"
#include "game/data/ModuleType.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class LabelLocalizationAgent;
class PriceRenderer;
class ProgressBar;
class VehicleUpgrades;

/// Describes the module that is selected in the armory, with the buttons that buy and deliver it.
class HangarModuleWindow : public engine::Component, public Singleton<HangarModuleWindow, SecondCopy::Replaces> {
public:
    void UpdateElements();
    /// Tells its buttons apart by their names.
    void OnClick(engine::Ui2dItem& item);
    const engine::Ref<engine::SceneObject>& BtnBuy() const { return btnBuy; }
    LabelLocalizationAgent* LevelLabelAgent() const;

    engine::Ref<engine::Ui2dSprite> sprPicture = engine::needed;
    // May be left empty, in which case no title is written.
    engine::Ref<engine::Ui2dTextMesh> lblTitle;
    // May be left empty. It is switched off while the free delivery button is shown, so the two
    // don't appear together.
    engine::Ref<engine::Ui2dTextMesh> lblDescription;
    engine::Ref<engine::Ui2dTextMesh> lblLevel = engine::needed; ///< its agent takes the level as parameter
    engine::Ref<engine::Ui2dTextMesh> btnDeliveryTimeRemaining = engine::needed;
    engine::Ref<engine::SceneObject> btnBuy = engine::needed;
    engine::Ref<engine::SceneObject> btnDeliver = engine::needed;
    engine::Ref<engine::SceneObject> btnDeliverFree = engine::needed; ///< for a video
    engine::Ref<engine::SceneObject> btnInstalled = engine::needed;   ///< at the highest level
    engine::Ref<PriceRenderer> btnBuyPriceRenderer = engine::needed;
    engine::Ref<PriceRenderer> btnDeliverPriceRenderer = engine::needed;
    engine::Ref<ProgressBar> deliverProgressBar = engine::needed;
    // Switched off while `btnDeliverFree` is shown and on again at the next redraw without it, so
    // nothing else should rely on switching these objects itself.
    std::vector<engine::Ref<engine::SceneObject>> objectsToHideWhenBtnDeliveryForAdsViewingShown;

    void OnCreated() override;
    // `UpdateElements` does nothing while the object is inactive, so changes missed in that time
    // are drawn here.
    void OnEnabled() override { UpdateElements(); }
    void OnDestroyed() override;

    // Boost.Describe knows just the members listed here, so a new field must be added for code
    // that walks the description to see it.
    BOOST_DESCRIBE_CLASS(HangarModuleWindow, (engine::Component),
                         (sprPicture, lblTitle, lblDescription, lblLevel, btnDeliveryTimeRemaining, btnBuy, btnDeliver,
                          btnDeliverFree, btnInstalled, btnBuyPriceRenderer, btnDeliverPriceRenderer,
                          deliverProgressBar, objectsToHideWhenBtnDeliveryForAdsViewingShown, OnClick),
                         (), ())

private:
    void OnTimerTick();
    void ShowButtons(const VehicleUpgrades& upgrades, ModuleType type);
    void ShowDescription(const VehicleUpgrades& upgrades, ModuleType type);
};

} // namespace game
