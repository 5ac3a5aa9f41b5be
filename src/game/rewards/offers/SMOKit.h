/*
 * Lets a page show an offer's goods without knowing their kinds. A kit holds pairs of an item type
 * and a manager, and each manager subclass turns an item's data into label texts through
 * ChangeInfo. The pairs and the key name are described fields, while the goods themselves come at
 * run time through Init and appear with the next UpdateElements.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/rewards/ISpecialMarketOfferData.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Shows one item of a special market offer.
class SMOItemManagerBase : public engine::Component {
public:
    // Must cope with a Param that is in no catalogue, since SMOKit passes items on unchecked.
    virtual void ChangeInfo(const SpecialMarketOfferItemData& itemData) = 0;

    engine::Ref<engine::Ui2dTextMesh> lblType = engine::needed;
    // Required in the base, though the decal and vehicle managers write nothing to it.
    engine::Ref<engine::Ui2dTextMesh> lblValue = engine::needed;

    BOOST_DESCRIBE_CLASS(SMOItemManagerBase, (engine::Component), (lblType, lblValue), (), ())
};

/// Silver or gold.
class SMOItemBunkOfferManager : public SMOItemManagerBase {
public:
    void ChangeInfo(const SpecialMarketOfferItemData& itemData) override;
    BOOST_DESCRIBE_CLASS(SMOItemBunkOfferManager, (SMOItemManagerBase), (), (), ())
};

// Splits the value into two labels, one for each gain, and leaves the base's lblValue unused.
class SMOItemDecalManager : public SMOItemManagerBase {
public:
    void ChangeInfo(const SpecialMarketOfferItemData& itemData) override;

    engine::Ref<engine::Ui2dTextMesh> lblValueArmor = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblValueSpeed = engine::needed;

    BOOST_DESCRIBE_CLASS(SMOItemDecalManager, (SMOItemManagerBase), (lblValueArmor, lblValueSpeed), (), ())
};

class SMOItemPatternManager : public SMOItemManagerBase {
public:
    void ChangeInfo(const SpecialMarketOfferItemData& itemData) override;
    BOOST_DESCRIBE_CLASS(SMOItemPatternManager, (SMOItemManagerBase), (), (), ())
};

// Puts the vehicle's name into lblType, where the others that write there put the kind of item.
class SMOItemVehicleManager : public SMOItemManagerBase {
public:
    void ChangeInfo(const SpecialMarketOfferItemData& itemData) override;
    BOOST_DESCRIBE_CLASS(SMOItemVehicleManager, (SMOItemManagerBase), (), (), ())
};

class SMOItemVipManager : public SMOItemManagerBase {
public:
    void ChangeInfo(const SpecialMarketOfferItemData& itemData) override;
    BOOST_DESCRIBE_CLASS(SMOItemVipManager, (SMOItemManagerBase), (), (), ())
};

/// The goods of the offers of one key name, laid out for their page.
class SMOKit : public engine::Component {
public:
    // GetItemManager takes the first pair with a matching type, so a second pair of the same type
    // is never reached.
    struct SMODataItem {
        SpecialMarketOfferItemType type = SpecialMarketOfferItemType::None;
        engine::Ref<SMOItemManagerBase> itemManager = engine::needed;
        BOOST_DESCRIBE_CLASS(SMODataItem, (), (type, itemManager), (), ())
    };

    // Replaces the earlier goods and draws nothing; the labels change when UpdateElements is
    // called.
    void Init(std::vector<SpecialMarketOfferItemData> offered) { itemDatas = std::move(offered); }
    void UpdateElements();
    SMOItemManagerBase* GetItemManager(SpecialMarketOfferItemType type) const; ///< null: the kit does not show it

    // SMOManager compares this with the offer's key name to choose the kit, and takes the first
    // that is equal.
    std::string keyName;
    std::vector<SMODataItem> items;

    BOOST_DESCRIBE_CLASS(SMOKit, (engine::Component), (keyName, items), (), ())

private:
    std::vector<SpecialMarketOfferItemData> itemDatas;
};

} // namespace game
