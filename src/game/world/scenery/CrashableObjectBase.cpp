/*
 * Holds what the kinds of breakable scenery share: a guard that lets a crash run once until a
 * restore, the sound, the pooled effects, and the bookkeeping that brings remains back. Crash sets
 * the flag and hands over to CrashItself, and the helpers here are for that override to call.
 * Whether effects are worth playing depends on the renderers gathered in OnCreated and on the
 * distance to the main camera.
 */
#include "game/world/scenery/CrashableObjectBase.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/LodGroup.h"
#include "engine/render/Renderer.h"
#include "game/audio/AudioDispatcher.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/hangar/settings/Settings.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void CrashableObjectBase::OnCreated() {
    const auto* group = Object().Get<LodGroup>();
    if (!group) return;
    for (const LodGroup::Level& level : group->levels) {
        if (!level.renderers.empty()) rendererByLOD.push_back(level.renderers.front());
    }
}

void CrashableObjectBase::Crash(Collider* collider) {
    // The flag is set before CrashItself runs, so a second trigger, even one set off during the
    // crash, does nothing until Restore clears it.
    if (!std::exchange(isCrashed, true)) CrashItself(collider);
}

void CrashableObjectBase::Restore() {
    isCrashed = false;
    RestoreItself();
}

bool CrashableObjectBase::IsSeen() const {
    const auto isVisible = [](const Ref<Renderer>& renderer) { return renderer && renderer->IsVisible(); };
    return rendererByLOD.empty() || std::ranges::any_of(rendererByLOD, isVisible);
}

bool CrashableObjectBase::IsNeedPlayEffects() const {
    if (IsSeen()) return true;
    const Camera* camera = Camera::Main();
    // A piece out of view still plays its effects 30 metres from the main camera, but not at 40,
    // and not when there is no main camera.
    return camera &&
           glm::distance(camera->Object().Position(), Object().Position()) <= DISTANCE_TO_CAMERA_FOR_EFFECTS_PLAY;
}

void CrashableObjectBase::PlayCrashSound() const {
    if (sounds.empty()) return;
    const Asset<AudioClip>& clip = CollectionExtensions::GetRandomItem(sounds);
    if (!clip) return Log::Warning("Missing AudioClip reference! Path: '{}'.", Path());
    // With a settings volume of 0.8 and a soundVolume of 1, the clip plays at 0.8 * 0.5 * 1 = 0.4.
    AudioDispatcher::PlayClipAtPosition(clip, Settings::SoundVolume() * SOUND_VOLUME_RATIO * soundVolume,
                                        AudioDispatcher::Channel::Crash, Object().Position(), nullptr, false);
}

void CrashableObjectBase::PlayCrashEffects() const {
    const Vector3 position = effectPoint ? effectPoint->Position() : Object().Position();
    const Quaternion rotation = effectPoint ? effectPoint->Rotation() : NO_ROTATION;
    for (const Template<SceneObject>& effect : particleTemplates) {
        if (effect) {
            EffectPoolDispatcher::GetFromPool(effect, position, rotation);
        } else {
            Log::Warning("Missing effect template reference! Path: '{}'.", Path());
        }
    }
}

std::string CrashableObjectBase::Path() const { return MiscTools::GetFullTransformName(&Object()); }

void CrashableObjectBase::Remains::Show(SceneObject& remains, SceneObject* parent) {
    object = &remains;
    // Parent and pose are noted before SetParent, because PutBack needs those from before the
    // move.
    beforeCrashParent = remains.Parent();
    beforeCrashPosition = remains.Position();
    beforeCrashRotation = remains.Rotation();
    remains.SetParent(parent);
    remains.SetActive(true);
}

void CrashableObjectBase::Remains::PutBack() {
    // Without a Show since the last PutBack there is nothing to undo, so restoring twice does no
    // harm to the pose.
    if (!object) return;
    object->SetActive(false);
    object->SetParent(beforeCrashParent.Get());
    object->SetPosition(beforeCrashPosition);
    object->SetRotation(beforeCrashRotation);
    object = nullptr;
}

} // namespace game
