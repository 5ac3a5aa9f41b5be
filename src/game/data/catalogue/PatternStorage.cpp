/*
 * Loads the camouflage looks from their bundle and fills the shared tables of GameData with them.
 * Load names each look after its file, and File enters it under its parsed id if the catalogue
 * knows its server id. Texture parameters and the sorted list are then built from the filed looks,
 * so both steps must come after the loop. Mock loading differs only in adding catalogue entries
 * where they are missing.
 */
#include "game/data/catalogue/PatternStorage.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/PatternEntity.h"
#include "game/data/catalogue/PatternTextureParams.h"
#include "game/data/options/GameData.h"

using namespace engine;

namespace game {

Task<> PatternStorage::LoadPatternEntitiesFromBundles() { return Load(false); }
Task<> PatternStorage::LoadPatternEntitiesMocks() { return Load(true); }

Task<> PatternStorage::Load(bool areMocksMade) {
    Log::Info("[PatternStorage] Load patterns from bundle");
    const auto load = StartTask(AssetBundleManager::LoadAllGameAssetsAsync<PatternEntity>("patterns"));
    co_yield Until(load);
    // Cleared only after the wait, so the former looks stay available while the bundle loads.
    GameData::patternEntities->clear();
    GameData::patternEntities->reserve(load.Result().size());
    for (const Asset<PatternEntity>& entity : load.Result()) {
        // The file's name carries the number.
        const std::string file = App::Current().Use<Content>().FileOf(entity.Get());
        // Must be set before File, which parses the ids out of the name.
        entity->name = file.substr(file.rfind('/') + 1);
        File(entity.Share(), areMocksMade);
    }
    MakeTextureParams();
    SortByPosition();
    Log::Info("[PatternStorage] Loaded {} patterns", GameData::patternEntities->size());
}

void PatternStorage::File(const std::shared_ptr<PatternEntity>& entity, bool areMocksMade) {
    const std::optional<int> id = entity->ParsedId();
    if (!id) {
        Log::Error("cant parse id of pattern from bundles: {}", entity->name);
        return;
    }
    // Has a value whenever ParsedId has one. SortByPosition relies on this too, as looks without
    // an id are never filed.
    const int serverId = *entity->ServerId();
    if (!GameData::patternInfos->contains(serverId)) {
        if (!areMocksMade) {
            Log::Error("GameData.patternInfos doesnt contain pattern with id <{}>. Skip it!", *id);
            return;
        }
        // Unique looks 12007 and 12009 share the server id 12000: the first adds the mock, and the
        // second finds it.
        AddMock(serverId);
    }
    // try_emplace leaves an existing entry alone, so of two looks with the same id the first one
    // stays.
    if (!GameData::patternEntities->try_emplace(*id, entity).second) {
        Log::Error("There are two patterns with id <{}>. Skip {}", *id, entity->name);
    }
}

void PatternStorage::AddMock(int serverId) {
    const Value::List prices(8, Value::Table{{"currency", "Gold"}, {"value", 100}});
    // The position grows with the id, so mocks are sorted by id among themselves.
    const Value record = Value::Table{{"id", serverId}, {"position", serverId * 10}, {"description", ""},
                                      {"lifetime", 6},  {"availabilityLevel", 1},    {"hidden", 0},
                                      {"vip", 0},       {"pricesToGroups", prices}};
    GameData::patternInfos->insert_or_assign(serverId, std::make_shared<PatternData>(JsonPrefs(record)));
}

void PatternStorage::MakeTextureParams() {
    GameData::patternTextureParams->clear();
    for (const auto& [id, entity] : *GameData::patternEntities) {
        // The constructor looks its entity up in patternEntities by this id, so the entity has to
        // be filed already.
        GameData::patternTextureParams->insert_or_assign(id, std::make_shared<PatternTextureParams>(id));
    }
}

void PatternStorage::SortByPosition() {
    auto& sorted = *GameData::patternsSortedByPosition;
    sorted.clear();
    for (const auto& [id, entity] : *GameData::patternEntities) {
        const auto info = GameData::patternInfos->find(*entity->ServerId());
        // The catalogue may have changed since the looks were filed; those that it no longer holds
        // are left out of the list.
        if (info == GameData::patternInfos->end()) continue;
        // Looks of one unique camouflage for several vehicles lead to the same catalogue entry,
        // which is listed once.
        if (std::ranges::find(sorted, info->second) == sorted.end()) sorted.push_back(info->second);
    }
    // Stable, so entries with equal positions keep the order in which they were collected.
    std::stable_sort(sorted.begin(), sorted.end(),
                     [](const auto& a, const auto& b) { return a->Position() < b->Position(); });
}

} // namespace game
