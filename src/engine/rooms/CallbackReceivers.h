/*
 * Keeps a list of objects without duplicates through Add, and calls one callback on all their
 * RoomCallbacks components, dropping destroyed objects first.
 */
#pragma once
#include "engine/core/Lives.h"
#include "engine/rooms/RoomCallbacks.h"

namespace engine {

/// The objects whose components hear the realtime service, in the order added.
class CallbackReceivers {
public:
    void Add(SceneObject& object) {
        if (std::find(objects.begin(), objects.end(), &object) == objects.end()) objects.emplace_back(&object);
    }
    void Remove(SceneObject& object) { std::erase(objects, &object); }
    void Replace(const std::vector<SceneObject*>& all) { objects.assign(all.begin(), all.end()); }

    template <class... Params, class... Args>
    void Tell(void (RoomCallbacks::*callback)(Params...), const Args&... args) {
        std::erase_if(objects, [](const auto& object) { return !object; });
        // An object removed during the round therefore still hears this call, and one added hears
        // only the next.
        const std::vector<Ref<SceneObject>> told = objects; // a callback may change the list
        for (const Ref<SceneObject>& object : told) {
            if (!object) continue;
            for (RoomCallbacks* component : object->GetAll<RoomCallbacks>()) {
                // Asked again for each component, as the one before may have destroyed the object.
                if (object) Guard(dynamic_cast<Component&>(*component), [&] { (component->*callback)(args...); });
            }
        }
    }

private:
    std::vector<Ref<SceneObject>> objects;
};

} // namespace engine
