// The second step: fields, and what their names refer to.
#include "engine/content/TemplateReader.h"
#include "engine/content/Call.h"
#include "engine/content/Content.h"

namespace engine {

namespace {

/// Points the references that a field brought from an extended template to what became of their targets.
class TargetTranslator final : public ReferenceVisitor {
public:
    // `targets` has one place for each reference of the field, in visiting order, and `now` tells
    // what stands at each place today. With {3, NONE, 5} the first reference is set to now[3], the
    // second stays as copied and the third is set to now[5].
    TargetTranslator(const std::vector<int>& targets, const std::vector<Referable*>& now)
        : next(targets.begin()), now(now) {}
    void Visit(void* reference, const ReferenceType& type) override {
        const int place = *next++;
        // It led out of the extended template, so the copied pointer is still right.
        if (place == Prototype::NONE) return;
        Referable* target = now[static_cast<std::size_t>(place)];
        // A target that was removed is null here and clears the reference without a word; only one
        // of an unfitting class is remembered as lost.
        if (target && !type.Accepts(*target)) {
            lost = type.TargetName();
            target = nullptr;
        }
        type.Set(reference, target);
    }
    std::vector<int>::const_iterator next;
    const std::vector<Referable*>& now;
    std::string lost; ///< the class that a replaced component no longer is
};

/// A template that only serves to be extended may leave needed fields open.
bool IsOnlyExtended(std::string_view file) { return file.substr(file.rfind('/') + 1).starts_with('_'); }

// Keeps the order in which fields were first set. A null field is passed over, so callers needn't
// test what they looked up.
void AddOnce(std::vector<const Field*>& set, const Field* field) {
    if (field && std::find(set.begin(), set.end(), field) == set.end()) set.push_back(field);
}

} // namespace

void TemplateReader::ReadFields() {
    // Values are copied from the extended templates below, so their fields have to be complete
    // first.
    for (const Extension& extension : draft.Extensions()) content.Finish(*extension.base);
    // Build appended to `built` in the same order as to the objects and their parts, so one
    // iterator keeps step with both loops.
    auto part = built.begin();
    for (Prototype::Object& object : prototype.objects) {
        for (Prototype::Part& plan : object.parts) ReadPartFields(**part++, plan.fields);
    }
    // Faults are sought only after all parts have their fields.
    if (!IsOnlyExtended(file.name)) {
        for (const DraftPart* each : built) FindFaults(*each);
    }
}

// Takes the extended template's values first and the file's settings after them, so that what the
// file says wins.
void TemplateReader::ReadPartFields(DraftPart& part, std::vector<Prototype::SetField>& fields) {
    // `holder` is where relative paths in this part's values start, see FindObject.
    place = holder = part.object;
    std::vector<const Field*> set;
    if (part.original) TakeOriginal(part, set);
    for (const DraftPart::Setting& setting : part.settings) TakeSetting(part, setting, set);
    // The targets are determined last, because each setting may still have changed where a
    // reference leads.
    for (const Field* field : set) {
        fields.push_back({field, FindTargets(field->In(part.component), *field->type, places)});
    }
}

void TemplateReader::TakeOriginal(DraftPart& part, std::vector<const Field*>& set) {
    // Indexed by the places in the extended template, as are the targets stored with its fields.
    const std::vector<Referable*> now = part.extension->Targets();
    for (const Prototype::SetField& original : part.original->fields) {
        // After a change of class the Field belongs to another ClassInfo, so it is looked up again
        // by name; it is kept only if its type is the same too.
        const Field* field =
            part.info == part.original->info ? original.field : part.info->FindField(original.field->name);
        if (!field || field->type != original.field->type) continue; // another class took its place
        void* value = field->In(part.component);
        const auto* reference = dynamic_cast<const ReferenceType*>(field->type);
        // Has to be asked before the copy, while the field is as constructed: a reference that is
        // reported missing then is one that must be set.
        const bool isNeeded = reference && field->type->FindMissing(value);
        field->type->Copy(value, original.field->In(part.original->component));
        // Empty means that no reference stays inside the extended template, so the plain copy is
        // enough.
        if (!original.targets.empty()) {
            TargetTranslator translator(original.targets, now);
            field->type->Visit(value, translator);
            if (!translator.lost.empty()) {
                AddError(
                    part.line, part.Name(),
                    fmt::format("\"{}\" pointed to a {}, which another class replaced", field->name, translator.lost));
            }
        }
        // Remembers needed references that the extended template had set, or was allowed to leave
        // open, so that FindFaults can report those whose target is gone.
        if (isNeeded && (reference->Get(original.field->In(part.original->component)) ||
                         IsOnlyExtended(part.extension->base->file))) {
            part.inherited.push_back(field);
        }
        AddOnce(set, field);
    }
}

// Reads one entry of the file into the component, found again through the table and index that
// ReadPart stored.
void TemplateReader::TakeSetting(DraftPart& part, const DraftPart::Setting& setting, std::vector<const Field*>& set) {
    const ContentValue table(*setting.table, *setting.lines, *this);
    const ContentValue entry = table.Inside(setting.place);
    if (!entry.value.IsTable()) {
        // A bare value instead of a table goes to the first field of the class.
        if (part.info->fields.empty()) return entry.Error("it has no field that could be set");
        const Field& first = part.info->fields.front();
        first.type->Read(first.In(part.component), entry);
        return AddOnce(set, &first);
    }
    for (std::size_t i = 0; i < entry.value.Size(); ++i) {
        const ContentValue value = entry.Inside(i);
        // "class" is no field; ReplaceClass dealt with it in the first step.
        if (value.Key() != "class") AddOnce(set, ReadField(*part.info, part.component, value));
    }
}

void TemplateReader::FindFaults(const DraftPart& part) {
    place = part.object;
    for (const Field& field : part.info->fields) {
        const auto missing = field.type->FindMissing(field.In(part.component));
        if (!missing) continue;
        // The same class in an extended template that is checked itself has the same gap, so it
        // isn't reported twice.
        const bool isOldFault = part.original && !IsOnlyExtended(part.extension->base->file) &&
                                part.original->info == part.info &&
                                field.type->FindMissing(field.In(part.original->component));
        if (isOldFault) continue; // named with the extended template
        // Joins the field to the path of the gap inside it: "" gives "icon", "[2]" gives
        // "items[2]" and "size" gives "box.size".
        const std::string_view dot = missing->empty() || missing->front() == '[' ? "" : ".";
        AddError(part.line, part.Name(), fmt::format("\"{}{}{}\" is needed", field.name, dot, *missing));
    }
    for (const Field* field : part.inherited) {
        const auto& type = dynamic_cast<const ReferenceType&>(*field->type);
        const void* value = field->In(part.component);
        // Passes over references that have a target again, and those that FindMissing still
        // reports, which are the business of the loop above.
        if (type.Get(value) || type.FindMissing(value)) continue;
        AddError(part.line, part.Name(), fmt::format("\"{}\" is needed, but its target was removed", field->name));
    }
    if (!part.info->findFaults) return;
    std::vector<std::string> faults;
    part.info->findFaults(*part.component, faults);
    for (const std::string& fault : faults) AddError(part.line, part.Name(), fault);
}

// Accepts a single match. None or several are an error at the name, and the result is null; of
// several, the first two are shown.
DraftObject* TemplateReader::Choose(const ContentValue& name, std::string_view path,
                                    const std::vector<DraftObject*>& found) {
    if (found.size() == 1) return found.front();
    if (found.empty()) {
        NearestName nearest(path);
        Draft::ForEachBelow(draft.Top(), [&](const DraftObject& object) { nearest.Consider(object.name); });
        name.Error(fmt::format("no object \"{}\"{}", path, nearest.Question()));
    } else {
        name.Error(fmt::format("\"{}\" can be {} or {}", path, found[0]->Path(), found[1]->Path()));
    }
    return nullptr;
}

// Knows three forms: nothing or "." is the object being read, a path without a leading slash is
// searched nearest to it, and one with a slash is followed from the top, child by child. A lone
// "/" is the top itself.
DraftObject* TemplateReader::FindObject(const ContentValue& name, std::string_view path) {
    if (path == "." || path.empty()) return holder;
    if (!path.starts_with('/')) return Choose(name, path, Draft::FindNearest(*holder, path));
    DraftObject* at = &draft.Top();
    for (std::string_view rest = path.substr(1); at && !rest.empty();) {
        const std::string_view next = rest.substr(0, rest.find('/'));
        // Drops the name and its slash. In "Arm/Hand" that is 4 characters, then for "Hand" the
        // minimum keeps it at 4, as no slash follows.
        rest.remove_prefix(std::min(next.size() + 1, rest.size()));
        at = at->Child(next);
    }
    // The empty list makes Choose report the path and return null.
    return at ? at : Choose(name, path, {});
}

// In "Door:left" the object is "Door" and the label "left"; ":left" means the object being read.
// Without a label the object itself is tried before its components, and the first component that
// fits is taken.
Referable* TemplateReader::FindTarget(const ContentValue& name, const ReferenceType& type) {
    const std::string_view text = name.value.AsText();
    const std::size_t colon = text.rfind(':');
    const std::string_view label = colon == std::string_view::npos ? std::string_view() : text.substr(colon + 1);
    const DraftObject* object = FindObject(name, text.substr(0, colon));
    if (!object) return nullptr;
    if (label.empty() && type.Accepts(*object->object)) return object->object;
    for (const DraftPart* part : object->parts) {
        if ((label.empty() || part->label == label) && type.Accepts(*part->component)) return part->component;
    }
    name.Error(fmt::format("\"{}\" has no {}", text, type.TargetName()));
    return nullptr;
}

// In "Door:Lock.Open" the object is "Door", the class "Lock" and the operation "Open". Without a
// colon the component is searched for by its class alone. An empty Call is returned after any
// error.
Call TemplateReader::FindCall(const ContentValue& name) {
    const std::string_view text = name.value.AsText();
    const std::size_t colon = text.rfind(':');
    const std::string_view function = colon == std::string_view::npos ? text : text.substr(colon + 1);
    const std::size_t dot = function.find('.');
    if (dot == std::string_view::npos) {
        name.WrongKind("an operation like \"Class.Operation\"");
        return {};
    }
    const std::string_view className = function.substr(0, dot);
    const std::string_view operationName = function.substr(dot + 1);
    const ClassInfo* info = content.types.Find(className);
    const Operation* operation = info ? info->FindOperation(operationName) : nullptr;
    // Needs no component, so an object named before the colon isn't even looked up.
    if (operation && operation->isStatic) return {operation, nullptr};

    const DraftPart* part = nullptr;
    if (colon == std::string_view::npos) {
        part = FindPartOfClass(name, className);
    } else if (const DraftObject* object = FindObject(name, text.substr(0, colon))) {
        const auto found = std::find_if(object->parts.begin(), object->parts.end(),
                                        [&](const DraftPart* known) { return known->info->IsA(className); });
        if (found != object->parts.end()) part = *found;
        if (!part) name.Error(fmt::format("\"{}\" has no {}", text.substr(0, colon), className));
    }
    if (!part) return {};
    // Looked up anew in the class of the component, which may be derived from the named one.
    operation = part->info->FindOperation(operationName);
    if (operation) return {operation, part->component};
    NearestName nearest(operationName);
    for (const Operation& known : part->info->operations) nearest.Consider(known.name);
    name.Error(fmt::format("{} has no operation \"{}\"{}", className, operationName, nearest.Question()));
    return {};
}

// Widens the search step by step: the object being read and all below it, then its parent with all
// below that, up to the top. It stops at the first step that finds anything, and two finds in the
// same step are an error.
DraftPart* TemplateReader::FindPartOfClass(const ContentValue& name, std::string_view className) {
    std::vector<DraftPart*> found;
    const auto look = [&](const DraftObject& object) {
        for (DraftPart* part : object.parts) {
            if (part->info->IsA(className)) found.push_back(part);
        }
    };
    for (DraftObject* at = holder; at && found.empty(); at = at->parent) {
        look(*at);
        if (found.empty()) Draft::ForEachBelow(*at, look);
    }
    if (found.size() == 1) return found.front();
    if (found.empty()) {
        NearestName nearest(className);
        for (const ClassInfo* known : content.types.All()) nearest.Consider(known->name);
        // If the class exists and is only absent here, the nearest name would be the same name
        // again, so no question is added.
        name.Error(fmt::format("no {} here{}", className, nearest.Best() == className ? "" : nearest.Question()));
    } else {
        name.Error(
            fmt::format("{} can be that of {} or {}", className, found[0]->object->Path(), found[1]->object->Path()));
    }
    return nullptr;
}

} // namespace engine
