/*
 * Keeps a map bonus hidden behind an effect and compares its appearance time with the network time
 * every 0.15 seconds, then shows it and stops checking.
 */
#include "game/battle/bonuses/MapBonus.h"

#include "engine/content/Content.h"
#include "engine/math/Rotations.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusItem.h"

namespace game {

using namespace engine;

void MapBonus::Show() {
    constexpr double CHECK_INTERVAL = 0.15;
    bonusItem = Object().Get<BonusItem>();
    bonusItem->SetVisible(false);
    if (appearanceEffect)
        shownEffect = &Content::Instantiate(*appearanceEffect, Object().Position(), Quaternion(1, 0, 0, 0));
    Every(CHECK_INTERVAL, CHECK_INTERVAL, On<&MapBonus::CheckAppearance>(this));
    // Checked at once for those who join late. The timer has to be set before, since this check
    // may cancel it.
    CheckAppearance();
}

void MapBonus::CheckAppearance() {
    if (bonusItem->info.appearanceTime > Rooms::NetworkTime()) return;
    Destroy(shownEffect);
    // One taken in the meantime stays hidden.
    bonusItem->SetVisible(!bonusItem->IsTaken());
    bonusItem->PlayAppearanceSound();
    CancelTimed();
}

void MapBonus::OnDestroyed() { Destroy(shownEffect); }

} // namespace game
