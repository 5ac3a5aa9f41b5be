#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/ContentLoad.h"
#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Service.h"

namespace engine {

class App;
struct Prototype;

/// Whether the scene came: not when there is none, or when another one was asked for before it could begin.
using SceneLoad = ContentLoad<bool>;

/// Changes from scene to scene, each a content file whose top holds the root objects. A scene is known by the name of
/// its file, without folders.
class Scenes : public Service {
public:
    /// Replaces the present scene at the end of this frame; an additive one joins it at the start of the next. An
    /// unknown scene is logged and leaves the present one.
    static SceneLoad Load(std::string_view name, bool additive = false);
    /// By its place in the built-in list of scenes.
    static SceneLoad Load(int index, bool additive = false);

    static const std::string& ActiveName(); ///< empty before the first scene
    static int ActiveIndex();               ///< in the built-in list; -1 when it is not there

    static Scenes& Current();
    Event<const std::string& /*name*/> loaded;   ///< after the scene's objects were created
    Event<const std::string& /*name*/> unloaded; ///< after they were destroyed
    Event<const std::string& /*previous*/, const std::string& /*active*/> activeChanged;

    Scenes();
    void OnDeliver() override;

private:
    struct Request {
        std::string name;
        const Prototype* scene = nullptr;
        Ref<SceneObject> sleeping; ///< its top: gone when its bundle was removed meanwhile
        SceneLoad load;
    };

    const Prototype* Find(std::string_view name);
    void Change();
    bool Build(const Request& request);
    const std::vector<std::string>& List();

    App& app;
    std::string active;
    std::vector<std::string> present; ///< the active scene and those that joined it
    std::optional<Request> next;
    std::vector<Request> joining;
};

} // namespace engine
