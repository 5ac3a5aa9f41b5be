#pragma once
#include "engine/core/Handler.h"
#include "engine/value/Enum.h"
#include "game/core/events/EventInfo.h"

namespace game {

ENUM(ActionBoxType, int, None = 0, Buy = 1, Install = 2, Installed = 3, Inaccessible = 4, Rent = 5, Renting = 6,
     Rented = 7, Sale = 8, RentSale = 9, FreeTank = 10, ComingSoon = 11, BuyForReal = 12)

/// What `EventId::ActionBoxButtonClicked` tells.
struct ActionBoxClick {
    ActionBoxType type = ActionBoxType::None;
    engine::Callback<> lock{}; ///< switches the clicked button off; may be none
    engine::Callback<> unlock{};

    EventInfo_U ToEvent() const;
    static ActionBoxClick From(const EventInfo_U& info);
};

} // namespace game
