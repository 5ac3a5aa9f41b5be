#pragma once
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/ContentLoad.h"
#include "engine/content/Template.h"
#include "engine/content/Types.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Service.h"

namespace engine {

/// What content makes of a name: a template for a component, an interface or `SceneObject`, otherwise an asset.
template <class T>
using Loaded = std::conditional_t<std::is_base_of_v<Referable, T>, Template<T>, Asset<T>>;

class FileReader;
class TemplateReader;
struct Prototype;

/// Scenes, templates and settings assets by the names of their files. A file is read at its first use and kept while
/// it is needed; its faults are log lines, the field keeps its default and the rest loads.
class Content : public Service {
public:
    /// Named by its path without the ending, "gathmor/vehicles/Badger", built-in ones also without "resources/". None
    /// when there is no such file; one of another type is logged.
    template <class T>
    static Loaded<T> Load(std::string_view name) {
        auto loaded = LoadIf<T>(name);
        if (!loaded) LogOtherType(name, typeid(T));
        return loaded;
    }
    /// None also when the file holds something else.
    template <class T>
    static Loaded<T> LoadIf(std::string_view name) {
        if constexpr (std::is_base_of_v<Referable, T>) {
            SceneObject* top = LoadTemplate(name);
            return top ? PartOfTop<T>(*top) : nullptr;
        } else {
            return std::static_pointer_cast<T>(LoadAsset(name, typeid(T)));
        }
    }
    /// Runs `load` at the start of the next frame.
    template <class Function>
    static auto Later(Function load) {
        ContentLoad<decltype(load())> loading;
        AtNextFrame([loading, load] { loading.Finish(load()); });
        return loading;
    }

    /// A living copy of a template or of another living thing, below `parent`. References inside lead into the copy.
    template <class T>
    requires std::is_polymorphic_v<T>
    static T& Instantiate(T& original, SceneObject* parent = nullptr) {
        return Awake<T>(CopyAsleep(ObjectOf(original), parent));
    }
    /// At a place in the world, which it has already when it is created.
    template <class T>
    requires std::is_polymorphic_v<T>
    static T& Instantiate(T& original, const glm::vec3& position, const glm::quat& rotation,
                          SceneObject* parent = nullptr) {
        SceneObject& copy = CopyAsleep(ObjectOf(original), parent);
        copy.SetPosition(position);
        copy.SetRotation(rotation);
        return Awake<T>(copy);
    }
    template <class T, class... Args>
    static T& Instantiate(const Ref<T>& original, const Args&... args) {
        return Instantiate(*original, args...);
    }
    /// The copy before it wakes: fields may still be set, then `App::Wake`.
    static SceneObject& CopyAsleep(SceneObject& original, SceneObject* parent = nullptr);

    /// A template whole, with all that it extends, one field a line: for comparing two of them. Empty when there is
    /// none.
    static std::string Show(std::string_view name);

    Content();
    ~Content() override;
    Content(const Content&) = delete;
    Content& operator=(const Content&) = delete;

    Types types;
    ContentFiles files;

    /// Faults found so far, "content/ui/Shop.json:40: …".
    const std::vector<std::string>& Errors() const { return errors; }
    /// Loads the files of all bundles, so that `Errors` names all faults.
    void LoadEverything();
    /// The files to which this one refers, without those to which they refer in turn.
    std::set<std::string> FilesUsedBy(std::string_view name);

    /// What was made from a bundle is forgotten: the next use reads its files anew. Objects and assets that are in use
    /// stay; with `withLoaded` references to its templates become none.
    void RemoveBundle(std::string_view bundle, bool withLoaded);
    /// Forgets assets that nobody holds, and then what only they held; how many there were.
    int ReleaseUnused();
    /// Forgets scenes, and templates that were only extended: what was made from them has its own copy of each field.
    void ForgetSources();
    void OnDeliver() override;

    // For the readers of files and for scenes.
    App& HomeApp() const { return app; }
    void AddError(std::string error);
    void NoteUse(const std::string& user, const std::string& used) { uses[user].insert(used); }
    bool IsBeingBuilt(const ContentFiles::File& file) const { return beingBuilt.contains(file.name); }
    /// Null when the file holds no template. Its fields may still be unread until `FinishAll`.
    const Prototype* FindPrototype(const ContentFiles::File& file);
    /// The same for one who keeps a reference to it: then it stays as long as its bundle.
    const Prototype* HandOut(const ContentFiles::File& file);
    std::shared_ptr<void> FindAsset(const ContentFiles::File& file, const std::type_info& type);
    void Finish(const Prototype& prototype);
    void FinishAll();
    std::string FileOf(const void* asset) const;
    std::string FileOf(const Referable& topOfTemplate) const;

private:
    struct Entry {
        std::unique_ptr<Prototype> prototype;
        std::unique_ptr<TemplateReader> reader; ///< until the fields are read
        std::shared_ptr<void> asset;
        const ClassInfo* info = nullptr; ///< of a settings asset
        const std::type_info* type = nullptr;
        bool isHandedOut = false;
    };

    static void AtNextFrame(std::function<void()> load);
    static void LogOtherType(std::string_view name, const std::type_info& type);
    static SceneObject* LoadTemplate(std::string_view name);
    static std::shared_ptr<void> LoadAsset(std::string_view name, const std::type_info& type);
    template <class T>
    static T* PartOfTop(SceneObject& top) {
        if constexpr (std::is_same_v<T, SceneObject>) {
            return &top;
        } else {
            return top.Get<T>();
        }
    }
    template <class T>
    static SceneObject& ObjectOf(T& original) {
        if constexpr (std::is_same_v<T, SceneObject>) {
            return original;
        } else {
            return dynamic_cast<Component&>(original).Object();
        }
    }
    template <class T>
    static T& Awake(SceneObject& copy) {
        T* part = PartOfTop<T>(copy);
        Wake(copy);
        return *part;
    }
    static void Wake(SceneObject& copy);

    /// Clears the fields of a settings asset: two that refer to each other would never be freed.
    static void LetGo(const Entry& settings);
    void DestroyTemplate(const Prototype& prototype);
    Entry& Read(const ContentFiles::File& file);
    void ReadJsonFile(const ContentFiles::File& file, Entry& loaded);
    static void ReadSettings(FileReader& reader, const ClassInfo& info, const std::string& name, Entry& loaded);

    App& app;
    std::map<std::string, Entry, std::less<>> loaded;
    std::vector<Entry> forgotten; ///< from removed bundles, but still in use
    std::map<const SceneObject*, const Prototype*> prototypes;
    std::set<std::string, std::less<>> beingBuilt;
    std::vector<const Prototype*> unfinished;
    std::map<std::string, std::set<std::string>, std::less<>> uses;
    std::vector<std::string> errors;
    std::vector<std::function<void()>> later;
};

} // namespace engine
