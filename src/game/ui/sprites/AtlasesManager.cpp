/*
 * Loads and unloads atlas textures as scenes come and go, and finds atlases by id or by entity
 * type for other code. A scene's name is mapped to a location by its beginning, and the atlases
 * listed for that location are then reloaded or unloaded. Lookups are static and go through the
 * single instance, so they find nothing until one exists.
 */
#include "game/ui/sprites/AtlasesManager.h"

#include <set>

#include "engine/content/Scenes.h"
#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dCollection.h"

namespace game {

using namespace engine;

bool AtlasesManager::Atlas::IsIn(GameLocation location) const {
    return std::ranges::find(locations, location) != locations.end();
}

std::vector<std::string> AtlasesManager::Atlas::SpriteList() const { return spriteCollectionData->Names(); }

void AtlasesManager::OnCreated() {
    // A copy that fails to become the instance stops here, before it could subscribe to scene
    // events and handle the textures a second time.
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object());
    std::set<std::pair<GameLocation, AtlasId>> listed;
    for (const Atlas& atlas : atlasesList) {
        for (const GameLocation location : atlas.locations) {
            // The insertion fails only for a pair of location and id seen before. The repeated
            // entry is logged but stays in the list.
            if (listed.emplace(location, atlas.id).second) continue;
            Log::Error("AtlasesManager: the atlas {} is listed twice for {}", NameOf(atlas.id), NameOf(location));
        }
    }
    Scenes::Current().loaded.Add(On<&AtlasesManager::OnLoadScene>(this));
    Scenes::Current().unloaded.Add(On<&AtlasesManager::OnUnloadScene>(this));
}

void AtlasesManager::OnDestroyed() { ReleaseInstance(); }

const AtlasesManager::Atlas* AtlasesManager::GetAtlasById(AtlasId id) {
    if (!HasInstance()) return nullptr;
    const auto& list = Instance()->atlasesList;
    // Searches from the end, so of two entries with the same id the later one wins. The pointer
    // returned leads into the instance's own vector and holds only while that list is unchanged.
    const auto found = std::find_if(list.rbegin(), list.rend(), [&](const Atlas& atlas) { return atlas.id == id; });
    return found == list.rend() ? nullptr : &*found;
}

Asset<Ui2dCollection> AtlasesManager::GetAtlasDataById(AtlasId id) {
    const Atlas* atlas = GetAtlasById(id);
    // An unknown id or an absent manager gives an empty asset, which callers have to check for.
    return atlas ? atlas->spriteCollectionData : nullptr;
}

Asset<Ui2dCollection> AtlasesManager::GetAtlasDataByEntity(Brimvale::EntityTypes type) {
    return GetAtlasDataById(GetAtlasIdForEntity(type));
}

AtlasId AtlasesManager::GetAtlasIdForEntity(Brimvale::EntityTypes type) {
    switch (type) {
        case Brimvale::EntityTypes::money: return AtlasId::Bank;
        case Brimvale::EntityTypes::consumable: return AtlasId::Consumables;
        case Brimvale::EntityTypes::cam: return AtlasId::PatternIcons;
        case Brimvale::EntityTypes::decal: return AtlasId::DecalIcons;
        // Entity types without an atlas of their own fall back to the hangar's.
        default: return AtlasId::HangarGui;
    }
}

GameLocation AtlasesManager::GetSceneLocation(std::string_view sceneName) {
    constexpr std::pair<std::string_view, GameLocation> BEGINNINGS[] = {
        {"Hangar_", GameLocation::Hangar}, {"scnh_", GameLocation::Hangar},   {"scnb_", GameLocation::Battle},
        {"Battle_", GameLocation::Battle}, {"scnt_", GameLocation::Tutorial}, {"Tutorial_", GameLocation::Tutorial},
    };
    for (const auto& [beginning, location] : BEGINNINGS) {
        // The comparison respects letter case: "scnb_x" gives Battle, while "Scnb_x" matches no
        // entry and ends as Loading with an error line.
        if (sceneName.starts_with(beginning)) return location;
    }
    // These two names fit no beginning but are expected, so they become Loading without an error.
    if (sceneName != "LoadingScene" && sceneName != "Preview Scene") {
        Log::Error("Unknown structure of scene name {}", sceneName);
    }
    return GameLocation::Loading;
}

void AtlasesManager::LoadAtlasTexturesForLocation(GameLocation location) {
    for (const Atlas& atlas : atlasesList) {
        // Permanent atlases are passed over here and in the unloading below, so scene changes
        // never touch their textures.
        if (atlas.IsIn(location) && !atlas.IsPermanent()) atlas.spriteCollectionData->ReloadTextures();
    }
}

void AtlasesManager::UnloadAtlasTexturesForLocation(GameLocation location) {
    for (const Atlas& atlas : atlasesList) {
        if (atlas.IsIn(location) && !atlas.IsPermanent()) atlas.spriteCollectionData->UnloadTextures();
    }
}

void AtlasesManager::LoadAllLocationsAtlases() {
    for (const GameLocation location : ValuesOf<GameLocation>()) LoadAtlasTexturesForLocation(location);
}

void AtlasesManager::OnLoadScene(const std::string& name) { LoadAtlasTexturesForLocation(GetSceneLocation(name)); }
void AtlasesManager::OnUnloadScene(const std::string& name) { UnloadAtlasTexturesForLocation(GetSceneLocation(name)); }

} // namespace game
