#pragma once
#include <algorithm>
#include <array>
#include <string_view>

namespace gathmor {

inline constexpr std::string_view OFFER_RAN_OUT = "У текущего спецпредложения (";

/// The warnings and errors that the game writes in ordinary play, by their beginning, each with its reason.
inline constexpr auto ORDINARY_LINES = std::to_array<std::string_view>({
    "HangarController.Instance = , ",     // the device pauses the game outside the hangar, which leaves no reminders
    R"(UpdateSocialActivity{"response")", // VK tells whether its user has joined the game's group
    "Cant LogBalanceChange ",             // a player who does not sign in to the game services
    "IAPManager.BuyProductId ",           // each tap on a purchase, so that it stands in the logs of released games too
    // A new player is sent on to the training ground before the hangar has finished its start.
    "1.HangarController.Instance is null!!!",
    "Было произведено \"подруливание\"",                // each copy of a shell that is steered on to its victim
    "Shell can't reach the target!",                    // an aeroplane that is just being thrown off what it touched
    "Shell isn't fast enough!",                         // the same
    OFFER_RAN_OUT,                                      // during a battle
    "Can't ShowMy",                                     // achievements or rating, on a device without game services
    "Achievments.AuthenticateIfNeeded(). Auth FAILED",  // the same
    "showingServices.Count = 0 ",                       // a place without advertising
    "instatiationData.VehicleData.consumables is Null", // a bot that carries none
    "ConsumablesInventoryPanel. Cant add content ",     // what lies in its slot already, each time the hangar opens
    "SuperWeaponsInventoryPanel. Cant add content ",
    "Key \"BattlesCount\" not found in OverallBattleStats.", // who has fought no battle to its end opens his statistics
    "JSON result 'status' equals to 0, error: 1001 ",        // a name that nobody may have; a message tells the player
});

/// `before` is the line of this kind that the same game wrote last.
inline bool IsOrdinary(std::string_view text, std::string_view before) {
    // By itself it means that the server has made an offer for which the game has no kit.
    if (text.starts_with("Нет подходящего набора для спецпредложения ")) return before.starts_with(OFFER_RAN_OUT);
    return std::ranges::any_of(ORDINARY_LINES, [&](std::string_view known) { return text.starts_with(known); });
}

} // namespace gathmor
