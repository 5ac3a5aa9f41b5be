#pragma once
#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"

namespace game {

/// Keeps its object when the scene changes. Only the first object that carries it stays; all later ones are destroyed.
class IndestructibleObject : public engine::Component {
public:
    void OnCreated() override {
        if (std::exchange(*isInstantiated, true)) {
            Destroy(Object());
        } else {
            KeepAcrossScenes(Object().Root());
        }
    }

    BOOST_DESCRIBE_CLASS(IndestructibleObject, (engine::Component), (), (), ())

private:
    static inline engine::PerApp<bool> isInstantiated{false};
};

} // namespace game
