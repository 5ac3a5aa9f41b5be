// The first step: objects and components.
#include "engine/content/TemplateReader.h"

#include "engine/content/Content.h"
#include "engine/content/FieldTypes.h"
#include "engine/core/App.h"

namespace engine {

TemplateReader::TemplateReader(FileReader parsed, Prototype& prototype)
    : FileReader(std::move(parsed)), prototype(prototype) {}

// Reads the whole file into the draft before it creates any object, because later entries can
// still remove or change what came before. False means that the file holds no table and nothing
// was built.
bool TemplateReader::BuildObjects() {
    // The top is named after the file without folders: "Common/UI/Button" becomes "Button".
    draft.Top().name = file.name.substr(file.name.rfind('/') + 1);
    if (!Parsed().value.IsTable()) {
        AddError(Lines().line, "", "a table is expected");
        return false;
    }
    ReadObject(draft.Top(), Parsed().value, Lines());
    Build(draft.Top(), Prototype::NONE);
    return true;
}

// Fills one object of the draft from its table and calls itself for children through ReadChild.
// `place` points to the object being read and is put back at the end, so that the outer object
// continues correctly.
void TemplateReader::ReadObject(DraftObject& object, const Value& table, const JsonLines& lines) {
    const DraftObject* outer = std::exchange(place, &object);
    const ContentValue whole(table, lines, *this);
    // "extends" is taken first wherever it stands in the table, since the other entries may change
    // what it brings.
    for (std::size_t i = 0; i < table.Size(); ++i) {
        const ContentValue entry = whole.Inside(i);
        if (entry.Key() == "extends") Extend(object, entry);
    }
    for (std::size_t i = 0; i < table.Size(); ++i) {
        const ContentValue entry = whole.Inside(i);
        const std::string_view key = entry.Key();
        if (key == "extends" || ReadProperty(object, entry)) continue;
        if (key.starts_with('/') || key.starts_with("+/")) {
            ReadChild(object, entry);
        } else {
            // Whatever is neither a property nor a child counts as a component; the index lets the
            // second step find the entry again.
            ReadPart(object, entry, i);
        }
    }
    place = outer;
}

// True means that the key was a property, even when its value was wrong; the caller must not try
// it as a component then.
bool TemplateReader::ReadProperty(DraftObject& object, const ContentValue& entry) {
    const std::string_view key = entry.Key();
    if (key == "at") {
        FieldTypeOf<glm::vec3>().Read(&object.position, entry);
    } else if (key == "rotation") {
        FieldTypeOf<glm::quat>().Read(&object.rotation, entry);
    } else if (key == "scale") {
        if (entry.value.IsNumber()) {
            // One number scales evenly: 2 becomes (2, 2, 2).
            object.scale = glm::vec3(entry.value.AsFloat());
        } else {
            FieldTypeOf<glm::vec3>().Read(&object.scale, entry);
        }
    } else if (key == "active") {
        FieldTypeOf<bool>().Read(&object.isActive, entry);
    } else if (key == "tag") {
        FieldTypeOf<std::string>().Read(&object.tag, entry);
    } else if (key == "layer") {
        // A negative result leaves the layer as it was, perhaps one from the extended template.
        if (const int layer = ReadLayer(entry); layer >= 0) object.layer = layer;
    } else {
        return false;
    }
    return true;
}

void TemplateReader::Extend(DraftObject& object, const ContentValue& entry) {
    if (object.isExtended) return entry.Error("it came with a template and can't extend another");
    if (!entry.value.IsText()) return entry.WrongKind("the name of a template");
    const ContentFiles::File* found = FindFile(entry);
    if (!found) return;
    // A file still under construction has led back to itself, so the circle has to end before
    // FindPrototype is asked for it.
    if (content.IsBeingBuilt(*found)) return entry.Error(fmt::format("\"{}\" extends itself", found->name));
    if (const Prototype* base = content.FindPrototype(*found)) {
        draft.Extend(object, *base, entry.lines.line);
    } else {
        entry.Error(fmt::format("\"{}\" is no template", entry.value.AsText()));
    }
}

// In an extended object "/Arm" changes what is there and "+/Arm" adds; in any other object both
// add.
void TemplateReader::ReadChild(DraftObject& object, const ContentValue& entry) {
    const std::string_view key = entry.Key();
    const bool isNew = key.starts_with('+');
    // Skips "+/" or "/", so both "+/Arm/Hand" and "/Arm/Hand" give "Arm/Hand".
    const std::string_view path = key.substr(isNew ? 2 : 1);
    const bool isPath = !path.empty() && !path.ends_with('/') && path.find("//") == std::string_view::npos;
    if (!isPath) return entry.Error("an object needs a name");
    if (!entry.value.IsTable() && !entry.value.IsNone()) return entry.WrongKind("a table");
    if (object.isExtended && !isNew) {
        ChangeChild(object, entry, path);
    } else {
        AddChild(object, entry, path);
    }
}

// Applies an entry to an object that an extended template brought. An empty value removes it, and
// a table is read on top of what it already has.
void TemplateReader::ChangeChild(DraftObject& object, const ContentValue& entry, std::string_view path) {
    const std::vector<DraftObject*> found = Draft::FindBelow(object, path);
    if (found.empty()) {
        NearestName nearest(path);
        Draft::ForEachBelow(object, [&](const DraftObject& below) { nearest.Consider(below.name); });
        AddError(
            entry.lines.line, "",
            fmt::format("the extended template has no \"{}\"{} (\"+/{}\" adds it)", path, nearest.Question(), path));
    } else if (DraftObject* child = Choose(entry, path, found)) {
        if (entry.value.IsNone()) {
            draft.Remove(*child);
        } else {
            ReadObject(*child, entry.value, entry.lines);
        }
    }
}

// Creates the object at the end of the path, along with those between that don't exist yet.
void TemplateReader::AddChild(DraftObject& object, const ContentValue& entry, std::string_view path) {
    if (entry.value.IsNone()) return entry.Error("there is nothing to remove");
    DraftObject* parent = &object;
    const std::size_t slash = path.rfind('/');
    // Inside an extended object the front of the path is searched for, not followed step by step:
    // "+/Arm/Hand" adds "Hand" to the one "Arm" that FindBelow gives. The path has no slash left
    // then and the loop below is passed over.
    if (slash != std::string_view::npos && object.isExtended) {
        parent = Choose(entry, path.substr(0, slash), Draft::FindBelow(object, path.substr(0, slash)));
        if (!parent) return;
        path.remove_prefix(slash + 1);
    }
    // "/A/B/C" goes through A and B here and leaves "C". Those it has to create are marked as
    // implied.
    for (std::size_t end = path.find('/'); end != std::string_view::npos; end = path.find('/')) {
        const std::string_view name = path.substr(0, end);
        path.remove_prefix(end + 1);
        DraftObject* between = parent->Child(name);
        if (!between) {
            between = &draft.Add(*parent, std::string(name));
            between->isImplied = true;
        }
        // The object between extends a template itself, so the rest of the path means something
        // inside that template.
        if (between->isExtended) return ChangeChild(*between, entry, path);
        parent = between;
    }
    DraftObject* child = parent->Child(path);
    // An implied object may still get an entry of its own, once; after that its name is taken.
    if (child && !child->isImplied) return entry.Error(fmt::format("\"{}\" is there already", path));
    if (!child) child = &draft.Add(*parent, std::string(path));
    child->isImplied = false;
    ReadObject(*child, entry.value, entry.lines);
}

// Adds, changes or removes a component. "+Light:left" splits into the key "Light" and the label
// "left". The field values aren't read yet, because the objects they may refer to don't exist
// before Build.
void TemplateReader::ReadPart(DraftObject& object, const ContentValue& entry, std::size_t placeInTable) {
    const bool isNew = entry.Key().starts_with('+') || !object.isExtended;
    const std::string_view name = entry.Key().substr(entry.Key().starts_with('+') ? 1 : 0);
    const std::string_view key = name.substr(0, name.find(':'));
    // Without a colon the key is the whole name, and the minimum then leaves an empty label
    // instead of starting past the end.
    const std::string_view label = name.substr(std::min(key.size() + 1, name.size()));
    const auto found = std::find_if(object.parts.begin(), object.parts.end(), [&](const DraftPart* known) {
        // A component whose class was replaced is found by its first name as well as by its
        // present class.
        return known->label == label && (known->key == key || known->info->name == key);
    });
    DraftPart* part = found == object.parts.end() ? nullptr : *found;
    if (isNew) {
        if (part) return entry.Error("it is there already; a label tells a further one apart");
        part = AddPart(object, entry, key, label);
    } else if (!part) {
        NearestName nearest(name);
        for (const DraftPart* known : object.parts) nearest.Consider(known->Name());
        AddError(
            entry.lines.line, "",
            fmt::format("the extended template has no \"{}\"{} (\"+{}\" adds it)", name, nearest.Question(), name));
    } else if (entry.value.IsNone()) {
        // Returns at once, as the part must not be used after its removal.
        return draft.Remove(*part);
    }
    if (!part) return;
    part->line = entry.lines.line;
    // Stores pointers to the parsed table and its lines, not a copy; both must stay in place until
    // TakeSetting reads them. Settings pile up in reading order, so a later one wins.
    part->settings.push_back({&entry.Outer()->value, &entry.Outer()->lines, placeInTable});
    // The class has to be settled in this step, since Build creates the component from it.
    ReplaceClass(*part, entry);
}

// Null after an error, which has been reported by then.
DraftPart* TemplateReader::AddPart(DraftObject& object, const ContentValue& entry, std::string_view key,
                                   std::string_view label) {
    if (entry.value.IsNone()) {
        entry.Error("there is nothing to remove");
        return nullptr;
    }
    const ClassInfo* info = FindComponent(entry, key);
    return info ? &draft.Add(object, *info, std::string(key), std::string(label)) : nullptr;
}

const ClassInfo* TemplateReader::FindComponent(const ContentValue& entry, std::string_view name) {
    const ClassInfo* info = content.types.Find(name);
    // A class without makeComponent can't be created, so it is refused and isn't suggested either.
    if (info && info->makeComponent) return info;
    NearestName nearest(name);
    for (const ClassInfo* known : content.types.All()) {
        if (known->makeComponent) nearest.Consider(known->name);
    }
    AddError(entry.lines.line, "", fmt::format("no component \"{}\"{}", name, nearest.Question()));
    return nullptr;
}

// An unknown class is reported and leaves the present one. The part keeps its key, so files can go
// on using the old name.
void TemplateReader::ReplaceClass(DraftPart& part, const ContentValue& entry) {
    if (!entry.value.IsTable()) return;
    for (std::size_t i = 0; i < entry.value.Size(); ++i) {
        const ContentValue replacement = entry.Inside(i);
        if (replacement.Key() != "class") continue;
        if (!replacement.value.IsText()) return replacement.WrongKind("the name of a component class");
        if (const ClassInfo* info = FindComponent(replacement, replacement.value.AsText())) part.info = info;
    }
}

// Creates the object and its components, then its children, so that parents stand before children
// in the prototype. Fields are left to ReadFields, as references can lead to objects that come
// later.
void TemplateReader::Build(DraftObject& object, int parent) {
    App& app = content.HomeApp();
    // The top has no parent and is created outside the scene; the others hang below it.
    object.object =
        object.parent ? &app.Create(object.name, object.parent->object) : &app.CreateOutsideScene(object.name);
    // Taken before the entry is appended, so it is the index that the entry gets.
    object.place = static_cast<int>(prototype.objects.size());
    SceneObject& made = *object.object;
    made.tag = object.tag;
    if (object.layer != Prototype::NONE) made.SetLayer(object.layer);
    made.SetLocalPosition(object.position);
    made.SetLocalRotation(object.rotation);
    made.SetLocalScale(object.scale);
    made.SetActive(object.isActive);
    // Objects and components share one count: a top with two components takes 0, 1 and 2, and the
    // next object takes 3.
    places.emplace(&made, places.size());

    Prototype::Object& plan = prototype.objects.emplace_back();
    plan.object = &made;
    plan.parent = parent;
    // Read right here, so the object that brought this one must have its place by now.
    plan.cameWith = object.cameWith ? object.cameWith->place : Prototype::NONE;
    plan.layer = object.layer;
    for (DraftPart* part : object.parts) {
        std::unique_ptr<Component> component = part->info->makeComponent();
        // Kept before the ownership moves into the object with Attach.
        part->component = component.get();
        places.emplace(part->component, places.size());
        made.Attach(std::move(component), *part->info->callbacks);
        plan.parts.push_back({part->info, part->component, part->key, part->label, {}});
        // ReadFields relies on this order.
        built.push_back(part);
    }
    // The recursion appends to prototype.objects, which can move its elements, so `plan` must not
    // be used from here on.
    for (DraftObject* child : object.children) Build(*child, object.place);
}

} // namespace engine
