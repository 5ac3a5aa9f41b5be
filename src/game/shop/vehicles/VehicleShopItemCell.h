#pragma once
#include "engine/math/Colors.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/shop/frame/CatalogueCell.h"

namespace game {

/// A vehicle in the vehicle shop's strip.
class VehicleShopItemCell : public CatalogueCell {
public:
    static constexpr const char* BUTTON_NAME_PREFIX = "btnVehicle";

    std::string ButtonNamePrefix() const override { return BUTTON_NAME_PREFIX; }
    const VehicleInfo* Info() const { return GetData<VehicleInfo>(); }
    void UpdateElements() override;
    void UpdateDoubleExpMark();

    engine::Ref<engine::SceneObject> sprDoubleExp = engine::needed;
    engine::Ref<engine::SceneObject> specialBuy = engine::needed; ///< marks a vehicle that is sold for real money
    engine::Ref<ActivatedUpDownButton> comingSoonActivationScript;
    std::vector<engine::Ref<engine::SceneObject>> objectsForTankGroups; ///< from group 1; that of its own is shown
    std::vector<engine::Ref<engine::Ui2dSprite>> vehicleTypeSprites;
    bool useColoringForVehicleTypeIcons = false;
    std::vector<engine::Color> colorsForGroups; ///< from group 1

    BOOST_DESCRIBE_CLASS(VehicleShopItemCell, (CatalogueCell),
                         (sprDoubleExp, specialBuy, comingSoonActivationScript, objectsForTankGroups,
                          vehicleTypeSprites, useColoringForVehicleTypeIcons, colorsForGroups),
                         (), ())

private:
    void DrawTypeAndGroup(const VehicleInfo& info);
};

} // namespace game
