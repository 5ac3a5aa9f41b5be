#pragma once
#include <string>
#include <string_view>

namespace game {

/// What a product of the bank costs in real money, as the player reads it.
class PriceLocalizationAgent {
public:
    /// As the store writes it; without the store, from the server's catalogue. Empty for an unknown product.
    static std::string GetLocalizedString(const std::string& itemId);
    /// Also true when there is no font.
    static bool IsAllCharsInFont(std::string_view str);
};

} // namespace game
