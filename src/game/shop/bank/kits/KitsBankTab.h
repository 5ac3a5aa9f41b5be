#pragma once
#include "game/shop/bank/BankTab.h"

namespace game {

class IItem;

/// The bank's list of the kits that are on offer to this player now.
class KitsBankTab : public BankTab {
public:
    void CreateOrUpdateItems() override;
    void SomeItemDestructed(IItem& item);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(KitsBankTab, (BankTab), (), (), ())
};

} // namespace game
