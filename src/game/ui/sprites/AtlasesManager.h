#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"
#include "game/data/catalogue/Entity.h"

namespace engine {
class Ui2dCollection;
} // namespace engine

namespace game {

/// The part of the game to which a scene belongs.
ENUM(GameLocation, int, Hangar = 0, Battle = 1, Loading = 2, Common = 3, Tutorial = 4)

ENUM(AtlasId, int, Bank = 1, ClansImages = 2, DecalIcons = 3, HangarGui = 4, PatternIcons = 5, SplashScreens = 6,
     BrimvaleAdsOffers = 7, SpecialMarketOffers = 8, BattleGui = 100, Consumables = 200, CountryFlags = 201,
     Universal = 202, Common = 300)

/// Gives the sprite atlases to code that builds interface items, and keeps only those loaded that the present part of
/// the game uses. Made once by the loading scene.
class AtlasesManager : public engine::Component, public Singleton<AtlasesManager, SecondCopy::LosesObject> {
public:
    struct Atlas {
        AtlasId id = AtlasId::Common;
        std::vector<GameLocation> locations;
        engine::Asset<engine::Ui2dCollection> spriteCollectionData = engine::needed;

        bool IsIn(GameLocation location) const;
        /// Used in the hangar and in battle: always loaded.
        bool IsPermanent() const { return IsIn(GameLocation::Hangar) && IsIn(GameLocation::Battle); }
        std::vector<std::string> SpriteList() const;

        BOOST_DESCRIBE_CLASS(Atlas, (), (id, locations, spriteCollectionData), (), ())
    };

    std::vector<Atlas> atlasesList;

    // None for an unknown one, or before there is a manager.
    static engine::Asset<engine::Ui2dCollection> GetAtlasDataById(AtlasId id);
    static const Atlas* GetAtlasById(AtlasId id);
    static engine::Asset<engine::Ui2dCollection> GetAtlasDataByEntity(Brimvale::EntityTypes type);
    static AtlasId GetAtlasIdForEntity(Brimvale::EntityTypes type);
    static GameLocation GetSceneLocation(std::string_view sceneName);

    void LoadAtlasTexturesForLocation(GameLocation location);
    void UnloadAtlasTexturesForLocation(GameLocation location);
    void LoadAllLocationsAtlases();

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(AtlasesManager, (engine::Component), (atlasesList), (), ())

private:
    void OnLoadScene(const std::string& name);
    void OnUnloadScene(const std::string& name);
};

} // namespace game
