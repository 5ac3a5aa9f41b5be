#pragma once
#include <string>
#include <string_view>

namespace game {

/// The name that chooses the looks of a special offer.
struct OfferKeyName {
    /// "Unknown" for any other product.
    static std::string ConvertProductIDToKeyName(std::string_view productId);
};

} // namespace game
