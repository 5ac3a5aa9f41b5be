#pragma once
#include "engine/content/Template.h"
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class EventInfo;
class RadarPoint;
enum class EventId : int;

/// A round screen with the player's vehicle in its middle, ahead being up, and a point for each other vehicle.
class RadarController : public engine::Component, public Singleton<RadarController, SecondCopy::IsSwitchedOff> {
public:
    static constexpr float DISTANCE_WITHOUT_RADAR = 1000;

    /// Metres at the screen's edge. Flying vehicles aim no farther.
    static float MaxVisibleDistance() {
        return HasInstance() ? Instance()->maxVisibleDistance : DISTANCE_WITHOUT_RADAR;
    }
    static float MaxPointDistance(); ///< the screen's radius in its own units
    static float DisplayRatio();     ///< its units for a metre

    engine::Ref<engine::Ui2dSprite> sprRadarScreen = engine::needed;
    engine::Template<RadarPoint> radarPointTemplate = engine::needed;
    float maxVisibleDistance = DISTANCE_WITHOUT_RADAR;

    RadarPoint* GetItem(int networkPlayerId) const;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(RadarController, (engine::Component), (sprRadarScreen, radarPointTemplate, maxVisibleDistance),
                         (), ())

private:
    void OnTankConnected(EventId, const EventInfo* info);
    void OnTankLeftTheGame(EventId, const EventInfo* info);
    void OnTankAvailabilityChanged(EventId, const EventInfo* info);
    void OnSecondaryWeaponUsed(EventId, const EventInfo* info);
    void OnBattleChatCommand(EventId, const EventInfo* info);

    engine::OrderedMap<int, engine::Ref<RadarPoint>> radarPoints;
};

} // namespace game
