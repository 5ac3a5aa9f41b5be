/*
 * Lays copies of two particle effects over the meshes of the vehicle and switches between them.
 * Play builds the copies and shows the start effect; SetEndEffectDelay then times the change to
 * the end effect, and disabling the component hides both. The copies are kept in two lists, so a
 * later Play reuses them.
 */
#include "game/weapons/siblings/ShieldEffectZEM.h"

#include "engine/content/Content.h"
#include "engine/math/Rotations.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/text/Case.h"

namespace game {

using namespace engine;

namespace {

/// Not what spins, not stickers, and not the coarser copies of a mesh, whose names end in a number from 1 on.
bool IsShielded(const std::string& partName) {
    // "Hull12" splits before "12" and is refused, while "Hull" and "Hull0" pass, having no digit
    // other than 0 at the end.
    const std::size_t number = partName.find_last_not_of("0123456789") + 1;
    if (partName.find_first_not_of('0', number) != std::string::npos) return false;
    const std::string name = Lower(partName);
    return std::ranges::none_of(std::array{"rotor", "propeller", "sticker"},
                                [&](const char* word) { return name.find(word) != std::string::npos; });
}

void SwitchAll(const std::vector<Ref<ParticleSystem>>& effects, bool isOn) {
    for (const Ref<ParticleSystem>& effect : effects) {
        // The copies sit below the vehicle's parts and may have gone with them, so dead references
        // are skipped.
        if (effect) effect->Object().SetActive(isOn);
    }
}

} // namespace

void ShieldEffectZEM::Play() {
    Build(startEffects, startEffectTemplate);
    Build(endEffects, endEffectTemplate);
    SetActive(true);
}

void ShieldEffectZEM::Build(Effects& effects, const Template<ParticleSystem>& effect) const {
    // A filled list means that the copies exist; building again would lay a second set over the
    // first.
    if (!effects.empty() || !effect) return;
    for (const MeshRenderer* part : Object().Root().GetAllBelow<MeshRenderer>()) {
        SceneObject& place = part->Object();
        if (!IsShielded(place.name)) continue;
        ParticleSystem& copy = Content::Instantiate(*effect, place.Position(), place.Rotation(), &place);
        copy.Object().SetLocalScale(Vector3(1));
        copy.emitterMesh = part->mesh;
        copy.Object().SetActive(false);
        effects.emplace_back(&copy);
    }
}

void ShieldEffectZEM::SetEndEffectDelay(float duration) {
    // The end effect's length is read from its first copy, so Play has to run before this.
    if (endEffects.empty() || !endEffects.front()) return;
    // A shield of 10 s with an end effect of 2 s changes over after 8 s.
    After(duration - endEffects.front()->duration, On<&ShieldEffectZEM::PlayEndEffect>(this));
}

void ShieldEffectZEM::SetActive(bool value) {
    isActive = value;
    SwitchAll(startEffects, value);
    SwitchAll(endEffects, false);
}

void ShieldEffectZEM::PlayEndEffect() {
    // The timer may fire after the shield was switched off, and must not light it again.
    if (!isActive) return;
    SwitchAll(startEffects, false);
    SwitchAll(endEffects, true);
}

} // namespace game
