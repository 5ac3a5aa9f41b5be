#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/core/PerApp.h"
#include "engine/text/Decimal.h"

namespace game {

/// A product as the device's store sells it here.
struct StoreProduct {
    std::string localizedPriceString; ///< "4,99 €"
    engine::Decimal localizedPrice;
    std::string isoCurrencyCode;
};

/// Buys in the device's store. For now what the store says about its products.
class IAPManager {
public:
    static bool IsInitialized() { return (*storeProducts).has_value(); }
    /// Null when the store can't be reached or does not have it.
    static const StoreProduct* FindProduct(const std::string& id) {
        if (!IsInitialized()) return nullptr;
        const auto found = storeProducts->find(id);
        return found == storeProducts->end() ? nullptr : &found->second;
    }

    /// By id; none until the store has answered.
    static inline engine::PerApp<std::optional<std::map<std::string, StoreProduct>>> storeProducts;
};

} // namespace game
