#pragma once
#include <array>
#include <vector>

#include "engine/core/LifeCells.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"

namespace engine {

/// The life of all scene objects and components of one App: who is told what, and when. The only place that calls
/// `OnCreated`, `OnEnabled`, `OnStarted`, `OnDisabled` and `OnDestroyed`.
class Lives {
public:
    explicit Lives(App& app) : app(app) {}
    Lives(const Lives&) = delete;
    Lives& operator=(const Lives&) = delete;
    ~Lives();

    SceneObject& Create(std::string name, SceneObject* parent, bool isAsleep);
    void Wake(SceneObject& top);
    void Attach(SceneObject& object, std::unique_ptr<Component> component, const Callbacks& callbacks);
    void SetParent(SceneObject& object, SceneObject* parent);

    /// After a switch of `top`: works out who is active below it and tells the components.
    void Refresh(SceneObject& top);
    /// Brings one component up to date with its object's and its own switch.
    void Settle(Component& component);

    void StartDue();
    template <class Function>
    void ForEach(Callbacks::Kind kind, Function function);

    void Mark(SceneObject& object);
    void Mark(Component& component);
    void End(SceneObject& top);
    void End(Component& component);
    /// Ends all that is marked, then frees the memory that nobody reads any more.
    void EndMarked();
    void EndScene(bool withKept);
    void FreeMemory();

    bool HasMarked() const { return !markedObjects.empty() || ending > 0; }

    std::vector<SceneObject*> roots;

private:
    static bool ShouldBeActive(const SceneObject& object);
    void Flag(SceneObject& object);
    void Collect(SceneObject& object, std::vector<SceneObject*>& into) const;
    void TellEnd(Component& component);
    void Join(Component& component);
    void Forget(Component& component);
    void Switch(Component& component, bool isRunning);

    App& app;
    LifeCells cells;
    std::vector<SceneObject*> walk; ///< a stack of subtrees being told, each walk above the one that it interrupted
    std::vector<Component*> toStart;
    std::array<std::vector<Component*>, Callbacks::KindCount> called;
    std::vector<SceneObject*> markedObjects;
    std::vector<Component*> markedComponents;
    std::vector<SceneObject*> deadObjects; ///< their memory waits for the end of the frame and of all pins
    std::vector<std::unique_ptr<Component>> deadComponents;
    int ending = 0;
    bool hasDead = false;
};

/// Calls game code; what it throws is logged with the class that threw.
template <class Function>
void Guard(const Component& component, Function function) {
    try {
        function();
    } catch (...) {
        LogCaught(typeid(component).name());
    }
}

template <class Function>
void Lives::ForEach(Callbacks::Kind kind, Function function) {
    const std::vector<Component*>& list = called[kind];
    const std::size_t count = list.size();
    for (std::size_t i = 0; i < count; ++i) {
        try {
            for (; i < count; ++i) {
                if (list[i]->isReady) function(*list[i]);
            }
        } catch (...) {
            LogCaught(typeid(*list[i]).name());
        }
    }
}

} // namespace engine
