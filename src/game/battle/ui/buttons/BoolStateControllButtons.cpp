/*
 * Buttons that ask for a battle state to be toggled and redraw from the event that answers. A
 * click goes through ReactOnClick to the state's own ChangeState and alters nothing here. The
 * event then reaches OnStateUpdateEventId, which stores its flag and has ApplyState draw it.
 */
#include "game/battle/ui/buttons/BoolStateControllButtons.h"

#include "engine/ui2d/Ui2dItem.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/GOExtensions.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/BattleDataRoot.h"
#include "game/weapons/aiming/AimingKeepTargetData.h"

namespace game {

using namespace engine;

void BoolStateControllButtonBase::OnCreated() {
    // The derived class names the event. The virtual call reaches its override because this runs
    // in OnCreated, not in a constructor.
    Dispatcher::Subscribe(StateUpdateEventId(), On<&BoolStateControllButtonBase::OnStateUpdateEventId>(this));
    if (auto* item = Object().Get<Ui2dItem>()) {
        item->OnDown.Add(On<&BoolStateControllButtonBase::OnDown>(this));
        item->OnUp.Add(On<&BoolStateControllButtonBase::OnUp>(this));
    }
}

void BoolStateControllButtonBase::OnDown() { sprDown->SetActive(true); }
void BoolStateControllButtonBase::OnUp() { sprDown->SetActive(false); }

void BoolStateControllButtonBase::OnStateUpdateEventId(EventId /*id*/, const EventInfo* info) {
    // The event must carry an EventInfo_B. The flag is stored first because ApplyState reads it.
    actualState = As<EventInfo_B>(info).bool1;
    ApplyState();
}

void BoolStateControllButtonGOGroupsSwap::ApplyState() {
    GOExtensions::SetActive(onGroup, actualState);
    GOExtensions::SetActive(offGroup, !actualState);
}

void AutoWalkStateControllButton::OnStarted() {
    if (ProfileInfo::IsBattleTutorial()) Object().SetActive(false);
}

void AutoWalkStateControllButton::ReactOnClick() { BattleDataRoot::AutoWalk().ChangeState(); }

void AimingKeepTargetStateControllButton::OnStarted() {
    Object().SetActive(*ProfileInfo::autoAimingType == AutoAimingType::DefaultAutoAiming);
}

void AimingKeepTargetStateControllButton::ReactOnClick() { BattleDataRoot::AimingKeepTarget().ChangeState(); }

} // namespace game
