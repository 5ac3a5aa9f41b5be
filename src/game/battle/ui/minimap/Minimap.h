#pragma once
#include "engine/content/Template.h"
#include "engine/math/Vectors.h"
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class EventInfo;
class MinimapTankIcon;
enum class EventId : int;

/// The battle's map from above, with an icon for each vehicle. The scene marks what the picture shows by the object
/// "MapCornerBL" and its child "MapCornerTR".
class Minimap : public engine::Component, public Singleton<Minimap, SecondCopy::Replaces> {
public:
    engine::Ref<engine::SceneObject> itemsParent = engine::needed; ///< at the picture's upper right corner
    engine::Template<MinimapTankIcon> itemTemplate = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sprMap = engine::needed; ///< beside a `Ui2dTextureSprite`
    engine::Ref<engine::Ui2dTextMesh> ourTeamCount;
    engine::Ref<engine::Ui2dTextMesh> enemyTeamCount;
    engine::Ref<engine::SceneObject> battleCountGO; ///< holds both scores; hidden in a deathmatch
    engine::Ref<engine::SceneObject> wrapper = engine::needed;

    void ShowIcon(int playerId);
    void HideIcon(int playerId, bool removeItem);
    MinimapTankIcon* GetItem(int networkPlayerId) const;
    void TeamScoreChanged();

    /// False until the corners are known.
    bool IsMeasured() const { return realMapCornerBL && realMapCornerTR; }
    /// Below `itemsParent`. What lies beyond the upper right corner is mirrored.
    engine::Vector2 PlaceOf(const engine::Vector3& position) const;
    /// Degrees from the map's x axis towards its z axis.
    float HeadingOf(const engine::SceneObject& object) const;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(Minimap, (engine::Component),
                         (itemsParent, itemTemplate, sprMap, ourTeamCount, enemyTeamCount, battleCountGO, wrapper), (),
                         ())

private:
    engine::Task<> LoadPicture();
    void OnVehicleAppeared(EventId, const EventInfo* info);
    void OnMainVehicleAppeared();
    void OnVehicleKilled(EventId, const EventInfo* info);
    void OnVehicleLeftGame(EventId, const EventInfo* info);
    void OnStatTableChangeVisibility(EventId, const EventInfo* info);
    void OnBattleChatCommand(EventId, const EventInfo* info);

    engine::OrderedMap<int, engine::Ref<MinimapTankIcon>> items;
    engine::Ref<engine::SceneObject> realMapCornerBL;
    engine::Ref<engine::SceneObject> realMapCornerTR;
    float scaleKoefX = 1; ///< interface units for a metre along x
    float scaleKoefY = 1; ///< along z
};

} // namespace game
