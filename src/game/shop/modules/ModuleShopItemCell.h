#pragma once
#include "engine/math/Colors.h"
#include "game/data/catalogue/ModuleData.h"
#include "game/shop/frame/ShopItemCell.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// One module of the installed vehicle in the armory. It stands in the scene.
class ModuleShopItemCell : public ShopItemCell {
public:
    static constexpr const char* BUTTON_NAME_PREFIX = "btnModule";

    std::string ButtonNamePrefix() const override { return BUTTON_NAME_PREFIX; }
    std::shared_ptr<EntityData> Data() const override;
    void SetData(std::shared_ptr<EntityData> /*entry*/) override {}
    const game::ModuleData* ModuleData() const { return GetData<game::ModuleData>(); }
    int Level() const;
    bool IsAwaitingThisModule() const;

    void UpdateElements() override;
    void UpdateArrowSprite();
    void UpdateIndicatorForUpgrade();

    ModuleType moduleType = ModuleType::Cannon;
    engine::Ref<engine::Ui2dSprite> sprUpgradeArrow = engine::needed;
    engine::Ref<engine::SceneObject> upgradeIndicator = engine::needed; ///< the player can pay the next level
    engine::Ref<engine::Ui2dTextMesh> lblLevel = engine::needed;
    bool oneSprite = false; ///< the arrow is shown only while the module is awaited
    bool changeUpgradeSpriteColorInsteadOfChangingSprite = false;
    engine::Color moduleIndicatorColor = engine::Colors::WHITE;
    engine::Color awaitedModuleIndicatorColor = engine::Colors::WHITE;

    void OnCreated() override;
    void OnAppPaused(bool paused) override;

    BOOST_DESCRIBE_CLASS(ModuleShopItemCell, (ShopItemCell),
                         (moduleType, sprUpgradeArrow, upgradeIndicator, lblLevel, oneSprite,
                          changeUpgradeSpriteColorInsteadOfChangingSprite, moduleIndicatorColor,
                          awaitedModuleIndicatorColor),
                         (), ())

private:
    bool IsBelowMaximum() const;
};

} // namespace game
