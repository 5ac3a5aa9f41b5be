// Which of the names a bot gets. They stand in content/server/battle.json.
#include "game/battle/bots/BotNames.h"

#include "engine/text/Case.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/core/collections/ListExtensionMethods.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// Each check relies on the one before it, so the list is read only once the path is known to hold
// one. A single malformed entry ends the constructor: the names read before it stay, in the order
// of the data and unshuffled. After any of the other errors the list is empty and GetName returns
// none.
BotNames::BotNames(const JsonPrefs& json) {
    if (!json.Contains("bots")) {
        Log::Error("There is no 'bots' section in parsed data");
    } else if (!json.Contains("bots/names")) {
        Log::Error("There is no 'names' section in parsed data");
    } else if (!json.Value("bots/names").IsList()) {
        Log::Error("Invalid bot names format!");
    } else {
        for (const Value& entry : json.ValueObjectList("bots/names")) {
            if (!entry["name"].IsText() || !entry["countryCode"].IsText()) {
                Log::Error("Error while parsing separate bot name");
                return;
            }
            names.push_back({entry["name"].AsText(), Lower(entry["countryCode"].AsText())});
        }
        ListExtensionMethods::Shuffle(names);
    }
}

BotNames BotNames::GetDummyNames() {
    constexpr int TUTORIAL_BOT_COUNT = 4;
    int count = ProfileInfo::IsBattleTutorial() ? TUTORIAL_BOT_COUNT : *GameData::maxPlayers;
    // Clip mode has the last word, even over the tutorial's count.
    if (ClipMakerData::TempData->ActiveClipMode) count = ClipMakerData::MaxCountBots();
    const std::string base = Localizer::GetText("tutorialBotName");
    BotNames dummies;
    for (int number = 1; number <= count; ++number) dummies.names.push_back({fmt::format("{} {}", base, number), "xx"});
    return dummies;
}

bool BotNames::CheckBotNameForUnique(const std::string& botName) {
    // Entries without a vehicle are passed over, so they block no name. The comparison is exact,
    // including case.
    return std::ranges::none_of(*BattleController::allVehicles, [&](const auto& entry) {
        return entry.second && entry.second->data->playerName == botName;
    });
}

std::optional<BotName> BotNames::GetName(bool uniqueForBattle) {
    for (std::size_t turn = 0; turn < names.size(); ++turn) {
        // The front name goes to the back before it is tested, so a refused name also waits a full
        // round. From A, B, C with A worn, the first turn gives B, C, A and refuses A; the second
        // gives C, A, B and returns B. An empty list never enters the loop, which keeps begin() +
        // 1 valid.
        std::rotate(names.begin(), names.begin() + 1, names.end());
        if (!uniqueForBattle || CheckBotNameForUnique(names.back().Name)) return names.back();
    }
    return std::nullopt;
}

} // namespace game
