#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/math/Bounds.h"
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"

namespace game {

class EventInfo;
class TankIndicator;
class VehicleController;
enum class EventId : int;

/// Keeps the labels over all vehicles but the player's own, and hands each the battle's events that concern it.
/// Of labels that would overlap it shows one: that of the vehicle which the player is hitting, or else the nearest.
/// Its static operations do nothing, or give null, without one.
class TankIndicators : public engine::Component, public Singleton<TankIndicators, SecondCopy::Replaces> {
public:
    static constexpr int LATE_ORDER = 1; ///< when the labels have placed themselves

    static TankIndicator* GetIndicator(int playerId);
    /// Takes the place of an earlier one of the same player.
    static TankIndicator* AddIndicator(VehicleController& tank);
    static void RemoveIndicator(const VehicleController& tank);
    static void RemoveIndicator(int playerId);
    static void SetGoldRushAward(int award);
    static void SetGoldRushLeader(int newLeaderId);

    engine::Template<TankIndicator> tankIndicatorPrefab = engine::needed;

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(TankIndicators, (engine::Component), (tankIndicatorPrefab), (), ())

private:
    /// The label of a human player whose vehicle is in play, or null.
    static TankIndicator* GetSpeaker(int playerId);

    TankIndicator& MakeIndicator();
    void SetOffenderForMain(int offenderId);
    void OnMainTankAppeared();
    void OnTankDamageApplied(EventId, const EventInfo* info);
    void OnTankHealthChanged(EventId, const EventInfo* info);
    void OnBattleChatCommand(EventId, const EventInfo* info);
    void OnConsumableUsed(EventId, const EventInfo* info);
    void OnTankKilled(EventId, const EventInfo* info);

    engine::OrderedMap<int, engine::Ref<TankIndicator>> indicators;
    std::vector<engine::Ref<TankIndicator>> preloadedIndicators; ///< made before the fight, not yet bound
    // Of the running frame; kept for their memory.
    std::vector<TankIndicator*> inView;
    std::vector<engine::Bounds> takenAreas;

    int goldRushAward = 0;
    int goldLeaderId = 0;
    int lastOffenderForMainId = 0; ///< who killed the player last, until the revenge
};

} // namespace game
