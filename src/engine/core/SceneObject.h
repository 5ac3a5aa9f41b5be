#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Transform.h"

namespace engine {

class App;

enum class Keep { World, Local };

/// One thing in a scene: a name, a place, ordered children and the components that give it behaviour.
/// Made by `App::Create` or from content, ended by `Destroy`.
class SceneObject : public Transform {
public:
    ~SceneObject() override;

    std::string name;
    std::string tag;

    App& HomeApp() const { return app; }
    int Layer() const { return layer; }
    /// Whether a component that overrides a contact callback was ever added.
    bool HearsContacts() const { return hearsContacts; }
    void SetLayer(int number, bool withChildren = false);

    /// Its own switch; it lives only when all its ancestors are switched on too.
    void SetActive(bool active);
    bool IsSwitchedOn() const { return isSwitchedOn; }
    bool IsActive() const { return isActive; }

    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* newParent, Keep keep = Keep::World);
    SceneObject& Root();
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    /// In order, without those that are marked for destruction.
    std::vector<SceneObject*> Children() const;
    int ChildCount() const;
    SceneObject* Child(int index) const;
    /// A child by name or path "A/B", inactive ones too.
    SceneObject* Child(std::string_view path) const;
    /// First in the subtree by name or path: direct children first, then depth first.
    SceneObject* FindBelow(std::string_view name) const;
    bool IsBelow(const SceneObject& ancestor) const;
    /// This object and all below it, those marked for destruction too.
    template <class Function>
    void ForTree(const Function& function) {
        function(*this);
        for (SceneObject* child : children) child->ForTree(function);
    }

    template <class T>
    T& Add() {
        auto component = std::make_unique<T>();
        T& added = *component;
        Attach(std::move(component), CALLBACKS_OF<T>);
        return added;
    }
    /// Adds a component that was made elsewhere, as content does.
    void Attach(std::unique_ptr<Component> component, const Callbacks& callbacks);

    /// By concrete type, base or interface; null when there is none.
    template <class T>
    T* Get() const {
        for (const auto& component : components) {
            if (!component->IsLeaving()) {
                if (auto* found = dynamic_cast<T*>(component.get())) return found;
            }
        }
        return nullptr;
    }
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T>
    std::vector<T*> GetAll() const {
        std::vector<T*> all;
        Collect(all);
        return all;
    }
    /// On this object or the first one below it that has one, depth first.
    template <class T>
    T* GetBelow(bool inactiveToo = false) const {
        if (T* found = Get<T>()) return found;
        for (SceneObject* child : children) {
            if (child->IsMarked() || !(inactiveToo || child->IsSwitchedOn())) continue;
            if (T* found = child->GetBelow<T>(inactiveToo)) return found;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllBelow(bool inactiveToo = false) const {
        std::vector<T*> all;
        CollectBelow(all, inactiveToo);
        return all;
    }
    /// On this object or its nearest ancestor that has one.
    template <class T>
    T* GetAbove() const {
        for (const SceneObject* at = this; at; at = at->parent) {
            if (T* found = at->Get<T>()) return found;
        }
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    /// Marked by `Destroy`, itself and not only through an ancestor.
    bool IsMarked() const { return isMarked; }
    bool IsDoomed() const;

private:
    friend class App;
    friend class Component;
    friend class Lives;
    friend class Pin;
    friend void Destroy(SceneObject&);
    friend void DestroyNow(SceneObject&);
    friend void KeepAcrossScenes(SceneObject&);
    SceneObject(App& app, std::string name);

    template <class T>
    void Collect(std::vector<T*>& all) const {
        for (const auto& component : components) {
            if (component->IsLeaving()) continue;
            if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        }
    }
    template <class T>
    void CollectBelow(std::vector<T*>& all, bool inactiveToo) const {
        Collect(all);
        for (SceneObject* child : children) {
            if (!child->IsMarked() && (inactiveToo || child->IsSwitchedOn())) child->CollectBelow(all, inactiveToo);
        }
    }

    App& app;
    std::vector<std::unique_ptr<Component>> components;
    int layer = 0;
    int pins = 0; ///< waiting code that may still read this memory
    bool hearsContacts = false;
    bool isSwitchedOn = true;
    bool isActive = false; ///< switched on up to the root, and awake
    bool isAsleep = false; ///< built, but not yet woken: only set on the top of a sleeping tree
    bool isMarked = false;
    bool isBeingDestroyed = false;
    bool isKept = false; ///< a root that lives on when the scene changes
};

/// Marks it; it lives on until the end of the frame. Marking twice or marking none does nothing.
void Destroy(SceneObject& object);
void Destroy(Component& component);
template <class T>
void Destroy(const Ref<T>& target) {
    if (target) Destroy(*target);
}
/// The explicit exception: callbacks run inside this call. The memory still waits for the end of the frame.
void DestroyNow(SceneObject& object);
void DestroyNow(Component& component);

/// Keeps a root object, with its children, when the scene changes.
void KeepAcrossScenes(SceneObject& root);

} // namespace engine
