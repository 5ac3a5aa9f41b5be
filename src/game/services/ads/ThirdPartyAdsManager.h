#pragma once
#include <string_view>

#include "engine/core/Handler.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace game {

/// The moments at which an advertisement may come.
FLAG_ENUM(AdsShowingMode, int, Nowhere = 0, BeforeBattle = 1, AfterBattle = 2, OnQuit = 4, Everywhere = 7)

/// Shows advertising of outside networks. There is no network yet, so every place stays empty.
class ThirdPartyAdsManager {
public:
    static void SetupService(std::string_view serviceName, const engine::Value::Table& settings);
    /// `closingCallback` comes when the advertisement was closed, at once when none is shown for this place.
    static void Show(AdsShowingMode targetPlace, const engine::Callback<>& closingCallback);
};

} // namespace game
