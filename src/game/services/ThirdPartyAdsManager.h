#pragma once
#include <string_view>

#include "engine/value/Value.h"

namespace game {

/// Shows advertising of outside networks. For now it only takes the server's settings.
class ThirdPartyAdsManager {
public:
    static void SetupService(std::string_view serviceName, const engine::Value::Table& settings);
};

} // namespace game
