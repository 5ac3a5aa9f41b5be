/*
 * Copies a component onto another object by way of the content type registry, and lets a routine
 * wait for a task with a time limit.
 */
#include "game/core/scene/ComponentExtensions.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/core/TypeName.h"

namespace game {

using namespace engine;

Component* ComponentExtensions::CopyComponent(SceneObject& destination, const Component& component) {
    const Types& types = App::Current().Use<Content>().types;
    const ClassInfo* info = types.Find(typeid(component));
    if (!info || !info->makeComponent) {
        Log::Error("Can't copy a {}", ShortNameOf(typeid(component)));
        return nullptr;
    }
    for (Component* present : destination.GetAll<Component>()) {
        // The exact class counts: a component of a derived class is passed over, and a new one is
        // made if nothing else fits.
        if (typeid(*present) != typeid(component)) continue;
        types.CopyFields(component, *present);
        return present;
    }
    std::unique_ptr<Component> made = info->makeComponent();
    Component* copy = made.get();
    types.CopyFields(component, *copy); // before it wakes
    destination.Attach(std::move(made), *info->callbacks);
    return copy;
}

Routine ComponentExtensions::RunAsyncInRoutine(RoutineHandle task, int secondsToBrake) {
    // A finished task costs no frame, since it is checked before the first yield. With 0 seconds
    // nothing is waited for.
    for (double waited = 0; !task.IsDone() && waited < secondsToBrake; waited += Time::Delta()) co_yield NextFrame;
    // Running out of time and a failed task end in the same exception.
    if (!task.IsDone() || task.HasFailed()) {
        throw std::runtime_error("Не удалось дождаться выполнения асинхронного метода");
    }
}

} // namespace game
