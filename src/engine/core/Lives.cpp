/*
 * Takes scene objects and components from creation to freed memory and calls their callbacks on
 * the way. A change of switch or parent goes through Refresh, which flags the subtree and then
 * settles its components; a first enabling may queue a component for StartDue, which joins it to
 * the lists that ForEach walks. Ending has stages: Mark notes the wish, End runs the callbacks and
 * voids the references, and FreeMemory deletes what is not pinned. Between the last two the memory
 * stays readable, and the loops and queues here rely on that.
 */
#include "engine/core/Lives.h"

#include "engine/core/App.h"
#include "engine/core/Scheduler.h"

namespace engine {

Lives::~Lives() {
    FreeMemory();
    for (SceneObject* object : deadObjects) delete object;
}

SceneObject& Lives::Create(std::string name, SceneObject* parent, bool isAsleep) {
    auto* object = new SceneObject(app, std::move(name));
    cells.Begin(*object);
    object->isAsleep = isAsleep;
    object->parent = parent;
    (parent ? parent->children : roots).push_back(object);
    if (parent) {
        object->layer = parent->layer;
        // A child made under a dying parent can thus never become active, and End finds it when it
        // collects the tree again.
        object->isBeingDestroyed = parent->isBeingDestroyed;
    }
    object->isActive = !isAsleep && (!parent || parent->isActive);
    return *object;
}

void Lives::Wake(SceneObject& top) {
    if (!top.isAsleep) return;
    top.isAsleep = false;
    Refresh(top);
}

void Lives::Attach(SceneObject& object, std::unique_ptr<Component> component, const Callbacks& callbacks) {
    Component& added = *component;
    added.object = &object;
    added.callbacks = &callbacks;
    object.hearsContacts = object.hearsContacts || callbacks.hasContacts;
    cells.Begin(added);
    object.components.push_back(std::move(component));
    // On an inactive object the component waits, without OnCreated, until a Refresh settles it.
    if (object.isActive) Settle(added);
}

void Lives::SetParent(SceneObject& object, SceneObject* parent) {
    std::erase(object.parent ? object.parent->children : roots, &object);
    object.parent = parent;
    (parent ? parent->children : roots).push_back(&object);
    Refresh(object);
}

bool Lives::ShouldBeActive(const SceneObject& object) {
    return object.isSwitchedOn && !object.isAsleep && !object.isBeingDestroyed &&
           (!object.parent || object.parent->isActive);
}

void Lives::Flag(SceneObject& object) {
    const bool isActive = ShouldBeActive(object);
    // An object whose state stays the same ends the descent, since its children depend on nothing
    // else above them. The new state is written before the children are visited, because they read
    // it from their parent.
    if (object.isActive == isActive) return;
    object.isActive = isActive;
    walk.push_back(&object);
    for (SceneObject* child : object.children) Flag(*child);
}

void Lives::Refresh(SceneObject& top) {
    const bool willBeActive = ShouldBeActive(top);
    if (top.isActive == willBeActive) return;
    if (!willBeActive) app.ForServices([&](Service& service) { service.OnLeaving(top); });

    // The subtree is noted first, since the callbacks may change it. What they add is told in its own call.
    const std::size_t start = walk.size();
    // A Refresh from within a callback works above `end` and shrinks the stack back to it. If this
    // walk holds 0 to 2, the inner one starts at 3 and leaves 3 entries.
    Flag(top);
    const std::size_t end = walk.size();
    for (std::size_t at = start; at < end; ++at) {
        SceneObject& object = *walk[at];
        for (std::size_t i = 0; i < object.components.size(); ++i) Settle(*object.components[i]);
    }
    walk.resize(start);
}

// Goes by the present state and not by what caused the call, so a repeated call changes nothing
// more.
void Lives::Settle(Component& component) {
    const SceneObject& object = *component.object;
    const auto mayBegin = [&] {
        return object.isActive && !component.isMarked && !(HasMarked() && object.IsDoomed()) && !component.IsGone();
    };
    if (!component.wasCreated && mayBegin()) {
        component.wasCreated = true;
        Guard(component, [&] { component.OnCreated(); });
    }
    // Worked out after OnCreated, which may have switched the component or its object.
    const bool shouldRun = component.wasCreated && component.isEnabled && object.isActive;
    // Switching off always passes, while switching on is refused to what is marked, doomed or
    // gone.
    if (shouldRun != component.isRunning && (!shouldRun || mayBegin())) Switch(component, shouldRun);
    // Disabling the component alone leaves its routines running; only an inactive object stops
    // them.
    if (!object.isActive && component.routines > 0) app.scheduler->StopAll(component);
}

void Lives::Switch(Component& component, bool isRunning) {
    // The flags change before the callback, so a Settle from inside it finds nothing left to
    // switch.
    component.isRunning = isRunning;
    component.isReady = isRunning && component.wasStarted;
    if (!isRunning) {
        Guard(component, [&] { component.OnDisabled(); });
        return;
    }
    if (!component.wasStarted && !component.isWaitingToStart) {
        // With neither OnStarted nor an overridden callback there is nothing to wait for, and the
        // queue is skipped.
        if (component.callbacks->hasStarted || component.callbacks->overridden != 0) {
            component.isWaitingToStart = true;
            toStart.push_back(&component);
        } else {
            component.wasStarted = true;
            component.isReady = true;
        }
    }
    Guard(component, [&] { component.OnEnabled(); });
}

void Lives::StartDue() {
    // By index, since OnStarted may enable further components, which are then started in this same
    // call.
    for (std::size_t i = 0; i < toStart.size(); ++i) {
        Component& component = *toStart[i];
        component.isWaitingToStart = false;
        // One that was switched off before its turn keeps wasStarted false and is queued again
        // when next enabled.
        if (!component.isRunning || component.isMarked || (HasMarked() && component.object->IsDoomed())) continue;
        component.wasStarted = true;
        component.isReady = true;
        Join(component);
        if (component.callbacks->hasStarted) Guard(component, [&] { component.OnStarted(); });
    }
    toStart.clear();
}

void Lives::Join(Component& component) {
    for (int kind = 0; kind < Callbacks::KindCount; ++kind) {
        if (!component.callbacks->Has(static_cast<Callbacks::Kind>(kind))) continue;
        std::vector<Component*>& list = called[kind];
        auto place = list.end();
        if (kind == Callbacks::LateFrame) {
            // Equal orders keep the order of joining: a new 5 among 0, 5, 10 goes between 5 and
            // 10.
            place =
                std::upper_bound(list.begin(), list.end(), component.callbacks->lateOrder,
                                 [](int order, const Component* other) { return order < other->callbacks->lateOrder; });
        }
        list.insert(place, &component);
    }
}

void Lives::Mark(SceneObject& object) {
    if (object.isMarked || object.isBeingDestroyed) return;
    object.isMarked = true;
    markedObjects.push_back(&object);
}

void Lives::Mark(Component& component) {
    if (component.isMarked || component.IsGone()) return;
    component.isMarked = true;
    markedComponents.push_back(&component);
}

void Lives::Collect(SceneObject& object, std::vector<SceneObject*>& into) const {
    into.push_back(&object);
    for (SceneObject* child : object.children) Collect(*child, into);
}

void Lives::End(SceneObject& top) {
    if (top.isBeingDestroyed || top.IsGone()) return;
    // While this is above zero, HasMarked() is true, so Settle and StartDue also ask IsDoomed()
    // before they begin anything.
    ++ending;
    if (top.isActive) app.ForServices([&](Service& service) { service.OnLeaving(top); });

    std::vector<SceneObject*> tree;
    Collect(top, tree);
    for (SceneObject* object : tree) {
        object->isBeingDestroyed = true;
        object->isActive = false;
    }
    // Components are reached by index: a callback may still add one, which then only waits to be freed.
    const auto forEachComponent = [&](auto function) {
        for (std::size_t at = 0; at < tree.size(); ++at) {
            for (std::size_t i = 0; i < tree[at]->components.size(); ++i) function(*tree[at]->components[i]);
        }
    };
    // Two passes, so the whole tree has heard OnDisabled before the first OnDestroyed.
    forEachComponent([&](Component& component) {
        if (component.isRunning) Switch(component, false);
        if (component.routines > 0) app.scheduler->StopAll(component);
    });
    forEachComponent([&](Component& component) { TellEnd(component); });
    --ending;
    if (top.IsGone()) return; // a callback destroyed an object above it, and this one with it

    std::erase(top.parent ? top.parent->children : roots, &top);
    // Collected anew, because the callbacks may have added children or moved them in or out.
    tree.clear();
    Collect(top, tree);
    for (SceneObject* object : tree) {
        for (const auto& component : object->components) Forget(*component);
        cells.End(*object);
        deadObjects.push_back(object);
    }
    hasDead = true;
}

void Lives::TellEnd(Component& component) {
    if (!component.wasCreated || component.wasEnded) return;
    // Set before the call, so OnDestroyed comes at most once even if it ends its own component
    // again. One that never heard OnCreated does not hear this either.
    component.wasEnded = true;
    Guard(component, [&] { component.OnDestroyed(); });
}

void Lives::End(Component& component) {
    if (component.IsGone()) return;
    SceneObject& object = *component.object;
    if (component.isRunning) Switch(component, false);
    if (component.routines > 0) app.scheduler->StopAll(component);
    TellEnd(component);
    if (component.IsGone()) return; // its own callback destroyed the whole object
    Forget(component);
    const auto place = std::find_if(object.components.begin(), object.components.end(),
                                    [&](const auto& owned) { return owned.get() == &component; });
    // Ownership moves away before the empty place is erased, so the component outlives its own
    // callback and any list that still names it.
    deadComponents.push_back(std::move(*place));
    object.components.erase(place);
    hasDead = true;
}

void Lives::Forget(Component& component) {
    component.isReady = false;
    component.isRunning = false;
    cells.End(component);
}

void Lives::EndMarked() {
    // Callbacks may mark more while these end, so it repeats until both lists are empty.
    // Components of an object that has ended are gone by then and are passed over.
    while (!markedObjects.empty() || !markedComponents.empty()) {
        for (std::size_t i = 0; i < markedObjects.size(); ++i) End(*markedObjects[i]);
        markedObjects.clear();
        for (std::size_t i = 0; i < markedComponents.size(); ++i) End(*markedComponents[i]);
        markedComponents.clear();
    }
}

void Lives::EndScene(bool withKept) {
    for (std::size_t i = 0; i < roots.size();) {
        if (roots[i]->isKept && !withKept) {
            ++i;
        } else {
            // End takes the root out of the list, so the same index then holds the next one.
            End(*roots[i]);
        }
    }
    EndMarked();
}

void Lives::FreeMemory() {
    if (hasDead) {
        const auto isGone = [](const Component* component) { return component->IsGone(); };
        // The lists must drop the dead before their memory goes, since the test reads the
        // component itself. Pinned ones leave the lists too, but their memory waits for a later
        // call.
        for (auto& list : called) std::erase_if(list, isGone);
        std::erase_if(toStart, isGone);
        hasDead = false;
    }
    // Components first: freeing one may let go of its object.
    std::erase_if(deadComponents, [](const auto& component) { return component->pins == 0; });
    std::erase_if(deadObjects, [](SceneObject* object) {
        if (object->pins > 0) return false;
        delete object;
        return true;
    });
}

} // namespace engine
