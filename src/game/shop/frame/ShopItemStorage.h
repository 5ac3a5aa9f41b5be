#pragma once
#include <algorithm>
#include <memory>
#include <optional>
#include <vector>
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// For shops that keep their entries, each an `IShopItemData`, in a component.
template <class TShopItem>
class ShopItemStorage : public engine::Component, public Singleton<ShopItemStorage<TShopItem>, SecondCopy::Replaces> {
public:
    using List = std::vector<std::shared_ptr<TShopItem>>;

    /// Fetched at the first use.
    const List& Items() {
        if (!items) items = GetItems();
        return *items;
    }
    std::shared_ptr<TShopItem> GetItemById(int id) {
        const List& all = Items();
        const auto found = std::ranges::find(all, id, [](const auto& item) { return item->Id(); });
        return found == all.end() ? nullptr : *found;
    }

    void OnCreated() override { this->ClaimInstance(); }
    void OnDestroyed() override { this->ReleaseInstance(); }

protected:
    virtual List GetItems() = 0;

private:
    std::optional<List> items;
};

} // namespace game
