#pragma once
#include "game/core/scene/Singleton.h"
#include "game/shop/frame/Shop.h"

namespace game {

/// A `Shop` with an instance of its own, whose cells are all of one class. `TKind` is `Shop` or derives from it.
template <class TShop, class TItemCellScript, class TKind = Shop>
class ShopBase : public TKind, public Singleton<TShop, SecondCopy::Replaces> {
public:
    using TKind::TKind;

    static bool ContainsItem(int itemId) { return CellOf(itemId) != nullptr; }
    /// Null without the shop or such a cell.
    static TItemCellScript* CellOf(int itemId) {
        const Shop* shop = ShopBase::Instance();
        return shop ? dynamic_cast<TItemCellScript*>(shop->FindCell(itemId)) : nullptr;
    }
    TItemCellScript* SelectedShopItemScript() const { return dynamic_cast<TItemCellScript*>(this->SelectedCell()); }

    void OnCreated() override {
        this->ClaimInstance();
        TKind::OnCreated();
    }
    void OnDestroyed() override { this->ReleaseInstance(); }
};

} // namespace game
