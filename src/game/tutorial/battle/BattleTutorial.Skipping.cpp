// How the first battle, the training, ends: skipped, left, or with all lessons learned. In each case it doesn't come
// again. Who skips or leaves it also misses the window that shows a beginner his money (TutorialsController.cpp).
#include "game/tutorial/battle/BattleTutorial.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"

namespace game {

using namespace engine;

void BattleTutorial::Skip() {
    if (isMovedAway || BattleController::IsBattleFinished()) return; // its key still comes while the button is away
    StopRoutines();
    Start(Skipping());
}

Routine BattleTutorial::Skipping() {
    Dispatcher::Send(EventId::BattleTutorialSkipping, EventInfo_SimpleEvent());
    PointArrowAt(nullptr);
    if (TutorMessageVisible) {
        const auto hiding = Start(HideTutorMessage());
        co_yield Until(hiding);
    }
    BattleController::EndBattle(BattleController::EndBattleCause::SkippingTutorial);
}

void BattleTutorial::OnBattleEnd() {
    StopRoutines();
    Rooms::SetOfflineMode(false);
}

void BattleTutorial::Complete() {
    (*ProfileInfo::accomplishedTutorials)[Tutorials::battleTutorial] = true;
    Rooms::SetOfflineMode(false);
    BattleStatisticsManager::BattleStats["ProperEndBattle"] = 1;
    HangarController::HangarReenter();
    ProfileInfo::SaveToServer(); // or a game that ends before the hangar's next save would teach it all again
}

} // namespace game
