#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/content/ClassInfo.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dItem;
class Ui2dScrollArea;
} // namespace engine

namespace game {

/// Routes the clicks of the hangar's buttons by the names of their objects: a button's item calls
/// "GUIController.ButtonClick". Registrations last one hangar visit.
class GUIController : public engine::Component, public Singleton<GUIController, SecondCopy::LosesComponent> {
public:
    using ButtonHandler = engine::Handler<const std::string&>;

    /// A handler that is added twice is called twice.
    static void ListenButtonClick(const std::string& name, const ButtonHandler& handler);
    static void RemoveButtonClickListener(const std::string& name, const ButtonHandler& handler);
    static void ButtonClick(engine::Ui2dItem& item);

    /// One step of a list towards a place between 0 and 1; plus 2 jumps there. Returns the value for the next frame, -1
    /// when there is nothing left to do.
    static float ScrollPanel(engine::Ui2dScrollArea& panel, float scrollValue);

    /// The reference that content set, else the component of the object at this path.
    template <class T>
    static engine::Ref<T> CheckReferentObject(const engine::SceneObject& parent, std::string_view path,
                                              const engine::Ref<T>& field, bool verbose = true) {
        if (field) return field;
        const engine::SceneObject* object = parent.Child(path);
        if (!object) {
            if (verbose) engine::Log::Error("\"{}\" not found!", path);
            return nullptr;
        }
        T* component = object->Get<T>();
        if (!component) {
            engine::Log::Error("Cannot find component \"{}\" in \"{}\"!", engine::ShortNameOf(typeid(T)), path);
        }
        return component;
    }

    static constexpr float halfScreenWidth = engine::Ui2dCamera::NATIVE_SIZE.x / 2; ///< interface units

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(GUIController, (engine::Component), (ButtonClick), (), ())

private:
    std::map<std::string, engine::Event<const std::string&>, std::less<>> buttonClicks;
};

} // namespace game
