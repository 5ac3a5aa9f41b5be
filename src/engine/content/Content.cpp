/*
 * Turns names of files into templates and assets, and keeps them. `Read` makes an entry in
 * `loaded` at the first use; a JSON file becomes either a settings asset, whose fields are read at
 * once, or a template, whose objects are built first while its fields wait in `unfinished`.
 * `LoadTemplate` and `LoadAsset` end with `FinishAll`, so their callers get templates with their
 * fields read. `prototypes` leads from a template's top object to its prototype and must change
 * together with the entries that own them.
 */
#include "engine/content/Content.h"

#include "engine/content/Prototype.h"
#include "engine/content/TemplateReader.h"
#include "engine/content/TextAsset.h"
#include "engine/core/App.h"

namespace engine {

namespace {
std::shared_ptr<TextAsset> ReadText(const std::string& bytes) { return std::make_shared<TextAsset>(TextAsset{bytes}); }
} // namespace

Content::Content() : app(App::Current()) {
    types.AddFile<&ReadText>("txt");
    if (app.options.contentFolder.empty()) return;
    // With bundles only the built-in part comes from the content folder; an empty part sets no
    // such limit.
    const std::string_view part = app.options.hasBundles ? ContentFiles::BUILT_IN : std::string_view();
    for (const std::string& name : files.AddFolder(app.options.contentFolder, part)) {
        AddError(fmt::format("content/{}: two files share this name", name));
    }
}

Content::~Content() {
    for (const auto& [object, prototype] : prototypes) DestroyNow(*const_cast<SceneObject*>(object));
    for (const auto& [name, each] : loaded) LetGo(each);
    for (const Entry& each : forgotten) LetGo(each);
}

// Overwrites each field with that of a freshly made asset, which drops the references it held.
// Entries without `info` are not settings assets and have no fields to clear.
void Content::LetGo(const Entry& settings) {
    if (!settings.info) return;
    const std::shared_ptr<void> empty = settings.info->makeAsset("");
    for (const Field& field : settings.info->fields) {
        field.type->Copy(field.In(settings.asset.get()), field.In(empty.get()));
    }
}

void Content::AddError(std::string error) {
    Log::Error("{}", error);
    errors.push_back(std::move(error));
}

SceneObject* Content::LoadTemplate(std::string_view name) {
    auto& content = App::Current().Use<Content>();
    const ContentFiles::File* file = content.files.Find(name);
    const Prototype* prototype = file ? content.HandOut(*file) : nullptr;
    content.FinishAll();
    return prototype ? prototype->objects.front().object : nullptr;
}

std::shared_ptr<void> Content::LoadAsset(std::string_view name, const std::type_info& type) {
    auto& content = App::Current().Use<Content>();
    const ContentFiles::File* file = content.files.Find(name);
    std::shared_ptr<void> asset = file ? content.FindAsset(*file, type) : nullptr;
    content.FinishAll();
    return asset;
}

void Content::LogOtherType(std::string_view name, const std::type_info& type) {
    if (!App::Current().Use<Content>().files.Find(name)) return;
    Log::Error("The file \"{}\" holds no {}", name, ShortNameOf(type));
}

void Content::AtNextFrame(std::function<void()> load) {
    App::Current().Use<Content>().later.push_back(std::move(load));
}

void Content::OnDeliver() {
    // The list is taken out first: a load that calls `Later` again adds to the new list, which
    // runs at the next delivery and doesn't disturb this loop.
    for (const std::function<void()>& load : std::exchange(later, {})) {
        try {
            load();
        } catch (...) {
            LogCaught("load");
        }
    }
}

// The original of a loaded template has its prototype at hand. For another object one is made on
// the spot and dropped after the copy is built.
SceneObject& Content::CopyAsleep(SceneObject& original, SceneObject* parent) {
    App& app = original.HomeApp();
    auto& content = app.Use<Content>();
    const auto known = content.prototypes.find(&original);
    if (known != content.prototypes.end()) return *known->second->Build(app, parent).front();
    return *Prototype::Of(original, content.types).Build(app, parent).front();
}

void Content::Wake(SceneObject& copy) { copy.HomeApp().Wake(copy); }

const Prototype* Content::FindPrototype(const ContentFiles::File& file) { return Read(file).prototype.get(); }

const Prototype* Content::HandOut(const ContentFiles::File& file) {
    Entry& found = Read(file);
    // Keeps `ForgetSources` from destroying a template that someone outside refers to.
    found.isHandedOut = true;
    return found.prototype.get();
}

std::shared_ptr<void> Content::FindAsset(const ContentFiles::File& file, const std::type_info& type) {
    const Entry& found = Read(file);
    // A settings asset also fits when a base of its class is wanted; an asset of another file kind
    // must match the type exactly. A template has neither and gives null.
    const bool fits = found.info ? found.info->IsA(type) : found.type && *found.type == type;
    return fits ? found.asset : nullptr;
}

Content::Entry& Content::Read(const ContentFiles::File& file) {
    // The entry is placed before the file is read, so a file that leads back to itself finds it
    // instead of being read again without end. A failed read stays too and isn't repeated. Nested
    // reads may insert more: references into a `std::map` stay valid.
    const auto [place, isNew] = loaded.try_emplace(file.name);
    Entry& made = place->second;
    if (!isNew) return made;
    const std::string ownName = file.name.substr(file.name.rfind('/') + 1);
    if (file.type == "json") {
        ReadJsonFile(file, made);
    } else if (const Types::FileKind* kind = types.FindFileKind(file.type)) {
        const std::optional<std::string> bytes = file.Read();
        made.type = kind->type;
        made.asset = bytes ? kind->read(*bytes, ownName) : nullptr;
        if (!made.asset) AddError(fmt::format("content/{}: the file is damaged", file.Path()));
    }
    return made;
}

void Content::ReadJsonFile(const ContentFiles::File& file, Entry& made) {
    FileReader reader(*this, file);
    if (!reader.Parse()) return;

    const Value& whole = reader.Parsed().value;
    // A table with a single key that names a class with `makeAsset` is a settings asset.
    // Everything else is tried as a template.
    const ClassInfo* info = whole.IsTable() && whole.Size() == 1 ? types.Find(whole.AsTable().begin()->first) : nullptr;
    if (info && info->makeAsset) return ReadSettings(reader, *info, file.name.substr(file.name.rfind('/') + 1), made);

    auto prototype = std::make_unique<Prototype>();
    prototype->file = file.name;
    auto templateReader = std::make_unique<TemplateReader>(std::move(reader), *prototype);
    // `IsBeingBuilt` is true for the file just while its objects are built, so the mark must go
    // whether or not that succeeds.
    beingBuilt.insert(file.name);
    const bool isTemplate = templateReader->BuildObjects();
    beingBuilt.erase(file.name);
    if (!isTemplate) return;
    // These plain pointers stay good when `made` takes over the prototype below, since moving a
    // `unique_ptr` doesn't move what it owns.
    prototypes.emplace(prototype->objects.front().object, prototype.get());
    unfinished.push_back(prototype.get());
    made.prototype = std::move(prototype);
    made.reader = std::move(templateReader);
}

void Content::ReadSettings(FileReader& reader, const ClassInfo& info, const std::string& name, Entry& made) {
    made.info = &info;
    // Stored before any field is read, so a reference that leads back to this file already finds
    // the asset.
    made.asset = info.makeAsset(name);
    const ContentValue whole(reader.Parsed().value, reader.Lines(), reader);
    // The value under the class name, the only entry of the table.
    const ContentValue table = whole.Inside(0);
    // The asset remains in the entry with its defaults.
    if (!table.value.IsTable()) return table.WrongKind("a table");
    for (std::size_t i = 0; i < table.value.Size(); ++i) ReadField(info, made.asset.get(), table.Inside(i));
    for (const Field& field : info.fields) {
        if (field.type->FindMissing(field.In(made.asset.get()))) {
            table.Error(fmt::format("\"{}\" is needed", field.name));
        }
    }
    std::vector<std::string> faults;
    if (info.finishLoading) info.finishLoading(made.asset.get(), faults);
    for (const std::string& fault : faults) table.Error(fault);
}

void Content::Finish(const Prototype& prototype) {
    const auto place = loaded.find(prototype.file);
    if (place == loaded.end() || !place->second.reader) return;
    // Taken out of the entry before reading, so a second `Finish` for the same prototype returns
    // at once. The reader is freed at the end of this call.
    const std::unique_ptr<TemplateReader> reader = std::move(place->second.reader);
    reader->ReadFields();
}

void Content::FinishAll() {
    while (!unfinished.empty()) {
        const Prototype* next = unfinished.back();
        // Removed before it is finished, because reading fields may load further templates and add
        // them to the list. The loop ends when none of those are left either.
        unfinished.pop_back();
        Finish(*next);
    }
}

void Content::LoadEverything() {
    for (const auto& [name, file] : files.All()) {
        if (name.find('/') == std::string::npos || name.starts_with("server/")) continue; // plain data
        Read(file);
        FinishAll();
    }
}

// An unknown name and a file without noted uses both give an empty set.
std::set<std::string> Content::FilesUsedBy(std::string_view name) {
    if (const ContentFiles::File* file = files.Find(name)) {
        Read(*file);
        FinishAll();
        const auto found = uses.find(file->name);
        if (found != uses.end()) return found->second;
    }
    return {};
}

void Content::RemoveBundle(std::string_view bundle, bool withLoaded) {
    const std::string folder = fmt::format("{}/", bundle);
    // The map is sorted, so all names with this prefix lie in one run that starts here.
    for (auto at = loaded.lower_bound(folder); at != loaded.end() && at->first.starts_with(folder);) {
        // A file in a deeper folder belongs to another bundle: removing "gathmor" leaves
        // "gathmor/vehicles/Badger" alone.
        if (at->first.find('/', folder.size()) != std::string::npos) {
            ++at;
            continue;
        }
        if (at->second.prototype && withLoaded) {
            DestroyTemplate(*at->second.prototype);
        } else {
            // The prototype keeps its address and its place in `prototypes`, so its objects can
            // still be copied.
            forgotten.push_back(std::move(at->second));
        }
        at = loaded.erase(at);
    }
    files.RemoveBundle(bundle);
    // A count of 1 is the entry's own hold and 0 means no asset. Templates are kept.
    std::erase_if(forgotten, [](const Entry& each) { return !each.prototype && each.asset.use_count() <= 1; });
}

// Destroys the objects only. The caller must then drop the entry, which still owns the prototype.
void Content::DestroyTemplate(const Prototype& prototype) {
    SceneObject* top = prototype.objects.front().object;
    prototypes.erase(top);
    DestroyNow(*top);
}

void Content::ForgetSources() {
    std::erase_if(loaded, [this](const auto& named) {
        const Entry& each = named.second;
        // Assets have no prototype and stay.
        if (!each.prototype || each.isHandedOut) return false;
        DestroyTemplate(*each.prototype);
        return true;
    });
}

int Content::ReleaseUnused() {
    const auto isUnused = [](const Entry& each) { return each.asset && each.asset.use_count() == 1; };
    const auto count = std::erase_if(loaded, [&](const auto& entry) { return isUnused(entry.second); }) +
                       std::erase_if(forgotten, isUnused);
    // Freeing an asset may release others. If "b" holds "a", the first pass meets "a" while it is
    // still held and frees only "b", the second frees "a", the third finds nothing: 1 + 1 + 0 = 2.
    return count == 0 ? 0 : static_cast<int>(count) + ReleaseUnused();
}

std::string Content::FileOf(const void* asset) const {
    for (const auto& [name, each] : loaded) {
        // Entries of templates have a null asset, so a null pointer would match the first of them
        // without this check.
        if (asset && each.asset.get() == asset) return name;
    }
    return {};
}

// Accepts the top object itself or any component on it, but nothing further down in the template.
std::string Content::FileOf(const Referable& topOfTemplate) const {
    for (const auto& [object, prototype] : prototypes) {
        const std::vector<Prototype::Part>& parts = prototype->objects.front().parts;
        const bool isPart = std::any_of(parts.begin(), parts.end(),
                                        [&](const Prototype::Part& part) { return part.component == &topOfTemplate; });
        if (object == &topOfTemplate || isPart) return prototype->file;
    }
    return {};
}

} // namespace engine
