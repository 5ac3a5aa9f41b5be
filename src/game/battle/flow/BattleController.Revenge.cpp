// Who destroyed me last. A skull marks him, over his robot and on the scoreboard (StatTable.Rows.cpp), until I have
// destroyed him in turn.
#include "game/battle/flow/BattleController.h"

#include "game/battle/ui/indicators/TankIndicator.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/core/events/Dispatcher.h"

namespace game {

int BattleController::LastOffender() { return Instance() ? Instance()->lastOffender : 0; }

/// Whoever destroys himself has nobody to pay back.
void BattleController::RememberOffender(int attackerId) { lastOffender = attackerId != myPlayerId ? attackerId : 0; }

/// The server counts it by itself for the daily task (endpoints/Battle.cpp).
void BattleController::TakeRevenge(int victimId) {
    if (victimId != lastOffender) return;
    lastOffender = 0;
    Dispatcher::Send(EventId::RevengeDone, EventInfo_I(victimId));
}

// --- Over his robot

void TankIndicators::OnTankKilled(EventId, const EventInfo* info) {
    const auto& kill = As<EventInfo_III>(info);
    const int me = BattleController::MyPlayerId();
    if (kill.int1 == me) {
        SetOffenderForMain(kill.int2);
    } else if (kill.int1 == lastOffenderForMainId && kill.int2 == me) {
        SetOffenderForMain(0);
    }
}

void TankIndicators::SetOffenderForMain(int offenderId) {
    if (TankIndicator* former = GetIndicator(lastOffenderForMainId)) former->SetIsOffenderForMain(false);
    if (TankIndicator* offender = GetIndicator(offenderId)) offender->SetIsOffenderForMain(true);
    lastOffenderForMainId = offenderId;
}

} // namespace game
