#pragma once
#include "engine/core/Log.h"
#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"

namespace game {

/// Base of a scene's only component of type T: the first one stays, and the object of a later one is destroyed. A class
/// that overrides a callback calls the one here, too.
template <class T>
class SingletonComponent : public engine::Component {
public:
    /// Null, with an error line, when the scene has none.
    static T* Instance() {
        if (!*_instance) engine::Log::Error("_instance dos not exist");
        return (*_instance).Get();
    }

    void OnCreated() override {
        if (*_instance && !LivesHere()) {
            Destroy(Object());
        } else {
            *_instance = Object().template Get<T>();
        }
    }
    void OnDestroyed() override {
        if (*_instance && LivesHere()) *_instance = nullptr;
    }

private:
    bool LivesHere() const { return &(*_instance)->Object() == &Object(); }

    static inline engine::PerApp<engine::Ref<T>> _instance;
};

} // namespace game
