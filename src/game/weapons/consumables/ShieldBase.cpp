// The dome and sound of a shield. How much it protects: options.json, "TakenDamageRatio" of the item.
#include "game/weapons/consumables/ShieldBase.h"

#include "game/audio/AudioDispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"

namespace game {

using namespace engine;

void ShieldBase::OnNetworkInstantiate(const MessageInfo& info) {
    BattleItem::OnNetworkInstantiate(info);
    if (!CanWork()) return;
    if (!Appear()) return Abandon();
    if (IsMine()) {
        AudioDispatcher::PlayClipAtPosition(shieldOnSound, Object().Position());
        AudioDispatcher::PlayClipAtPosition(shieldWorkSound, 1, Object(), true);
    }
    After(consumableInfo->duration, On<&ShieldBase::Disappearing>(this));
    WatchOwnerDeath();
}

void ShieldBase::Disappearing() {
    PlayOffSound();
    Abandon();
}

void ShieldBase::PlayOffSound() const {
    if (IsMine()) AudioDispatcher::PlayClipAtPosition(shieldOffSound, Object().Position());
}

} // namespace game
