#pragma once
#include <algorithm>
#include <array>
#include <string_view>

namespace playtest {

/// The error lines that the game writes in ordinary play, by their beginning, each with its reason.
inline constexpr auto ORDINARY_ERRORS = std::to_array<std::string_view>({
    "HangarController.Instance = , ", // the device pauses the game outside the hangar, which leaves no reminders
    "UpdateSocialActivity",           // VK's answer to the question whether its user has joined the game's group
    "Cant LogBalanceChange ",         // a player who does not sign in to the game services
    "IAPManager.BuyProductId ",       // each tap on a purchase, so that it stands in the logs of released games too
    // A new player is sent on to the training ground before the hangar has finished its start.
    "1.HangarController.Instance is null!!!",
    "Было произведено \"подруливание\"", // each copy of a shell that is steered on to its victim
    // Both for a special offer that ran out during a battle.
    "У текущего спецпредложения (",
    "Нет подходящего набора для спецпредложения ",
    "Can't ShowMy", // achievements or rating, on a device without game services
    // A joiner hears of another player's respawn before his copy is set up; the stream places it then.
    "Respawn too early, controller initializing! return! (Vehicle_",
});

inline bool IsOrdinaryError(std::string_view text) {
    return std::ranges::any_of(ORDINARY_ERRORS, [&](std::string_view known) { return text.starts_with(known); });
}

} // namespace playtest
