#pragma once
#include "game/data/catalogue/BodykitData.h"
#include "game/shop/frame/CatalogueCell.h"

namespace game {

/// The gains of a kit that are at least one whole percent, in the catalogue's order.
std::vector<int> GainsInPercent(const BodykitData& kit);

/// A camouflage or decal in its shop's strip.
class BodykitShopItemCell : public CatalogueCell {
public:
    static constexpr const char* BUTTON_NAME_PREFIX = "btnBodykit";

    std::string ButtonNamePrefix() const override { return BUTTON_NAME_PREFIX; }
    const game::BodykitData* BodykitData() const { return GetData<game::BodykitData>(); }
    void UpdateElements() override;
    /// The name of its picture.
    virtual std::string GetStickerId() const { return BodykitData()->IdString(); }

    BOOST_DESCRIBE_CLASS(BodykitShopItemCell, (CatalogueCell), (), (), ())
};

class PatternShopItemCell : public BodykitShopItemCell {
public:
    std::string GetStickerId() const override;

    BOOST_DESCRIBE_CLASS(PatternShopItemCell, (BodykitShopItemCell), (), (), ())
};

class DecalShopItemCell : public BodykitShopItemCell {
public:
    void UpdateElements() override;

    engine::Ref<engine::Ui2dTextMesh> param1;         ///< of a decal with one gain
    engine::Ref<engine::Ui2dTextMesh> param2, param3; ///< of one with two

    BOOST_DESCRIBE_CLASS(DecalShopItemCell, (BodykitShopItemCell), (param1, param2, param3), (), ())
};

} // namespace game
