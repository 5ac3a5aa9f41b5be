#pragma once
#include <vector>
#include "game/shop/frame/ShopItemCell.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class SaleSticker;

/// A cell that is made from a template for each entry of a catalogue: what those of vehicles and body kits share.
class CatalogueCell : public ShopItemCell {
public:
    /// Names its object "btnVehicle_12" and places it.
    void Init(std::shared_ptr<EntityData> entry, engine::Ui2dScrollArea& strip) override;

    engine::Ref<ActivatedUpDownButton> lockScript = engine::needed; ///< activated unless the player's level is too low
    engine::Ref<engine::Ui2dSprite> sprImage;
    engine::Ref<engine::Ui2dSprite> sprLockedImage; ///< the same picture, over the locked look
    engine::Ref<engine::SceneObject> icoVipObject = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblLockedUntilLevel;
    std::vector<engine::Ref<engine::Ui2dTextMesh>> descriptionLabels;
    engine::Ref<SaleSticker> saleSticker;

    BOOST_DESCRIBE_CLASS(CatalogueCell, (ShopItemCell),
                         (lockScript, sprImage, sprLockedImage, icoVipObject, lblLockedUntilLevel, descriptionLabels,
                          saleSticker),
                         (), ())

protected:
    void DrawDescriptionAndLocks();
    /// What is owned wears no sticker.
    void DrawDiscount(bool isOwned);
};

} // namespace game
