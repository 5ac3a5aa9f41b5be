// The timed effects of consumables and pick-ups, the boosts: how they follow and replace each other, and when they end:
// when their time is up, or all at once as the robot is destroyed.
#include "game/vehicles/VehicleController.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

int VehicleController::GetFreeEffectId() const {
    int effectId = VehicleEffect::GetNewId();
    while (effects.contains(effectId)) effectId = VehicleEffect::GetNewId();
    return effectId;
}

void VehicleController::ApplyEffect(const VehicleEffect& effect) {
    if (!IsMine()) return;
    const VehicleEffect started(GetFreeEffectId(), effect.Type(), effect.ModType(), effect.ModValue(),
                                effect.Duration(), Rooms::NetworkTime(), effect.Source(), effect.Icon(),
                                effect.ConsumableId());
    Dispatcher::Send(EventId::TankEffectApply, EventInfo_IE(PlayerId(), started), Dispatcher::EventTargetType::ToAll);
}

/// At most one effect runs on each parameter: that of the same source is prolonged, that of another is replaced,
/// together with all else that came from there.
bool VehicleController::FixateEffect(const VehicleEffect& effect) {
    std::vector<int> replaced;
    for (const auto& [effectId, running] : effects) {
        if (running.UI_Id() != effect.UI_Id() && running.Type() == effect.Type()) replaced.push_back(running.UI_Id());
    }
    for (const int uiId : replaced) {
        CancelAllEffectsForUI_ID(uiId);
        if (IsMain()) IEPanel::RemoveCell(uiId);
    }

    bool hasRelated = false;
    for (auto& [effectId, running] : effects) {
        if (running.UI_Id() != effect.UI_Id()) continue;
        running.SetEndTime(effect.EndTime());
        hasRelated = true;
    }
    const auto same = std::ranges::find_if(effects, [&](const auto& entry) {
        return entry.second.UI_Id() == effect.UI_Id() && entry.second.Type() == effect.Type();
    });
    if (same == effects.end()) {
        EffectItself(effect, false);
    } else { // whoever has come since it began takes it for a new one: he knows it by this id, and has applied it twice
        VehicleEffect prolonged = same->second;
        prolonged.SetId(effect.Id());
        effects.erase(same);
        effects[prolonged.Id()] = prolonged;
        PublishParameter(effect.Type());
    }
    return !hasRelated && effect.MustBeReturned();
}

const VehicleEffect* VehicleController::FindRelatedEffect(const VehicleEffect& effect) const {
    const bool isRunning = std::ranges::any_of(effects, [&](const auto& entry) {
        return entry.second.UI_Id() == effect.UI_Id() && entry.second.Type() == effect.Type();
    });
    return isRunning ? &effect : nullptr;
}

void VehicleController::EffectItself(const VehicleEffect& effect, bool inverted) {
    VehicleEffect own = effect; // remembers what it must restore
    if (inverted) effects.erase(own.Id());
    own.ApplyToVehicle(*this, inverted);
    if (!inverted && own.MustBeReturned()) effects[own.Id()] = own;
}

void VehicleController::TakeEffectAway(int effectId) {
    const auto found = effects.find(effectId);
    if (found != effects.end()) EffectItself(VehicleEffect(found->second), true); // a copy: the entry goes
}

void VehicleController::UpdateEffects() {
    if (effects.empty()) return;
    CancelEffectsIf([now = Rooms::NetworkTime()](const VehicleEffect& effect) { return effect.EndTime() <= now; });
}

/// At the robot's end (VehicleController.Death.cpp): nothing goes on in the next life.
void VehicleController::CancelAllEffects() {
    CancelEffectsIf([](const VehicleEffect&) { return true; });
}

void VehicleController::CancelAllEffectsForUI_ID(int uiId) {
    CancelEffectsIf([uiId](const VehicleEffect& effect) { return effect.UI_Id() == uiId; });
}

void VehicleController::CancelEffectsIf(const std::function<bool(const VehicleEffect&)>& condition) {
    std::vector<int> effectsToCancel; // each announcement takes its effect out of the table
    for (const auto& [effectId, effect] : effects) {
        if (condition(effect)) effectsToCancel.push_back(effectId);
    }
    for (const int effectId : effectsToCancel) {
        Dispatcher::Send(EventId::TankEffectCancelled, EventInfo_II(PlayerId(), effectId),
                         IsMine() ? Dispatcher::EventTargetType::ToAll : Dispatcher::EventTargetType::Local);
    }
}

/// An effect acts here before its announcement leaves. A value published at once would reach the copies first, and they
/// would apply the effect on top of it.
void VehicleController::PublishParameter(VehicleEffect::ParameterType parameter) {
    if (!IsMine()) return;
    if (unpublishedParameters.empty()) After(0, On<&VehicleController::PublishChangedParameters>(this));
    if (std::ranges::count(unpublishedParameters, parameter) == 0) unpublishedParameters.push_back(parameter);
}

void VehicleController::PublishChangedParameters() {
    using Parameter = VehicleEffect::ParameterType;
    for (const Parameter parameter : std::exchange(unpublishedParameters, {})) {
        switch (parameter) {
            case Parameter::Armor: Publish(KeyForHealth, Armor()); break;
            case Parameter::MaxArmor: Publish(KeyForMaxArmor, MaxArmor()); break;
            case Parameter::Attack: Publish(KeyForAttack, Attack()); break;
            case Parameter::Speed: Publish(KeyForSpeed, MaxSpeedPure()); break;
            case Parameter::RoF: Publish(KeyForRoF, ROF()); break;
            case Parameter::TakenDamageRatio: Publish(KeyForDamageRatio, TakenDamageRatio()); break;
            default: break; // the others have no key
        }
    }
}

} // namespace game
