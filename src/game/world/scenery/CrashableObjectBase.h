#pragma once
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Rotations.h"
#include "engine/math/Vectors.h"

namespace engine {
class AudioClip;
class Renderer;
} // namespace engine

namespace game {

/// A piece of scenery that breaks once. Each client breaks its own copy; nothing is sent.
class CrashableObjectBase : public engine::Component {
public:
    static constexpr float SOUND_VOLUME_RATIO = 0.5f;
    static constexpr float DISTANCE_TO_CAMERA_FOR_EFFECTS_PLAY = 35; ///< metres

    float soundVolume = 1;
    std::vector<engine::Asset<engine::AudioClip>> sounds; ///< one of them is played
    std::vector<engine::Template<engine::SceneObject>> particleTemplates;
    engine::Ref<engine::SceneObject> effectPoint; ///< the own position when none

    /// `collider` is the cause, or null.
    void Crash(engine::Collider* collider);
    void Restore();
    bool IsCrashed() const { return isCrashed; }

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(CrashableObjectBase, (engine::Component),
                         (soundVolume, sounds, particleTemplates, effectPoint), (), ())

protected:
    /// What is left standing after a crash. It leaves the broken object, which is switched off.
    class Remains {
    public:
        void Show(engine::SceneObject& remains, engine::SceneObject* parent);
        void PutBack();

    private:
        engine::Ref<engine::SceneObject> object;
        engine::Ref<engine::SceneObject> beforeCrashParent;
        engine::Vector3 beforeCrashPosition{};
        engine::Quaternion beforeCrashRotation{};
    };

    virtual void CrashItself(engine::Collider* collider) = 0;
    virtual void RestoreItself() = 0;

    /// To be asked before anything is hidden.
    virtual bool IsNeedPlayEffects() const;
    /// Always, without a level-of-detail group.
    bool IsSeen() const;
    void PlayCrashSound() const;
    void PlayCrashEffects() const;
    std::string Path() const;

private:
    std::vector<engine::Ref<engine::Renderer>> rendererByLOD;
    bool isCrashed = false;
};

} // namespace game
