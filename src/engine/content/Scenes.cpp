/*
 * Finds scene prototypes by name or number and turns them into woken objects. Load only queues a
 * request: a replacing one waits in `next` for Change, an additive one in `joining` for OnDeliver.
 * Both empty their queue before they work on it, call Build, raise the events and finish the
 * request's load. `present` collects the names that were built, so that the following Change can
 * report them as unloaded.
 */
#include "engine/content/Scenes.h"

#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/content/Prototype.h"
#include "engine/core/App.h"
#include "engine/text/Compare.h"

namespace engine {

namespace {
/// The built-in scenes in the order of their numbers: the file "resources/scenes".
struct SceneList {
    std::vector<std::string> scenes;

    BOOST_DESCRIBE_CLASS(SceneList, (), (scenes), (), ())
};

// Without a slash rfind gives npos, and npos + 1 is 0, so the whole name stays.
std::string_view WithoutFolders(std::string_view name) { return name.substr(name.rfind('/') + 1); }
} // namespace

Scenes::Scenes() : app(App::Current()) { app.Use<Content>().types.Add<SceneList>(); }

Scenes& Scenes::Current() { return App::Current().Use<Scenes>(); }
const std::string& Scenes::ActiveName() { return Current().active; }

int Scenes::ActiveIndex() {
    Scenes& scenes = Current();
    const std::vector<std::string>& list = scenes.List();
    // The entries may carry folders while the active name has none, so they are compared without
    // them.
    const auto found = std::ranges::find(list, scenes.active, WithoutFolders);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

const std::vector<std::string>& Scenes::List() {
    // Static, because a reference to it is returned.
    static const std::vector<std::string> none;
    const Asset<SceneList> list = Content::Load<SceneList>("resources/scenes");
    return list ? list->scenes : none;
}

const Prototype* Scenes::Find(std::string_view name) {
    auto& content = app.Use<Content>();
    // A scene's file has the name of its folder, which is written in lower case.
    const ContentFiles::File* file = content.files.Find(name);
    // An exact path found above wins. Otherwise "Levels/forest/Forest" is found for "Forest": the
    // last part equals the name, and its folder "forest" does so when case is ignored.
    for (const auto& [path, known] : content.files.All()) {
        if (file) break;
        const std::size_t slash = path.rfind('/');
        if (slash == std::string::npos || std::string_view(path).substr(slash + 1) != name) continue;
        const std::string_view folder = std::string_view(path).substr(0, slash);
        if (EqualsIgnoreCase(folder.substr(folder.rfind('/') + 1), name)) file = &known;
    }
    const Prototype* scene = file ? content.FindPrototype(*file) : nullptr;
    content.FinishAll();
    return scene;
}

SceneLoad Scenes::Load(int index, bool additive) {
    const std::vector<std::string>& list = Current().List();
    // A negative index becomes a huge number here, so the one comparison below rejects it too; the
    // made-up name then ends in the error for unknown scenes.
    const auto place = static_cast<std::size_t>(index);
    return Load(place < list.size() ? list[place] : fmt::format("number {}", index), additive);
}

SceneLoad Scenes::Load(std::string_view name, bool additive) {
    Scenes& scenes = Current();
    const Prototype* scene = scenes.Find(name);
    const SceneLoad load;
    if (!scene) {
        Log::Error("There is no scene \"{}\"", name);
        load.Finish(false);
        return load;
    }
    Request request{std::string(WithoutFolders(name)), scene, scene->objects.front().object, load};
    if (additive) {
        scenes.joining.push_back(std::move(request));
    } else {
        // Only one replacing scene can wait; the earlier request ends as not loaded.
        if (scenes.next) scenes.next->load.Finish(false);
        scenes.next = std::move(request);
        scenes.app.ChangeScene([&scenes] { scenes.Change(); });
    }
    return load;
}

void Scenes::Change() {
    // Taken out before any event is raised, so that a handler may ask for the next scene.
    const Request request = *std::exchange(next, std::nullopt);
    const std::string previous = std::exchange(active, request.name);
    for (const std::string& name : std::exchange(present, {})) unloaded.Raise(name);
    const bool hasCome = Build(request);
    activeChanged.Raise(previous, request.name);
    if (hasCome) loaded.Raise(request.name);
    request.load.Finish(hasCome);
    // Skipped while a handler above, or an additive load, has left another scene waiting.
    if (!next && joining.empty()) app.Use<Content>().ForgetSources();
}

void Scenes::OnDeliver() {
    // Requests that handlers add meanwhile go into the emptied list and wait for the next call.
    for (const Request& request : std::exchange(joining, {})) {
        const bool hasCome = Build(request);
        if (hasCome) loaded.Raise(request.name);
        request.load.Finish(hasCome);
    }
}

bool Scenes::Build(const Request& request) {
    if (!request.sleeping) {
        Log::Error("The bundle of the scene \"{}\" was removed before it began", request.name);
        return false;
    }
    present.push_back(request.name);
    // Build is evaluated once before the loop, so all roots exist before the first one wakes.
    for (SceneObject* root : request.scene->Build(app, nullptr, false)) app.Wake(*root);
    return true;
}

} // namespace engine
