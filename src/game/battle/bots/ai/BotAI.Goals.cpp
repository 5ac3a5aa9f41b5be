// Where a bot goes, and which bonuses it fetches.
#include "game/battle/bots/ai/BotAI.h"

#include "engine/physics/Physics.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// --- Places

void BotAI::GetDirectionsToTarget() {
    // Needs a target, which is not checked here. The position must be set before the path search
    // starts.
    PositionToMove = FindRandomPointNearPosition(target->Object().Position(), 10);
    FindPathExecutor();
}

Vector3 BotAI::OpposingEpicenter() const {
    return ThisVehicle().IsMainsFriend() ? BotDispatcher::EnemiesEpicenter() : BotDispatcher::FriendsEpicenter();
}

Vector3 BotAI::ChoosePosition() {
    // A target comes before everything else. Without one, a bot outside team mode wanders around
    // its own place, and in team mode it heads for the middle of the other side.
    if (Target()) return FindRandomPointNearPosition(Target()->Object().Position(), 10);
    if (!GameFacts::IsTeamMode()) return FindRandomPointNearPosition(OwnPosition(), 40);
    return FindRandomPointNearPosition(OpposingEpicenter(), 30);
}

void BotAI::GiveUpBonus() {
    PositionToMove = FindRandomPointNearPosition(OwnPosition(), 30);
    // GetClosestBonus skips what is on this list, so the bot won't choose the same bonus again.
    // The count keeps a bonus from being entered twice.
    if (ClosestBonus && std::ranges::count(inaccessibleBonuses, ClosestBonus) == 0) {
        inaccessibleBonuses.push_back(ClosestBonus);
    }
    SetState(NormalState, false);
}

void BotAI::MendPositionToMove() {
    // One NaN coordinate is enough to replace the whole position, by a point near the target or,
    // without one, near the bot itself.
    if (glm::any(glm::isnan(PositionToMove))) {
        PositionToMove = FindRandomPointNearPosition(Target() ? Target()->Object().Position() : OwnPosition(), 10);
    }
}

void BotAI::StopIfFighterAims() {
    if (CurrentBehaviour == FighterBehaviour && BotTargetAimed()) SetState(StopState, true);
}

// --- Bonuses

BonusItem* BotAI::GetClosestBonus() {
    // One within the radius only opens the search: the chosen one may lie beyond.
    const float radius = BotSettings::Loaded().bonusSeekingRadius;
    // The physics query is a cheap gate: with no bonus in reach, the list is not walked at all.
    if (!Physics::CheckSphere(OwnPosition(), radius, Layers::Bit(Layers::Bonus))) return nullptr;
    BonusItem* closest = nullptr;
    for (const Ref<BonusItem>& bonus : BonusDispatcher::Instance()->BonusItems()) {
        if (!bonus || bonus->IsTaken() || std::ranges::count(inaccessibleBonuses, bonus) > 0) continue;
        // Squared distances order the bonuses just as real ones would, without the roots. Of two
        // equally near, the earlier in the list stays.
        if (!closest || SqrDistanceTo(bonus->Object().Position()) < SqrDistanceTo(closest->Object().Position())) {
            closest = bonus.Get();
        }
    }
    return closest;
}

Routine BotAI::GettingClosestBonus() {
    co_yield NextFrame;
    while (true) {
        // During revenge or while stuck no new search is made, and ClosestBonus keeps its earlier
        // value.
        if (!IsIn(RevengeState) && !IsIn(StuckState)) ClosestBonus = GetClosestBonus();
        if (ClosestBonus) SetState(TakingBonusState, true);
        // The pause is drawn afresh each round, so bots don't all search in step.
        co_yield Seconds(BotSettings::Loaded().seekingBonusDelays.RandWithinRange());
    }
}

} // namespace game
