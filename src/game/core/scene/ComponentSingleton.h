#pragma once
#include "engine/core/App.h"
#include "engine/core/TypeName.h"

namespace game {

/// Base of a component that is found, or made on an object of its own, when it is first asked for.
template <class T>
class ComponentSingleton : public engine::Component {
public:
    static T& instance() {
        if (*m_Instance) return **m_Instance;
        *m_Instance = engine::App::Current().template FindOne<T>();
        if (!*m_Instance) {
            const std::string type = engine::ReadableTypeName(typeid(T));
            engine::Log::Info("No instance of {}, a temporary one is created.", type);
            *m_Instance = &engine::App::Current().Create("Temp Instance of " + type).template Add<T>();
        }
        (*m_Instance)->Init();
        return **m_Instance;
    }

    /// One-time set-up; runs twice for an instance that had to be made.
    virtual void Init() {}

    void OnCreated() override {
        if (*m_Instance) return;
        *m_Instance = static_cast<T*>(this);
        Init();
    }
    void OnAppQuit() override { *m_Instance = nullptr; }

private:
    static inline engine::PerApp<engine::Ref<T>> m_Instance;
};

} // namespace game
