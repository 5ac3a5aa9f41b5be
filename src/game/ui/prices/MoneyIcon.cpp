/*
 * Switches on the coin object that matches isGold and switches off the other; an unset object is
 * skipped.
 */
#include "game/ui/prices/MoneyIcon.h"

#include "engine/core/SceneObject.h"

namespace game {

void MoneyIcon::SetIsGold(bool gold) {
    if (std::exchange(isGold, gold) != gold) Show();
}

void MoneyIcon::Show() {
    if (goGoldIcon) goGoldIcon->SetActive(isGold);
    if (goSilverIcon) goSilverIcon->SetActive(!isGold);
}

} // namespace game
