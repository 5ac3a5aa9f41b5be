#include "game/audio/interface/BaseSoundItem.h"

namespace game {

using namespace engine;

void BaseSoundItem::OnEnabled() {
    needPlay = true;
    const Handler<Ui2dItem&> react = On<&BaseSoundItem::ReactOnClick>(this);
    if (uiItem && !uiItem->OnClick.Has(react)) uiItem->OnClick.Add(react);
}

void BaseSoundItem::OnDisabled() {
    // A click that closes the item's own page is still to be heard.
    if (uiItem && !uiItem->IsHeld()) uiItem->OnClick.Remove(On<&BaseSoundItem::ReactOnClick>(this));
}

void BaseSoundItem::ReactOnClick() {
    if (needPlay) PlayClickSound();
    if (playOncePerActivation) needPlay = false;
}

} // namespace game
