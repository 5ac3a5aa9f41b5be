/*
 * Passes each change in the interface straight on to the player, the seeker, the name tag or the
 * paint, and keeps nothing itself.
 */
#include "app/ground/Panel.h"

#include "engine/ui2d/Ui2dSprite.h"

using namespace engine;

namespace ground {

void Panel::OnColor(Ui2dItem& row) { playerPaint->SetMainColor(row.Object().Child("Color")->Get<Ui2dSprite>()->color); }
void Panel::OnHurry(Ui2dToggle& toggle) { player->haste = toggle.isOn ? 1.7f : 1; }
void Panel::OnFriend(Ui2dToggle& toggle) { seeker->SetEnabled(toggle.isOn); }
void Panel::OnName(Ui2dTextInput& input) { nameTag->SetText(input.text); }

} // namespace ground
