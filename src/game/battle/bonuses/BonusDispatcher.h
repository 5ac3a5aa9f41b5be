#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/battle/bonuses/BonusInfo.h"
#include "game/core/scene/Singleton.h"

namespace game {

namespace Http {
struct BonusDispatcher;
} // namespace Http

class BonusItem;
class EventInfo;
class VehicleController;
enum class EventId : int;

/// The bonuses of a battle. The master client decides them: one where a vehicle was killed, and from time to time some
/// on the map's bonus points. Every client makes them, and the first who touches one has it.
class BonusDispatcher : public engine::Component, public Singleton<BonusDispatcher, SecondCopy::Replaces> {
public:
    static constexpr int MAX_BONUSES_IN_ROOM = 15;
    static constexpr int MIN_SILVER_AMOUNT = 50;
    static constexpr double MAP_BONUS_APPEARANCE_TIME = 10; ///< seconds between its announcement and its showing
    static constexpr double MIN_BONUS_REFRESH_INTERVAL = 3; ///< seconds

    /// Those that exist on this client, also hidden and taken ones.
    const std::vector<engine::Ref<BonusItem>>& BonusItems() const { return bonusItems; }
    static void RegisterBonusItem(BonusItem& item);
    static void UnRegisterBonusItem(BonusItem& item);
    /// Makes an announced bonus, once its template is loaded.
    static void BonusSpawn(const std::string& templateName, const glm::vec3& position, int viewId, bool isMapBonus,
                           const BonusInfo& info);
    static const Http::BonusDispatcher& Options();

    // --- Kill bonuses (BonusDispatcher.KillRewards.cpp)
    /// On the master. Without an attacker only the Gold Rush leader drops something.
    static void GenerateKillBonus(const VehicleController* victim, const VehicleController* attacker);
    static int GoldBonusAmount(const VehicleController& /*victim*/, int /*groupDelta*/) { return 1; }
    /// `groupDelta` is the victim's vehicle group minus the attacker's.
    static int SilverBonusAmount(const VehicleController& victim, int groupDelta);
    /// `instant`: what the kill itself is worth, not the bonus that drops.
    static int ExperienceBonusAmount(const VehicleController& victim, const VehicleController& attacker, bool instant);

    // --- Map bonuses (BonusDispatcher.Map.cpp)
    void SetChances();
    void GenerateMapBonuses(int count);
    /// On the master: changes the number of those that lie in the room.
    static void CountMapBonuses(int change);
    /// Whether enough vehicles play, and not all of one clan.
    static bool CheckPlayersAmount();
    /// Removes what an earlier master left behind taken.
    void CleanRoom();

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BonusDispatcher, (engine::Component), (), (), ())

private:
    // Amounts are multiples of these
    static constexpr int SILVER_STEP = 20;
    static constexpr int EXPERIENCE_STEP = 5;

    static void Announce(const std::string& templateName, const glm::vec3& position, bool isMapBonus,
                         const BonusInfo& info);
    void Listen(bool isListening);
    engine::Task<> BonusSpawnRoutine(std::string templateName, glm::vec3 position, int viewId, BonusInfo info);
    engine::Routine CheckRoomBonuses(bool iAmCreator);
    /// A master whose line broke may have taken one without a word about the number.
    void RecountMapBonuses();
    void OnImMaster(EventId id, const EventInfo* info);
    void OnDisconnect();
    void OnTankKilled(EventId id, const EventInfo* info);
    void OnHelicopterKilled(EventId id, const EventInfo* info);
    void OnItemTakenTry(EventId id, const EventInfo* info);
    static void RecalcBonusValueForItem(BonusItem& item, int getterId);
    static void HealthEffectHardCode(int playerId, const BonusItem& item);

    std::vector<engine::Ref<BonusItem>> bonusItems;
    std::vector<std::string> mapBonusNames;
    std::vector<int> mapBonusChances; ///< in the same order
};

} // namespace game
