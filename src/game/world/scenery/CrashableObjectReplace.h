#pragma once
#include <vector>

#include "game/world/scenery/CrashableObjectBase.h"

namespace game {

/// Gives its place to a broken model.
class CrashableObjectReplace : public CrashableObjectBase {
public:
    engine::Ref<engine::SceneObject> crashObject; ///< switched off until the crash

    BOOST_DESCRIBE_CLASS(CrashableObjectReplace, (CrashableObjectBase), (crashObject), (), ())

protected:
    void CrashItself(engine::Collider* collider) override;
    void RestoreItself() override;

private:
    Remains remains;
};

/// Gives its place to one of several broken models, turned at random.
class CrashableObjectReplaceRandom : public CrashableObjectReplace {
public:
    std::vector<engine::Ref<engine::SceneObject>> crashObjects;
    float maxRandomRotationAngle = 0; ///< degrees about the vertical

    BOOST_DESCRIBE_CLASS(CrashableObjectReplaceRandom, (CrashableObjectBase), (crashObjects, maxRandomRotationAngle),
                         (), ())

protected:
    void CrashItself(engine::Collider* collider) override;
    bool IsNeedPlayEffects() const override { return IsSeen(); }
};

} // namespace game
