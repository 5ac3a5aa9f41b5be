/*
 * Fills a fixed set of line slots from two kinds of event, quick commands and kills. Each event
 * becomes a shared record that AddItem puts at the front of itemsData, and UpdateChatItems then
 * hands the records to the slots index by index, so slot 0 shows the newest. OnCreated makes the
 * slots once, and their number sets the length of itemsData. The panel as a whole gives way to
 * other windows and to the end of the battle.
 */
#include "game/battle/ui/chat/BattleChatPanel.h"

#include "engine/content/Content.h"
#include "engine/core/Time.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/chat/BattleChatPanelItem.h"
#include "game/core/DT.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/ui/MessageBox.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BattleChatPanel::OnCreated() {
    ClaimInstance();
    InterfaceModuleBase::OnCreated();
    for (const EventId id : {EventId::OnStatTableChangeVisibility, EventId::MessageBoxChangeVisibility,
                             EventId::OnBattleChatCommandsChangeVisibility, EventId::OnBattleSettingsChangeVisibility,
                             EventId::BattleEnd}) {
        Dispatcher::Subscribe(id, On<&BattleChatPanel::UpdateVisibility>(this));
    }
    Dispatcher::Subscribe(EventId::BattleChatCommand, On<&BattleChatPanel::OnBattleChatCommand>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&BattleChatPanel::OnTankKilled>(this));
    // Appended at the end, where GetShellData looks first, so it wins over a Landmine entry that
    // the list already holds.
    if (GameFacts::IsGame(Game::Polvrek)) shellsData.push_back({GunShellInfo::ShellType::Landmine, "bonus_landmine"});

    // With the default sizes the pitch is 60 + 10 = 70: the slots sit at y 0, -70 and -140, or at
    // 0, 70 and 140 if itemsDirection is false.
    const float pitch = (itemsDirection ? -1.0f : 1.0f) * (itemHeight + distanceBetweenItems);
    for (int i = 0; i < ITEMS_MAX_COUNT; ++i) {
        BattleChatPanelItem& slot = Content::Instantiate(*itemTemplate, itemsParent.Get());
        slot.Object().SetLocalPosition({0, static_cast<float>(i) * pitch, 0});
        slot.SetActive(false);
        slots.emplace_back(&slot);
    }
}

void BattleChatPanel::OnDestroyed() {
    InterfaceModuleBase::OnDestroyed();
    ReleaseInstance();
}

const BattleChatPanel::ShellData* BattleChatPanel::GetShellData(GunShellInfo::ShellType shellType) const {
    // The search runs from the back, which is what lets the later of two entries for one kind
    // count. A null result leaves the choice of icon to the caller.
    const auto found = std::ranges::find(shellsData.rbegin(), shellsData.rend(), shellType, &ShellData::shellType);
    return found == shellsData.rend() ? nullptr : &*found;
}

void BattleChatPanel::UpdateVisibility() {
    // Works from the state of all windows and not from the event, so closing one doesn't bring the
    // panel back while another is still open.
    SetActive(!BattleController::IsBattleFinished() && !MessageBox::IsShown() && !StatTable::OnScreen() &&
              !BattleSettings::OnScreen() && !BattleChatCommands::OnScreen());
}

void BattleChatPanel::AddItem(std::shared_ptr<const BattleChatPanelItemData> data) {
    if (!BattleController::HasInstance()) return;
    itemsData.insert(itemsData.begin(), std::move(data));
    // Drops the oldest record once the list is full and pads it with nulls before that. With three
    // slots the first record A gives {A, null, null}; after B, C and D it is {D, C, B}.
    itemsData.resize(slots.size());
    UpdateChatItems();
}

void BattleChatPanel::UpdateChatItems() {
    for (std::size_t i = 0; i < slots.size(); ++i) {
        // A slot may have no record yet, or one whose time has run out; both are hidden and not
        // set up.
        const bool isLive = itemsData[i] && itemsData[i]->IsLive();
        slots[i]->SetActive(isLive);
        if (isLive) slots[i]->Setup(itemsData[i]);
    }
}

void BattleChatPanel::OnBattleChatCommand(EventId, const EventInfo* info) {
    const auto message = BattleChatPanelItemData::FromEvent(info);
    if (!message) return;
    if (!BattleController::FindVehicle(message->networkPlayerId)) {
        return DT::LogError("BattleChatPanel. Cant find player {0} in BattleController.allVehicles",
                            message->networkPlayerId);
    }
    AddItem(std::make_shared<BattleChatPanelItemData>(*message));
}

void BattleChatPanel::OnTankKilled(EventId, const EventInfo* info) {
    const auto& kill = As<EventInfo_III>(info);
    const VehicleController* victim = BattleController::FindVehicle(kill.int1);
    const VehicleController* killer = BattleController::FindVehicle(kill.int2);
    // Both names are read from the vehicles, so a kill with either one missing gets no line.
    if (!victim || !killer) return;
    // The names are copied now, so the line stays right if a vehicle leaves the battle later.
    AddItem(std::make_shared<BattleInfoPanelKillingItemData>(kill.int2, killer->data->playerName, Time::RealNow(),
                                                             kill.int1, victim->data->playerName,
                                                             static_cast<GunShellInfo::ShellType>(kill.int3)));
}

} // namespace game
