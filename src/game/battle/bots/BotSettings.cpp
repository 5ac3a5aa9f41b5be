/*
 * Loads the bots' shared settings and answers questions about them. AssetLoading has to succeed
 * before Loaded() can be used. Cool-down tables are built anew from the stored pairs at each
 * request.
 */
#include "game/battle/bots/BotSettings.h"

#include "engine/math/Numbers.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

float DelayRange::RandWithinRange() const {
    // Ends of 1 and 3 draw whole numbers from 10 to 29, which become 1.0 to 2.9.
    return static_cast<float>(MiscTools::random->Range(Truncate(min) * 10, Truncate(max) * 10)) * 0.1f;
}

Task<> BotSettings::AssetLoading() {
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("vehicles", "BotSettings"));
    co_yield Until(load);
    // A missing template and one without this component both end in the error, with the instance
    // left as it was.
    if (BotSettings* loaded = load.Result() ? load.Result()->Get<BotSettings>() : nullptr) {
        *instance = loaded;
    } else {
        Log::Error("BotSettings wasn't loaded!");
    }
}

std::optional<std::map<int, int>> BotSettings::GetBotSettings(BotBehaviours botType) const {
    const auto table = [](const std::vector<Vector2>& pairs) {
        std::map<int, int> cooldowns;
        // emplace keeps the first pair when an id is listed twice.
        for (const Vector2& pair : pairs) cooldowns.emplace(Nearest(pair.x), Nearest(pair.y));
        return cooldowns;
    };
    switch (botType) {
        case BotBehaviours::Target: return table(targetBotSettings);
        case BotBehaviours::Fighter: return table(fighterBotSetting);
        case BotBehaviours::Agressor: return table(agressorBotSetting);
        default: Log::Error("BotSettings.GetBotSettings  wrong type of bot"); return std::nullopt;
    }
}

} // namespace game
