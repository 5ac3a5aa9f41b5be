#pragma once

namespace game {

/// Who used which consumable and when: the mark over his vehicle.
struct UsedConsumableData {
    static constexpr double SHOWING_TIME = 2; ///< seconds

    int networkPlayerId = 0;
    int consumableId = 0;
    double showingTime = 0; ///< real time

    bool IsLive() const;
};

} // namespace game
