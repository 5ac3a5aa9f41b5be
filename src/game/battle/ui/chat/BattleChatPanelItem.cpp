/*
 * Shows one record as a line of text and icons, and hides it when its time is over. Setup handles
 * commands and kills alike and tells them apart by the record's dynamic type; OnFrame then polls
 * the record, since no event marks its end.
 */
#include "game/battle/ui/chat/BattleChatPanelItem.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/chat/BattleChatPanel.h"
#include "game/ui/layout/Layout.h"
#include "game/ui/sprites/CountryFlag.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BattleChatPanelItem::Setup(std::shared_ptr<const BattleChatPanelItemData> newData) {
    data = std::move(newData);
    ShowCountryFlag(*sprFlag, data->Country());
    lblPlayerNick->SetText(data->PlayerNickname());
    lblPlayerNick->color = GetColorByPlayerId(data->networkPlayerId);

    const auto* kill = dynamic_cast<const BattleInfoPanelKillingItemData*>(data.get());
    sprIcon->Object().SetActive(kill != nullptr);
    // For a kill the message label holds the victim's name, in the colour of his side.
    lblMessage->SetText(kill ? kill->VictimName : data->ChatMessage());
    lblMessage->color = kill ? GetColorByPlayerId(kill->victimId) : normalChatMessageColor;
    if (kill) {
        const BattleChatPanel* panel = BattleChatPanel::Instance();
        const BattleChatPanel::ShellData* icon = panel ? panel->GetShellData(kill->shellType) : nullptr;
        // Without a panel, or without an entry for this shell, the general kill icon serves.
        sprIcon->SetSprite(icon ? icon->spriteName : "bonus_kill");
    }
    // Comes last, when the texts and the icon's visibility that it aligns are final.
    if (layout) layout->Align();
}

void BattleChatPanelItem::SetActive(bool en) { wrapper->SetActive(en); }

// A player who isn't found gets the enemy colour.
const Color& BattleChatPanelItem::GetColorByPlayerId(int playerId) const {
    const VehicleController* vehicle = BattleController::FindVehicle(playerId);
    if (vehicle && vehicle->IsMain()) return myNickColor;
    return vehicle && vehicle->IsMainsFriend() ? friendNickColor : enemyNickColor;
}

void BattleChatPanelItem::OnFrame() {
    if (data && !data->IsLive()) SetActive(false);
}

} // namespace game
