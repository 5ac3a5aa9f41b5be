// What a killed vehicle drops, and what a kill is worth: by its armour, and the chances and dividers in options.json,
// "BonusesData". For a mate there are no points: BattleController.Kills.cpp.
#include "game/battle/bonuses/BonusDispatcher.h"

#include "engine/math/Numbers.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

// What a clanmate's end is worth
constexpr float CLANMATE_SCORE_BONUS_RATIO = 0.5f;
constexpr float CLANMATE_SILVER_BONUS_RATIO = 0.5f;

/// Gold grows rare as the attacker's level rises.
BonusType DrawKillBonus(const VehicleController& attacker) {
    const BonusChances& chances = *GameData::BonusChancesData;
    const double level = attacker.data->playerLevel;
    // The level counts squared: with a goldChance of 500, level 10 leaves 400, while level 25
    // would give -125 and gets goldChanceMin instead.
    const int gold = std::max(Truncate(chances.goldChance - level * level), chances.goldChanceMin);
    constexpr BonusType KINDS[] = {BonusType::Gold, BonusType::Silver, BonusType::Experience};
    // The three chances must stand in the same order as KINDS, since the drawn index picks from
    // it.
    return KINDS[MiscTools::GetRandomIndex(std::array{gold, chances.silverChance, chances.experienceChance})];
}

// A vehicle that can't be found any more, on either side, means no drop.
void DropIfBothAreKnown(int victimId, int attackerId) {
    const VehicleController* victim = BattleController::FindVehicle(victimId);
    const VehicleController* attacker = BattleController::FindVehicle(attackerId);
    if (victim && attacker) BonusDispatcher::GenerateKillBonus(victim, attacker);
}

} // namespace

void BonusDispatcher::OnTankKilled(EventId, const EventInfo* info) {
    const auto& kill = As<EventInfo_III>(info);
    // int1 is the victim and int2 the killer, so a tank that destroyed itself drops nothing.
    if (!ProfileInfo::IsBattleTutorial() && kill.int1 != kill.int2) DropIfBothAreKnown(kill.int1, kill.int2);
}

void BonusDispatcher::OnHelicopterKilled(EventId, const EventInfo* info) {
    const auto& kill = As<EventInfo_IIV>(info);
    DropIfBothAreKnown(kill.int1, kill.int2);
}

void BonusDispatcher::GenerateKillBonus(const VehicleController* victim, const VehicleController* attacker) {
    // One client must draw for the whole room; otherwise each would roll and announce a bonus of
    // its own.
    if (!Rooms::IsMaster() || !BattleController::CheckPlayersCount()) return;
    if (!victim) return Log::Error("GenerateKillBonus(): no victim specified!");
    // The owner is the victim, not the killer. RecalcBonusValueForItem later looks him up by this
    // id to see whether a clanmate picks the bonus up.
    const auto drop = [&](BonusType type, int amount) {
        Announce("Bonus_" + NameOf(type), victim->Object().Position() + Vector3(0, 0.5f, 0), false,
                 {.amount = amount, .appearanceTime = Rooms::NetworkTime(), .ownerId = victim->PlayerId()});
    };
    // This comes before the test for an attacker, so the leader's stake drops even without one. It
    // replaces the ordinary bonus.
    if (victim->PlayerId() == GoldRush::Leader()) {
        GoldRush::SetLeader(0); // at once: he may be killed and leave before the property comes back
        Rooms::SetRoomProperties({{RoomKey::GOLD_LEADER, 0}});
        return drop(BonusType::GoldRush, GoldRush::TotalStake());
    }
    if (!attacker) return;

    const BonusType type = DrawKillBonus(*attacker);
    // Positive when the victim is of the higher group: 5 against 3 gives 2.
    const int groupDelta = victim->VehicleGroup() - attacker->VehicleGroup();
    if (type == BonusType::Gold) return drop(type, GoldBonusAmount(*victim, groupDelta));
    if (type == BonusType::Silver) return drop(type, SilverBonusAmount(*victim, groupDelta));
    // Experience can round down to nothing and is then not dropped, while silver has a minimum.
    if (const int experience = ExperienceBonusAmount(*victim, *attacker, false); experience >= 1)
        drop(type, experience);
}

int BonusDispatcher::SilverBonusAmount(const VehicleController& victim, int groupDelta) {
    const BonusAmounts& amounts = *GameData::BonusAmountsData;
    const float coefficient =
        std::lerp(amounts.minRandomCoefficient, amounts.maxRandomCoefficient, static_cast<float>(Random::Double()));
    const float divider = amounts.GetDividerValue(groupDelta, BonusType::Silver, victim.IsBot(), false);
    const int amount = Nearest(Ratio(static_cast<float>(victim.MaxArmor()) * coefficient, divider));
    // Armour of 1000 with a coefficient of 1.2 and a divider of 10 gives 120 before rounding. The
    // minimum is applied last, so that rounding can't take a small amount below it.
    return std::max(MiscTools::Round(amount, SILVER_STEP, false), MIN_SILVER_AMOUNT);
}

int BonusDispatcher::ExperienceBonusAmount(const VehicleController& victim, const VehicleController& attacker,
                                           bool instant) {
    if (&victim == &attacker) return 0;
    const float divider = GameData::BonusAmountsData->GetDividerValue(victim.VehicleGroup() - attacker.VehicleGroup(),
                                                                      BonusType::Experience, victim.IsBot(), instant);
    const int amount =
        MiscTools::Round(Nearest(Ratio(static_cast<float>(victim.MaxArmor()), divider)), EXPERIENCE_STEP, false);
    // Only instant points are lowered here. A dropped bonus keeps its full value, because who will
    // take it isn't known yet; RecalcBonusValueForItem lowers it then, and doing both would halve
    // it twice.
    const bool isLowered = instant && VehicleController::AreClanmates(&victim, &attacker);
    // Halving comes after the rounding, so the result needn't be a multiple of the step: 15
    // becomes 7.
    return isLowered ? Truncate(static_cast<float>(amount) * CLANMATE_SCORE_BONUS_RATIO) : amount;
}

/// What a clanmate has dropped is worth less.
void BonusDispatcher::RecalcBonusValueForItem(BonusItem& item, int getterId) {
    const VehicleController* owner = BattleController::FindVehicle(item.info.ownerId);
    const VehicleController* getter = BattleController::FindVehicle(getterId);
    // If the owner or the getter can't be found, the item keeps its full amount.
    if (!owner || !getter || !VehicleController::AreClanmates(owner, getter)) return;
    const auto lower = [&](float ratio, int step) {
        // The item itself is changed, so call this once for a pick-up: leaving rounding aside, a
        // second call would turn 100 into 25 instead of 50. Types other than silver and experience
        // stay as they are.
        item.info.amount = MiscTools::Round(Truncate(static_cast<float>(item.info.amount) * ratio), step, true);
    };
    if (item.bonusType == BonusType::Silver) lower(CLANMATE_SILVER_BONUS_RATIO, SILVER_STEP);
    if (item.bonusType == BonusType::Experience) lower(CLANMATE_SCORE_BONUS_RATIO, EXPERIENCE_STEP);
}

} // namespace game
