// The types that are made of other types, and references.
#include "engine/content/FieldTypes.h"

namespace engine {

// A value of the wrong kind or an unknown name is reported and leaves the field as it was.
void EnumType::Read(void* field, const ContentValue& from) const {
    if (!from.value.IsText()) return from.WrongKind("a name");
    const std::string& name = from.value.AsText();
    if (const auto value = table.Parse(name, {})) return set(field, *value);
    NearestName nearest(name);
    for (const auto& [known, value] : table.entries) nearest.Consider(known);
    from.Error(fmt::format("no value \"{}\"{}", name, nearest.Question()));
}

Value EnumType::Write(const void* field, const ContentNames& /*names*/) const { return table.NameOf(get(field)); }

// The list takes the length that content gives, then each item is read in its place. A faulty item
// is left to the inner type and doesn't stop those after it.
void ListType::Read(void* field, const ContentValue& from) const {
    if (!from.value.IsList()) return from.WrongKind("a list");
    Resize(field, from.value.Size());
    for (std::size_t i = 0; i < from.value.Size(); ++i) inner().Read(At(field, i), from.Inside(i));
}

Value ListType::Write(const void* field, const ContentNames& names) const {
    Value::List list;
    for (std::size_t i = 0; i < Size(field); ++i) {
        // `At` takes a pointer that isn't const; the item is only read here.
        list.push_back(inner().Write(At(const_cast<void*>(field), i), names));
    }
    return list;
}

void ListType::Visit(void* field, ReferenceVisitor& visitor) const {
    for (std::size_t i = 0; i < Size(field); ++i) inner().Visit(At(field, i), visitor);
}

namespace {
// Builds the path to a missing value from the inside out. "slots" and "[2]" make "slots[2]", "[2]"
// and "icon" make "[2].icon", and an empty inner path leaves the outer one alone.
std::string Joined(const std::string& outer, const std::string& inner) {
    return inner.empty() || inner[0] == '[' ? outer + inner : outer + '.' + inner;
}
} // namespace

// Stops at the first item that lacks something and puts its index before the path that the item
// gave.
std::optional<std::string> ListType::FindMissing(const void* field) const {
    for (std::size_t i = 0; i < Size(field); ++i) {
        const auto missing = inner().FindMissing(At(const_cast<void*>(field), i));
        if (missing) return Joined(fmt::format("[{}]", i), *missing);
    }
    return std::nullopt;
}

// Content can only fill keys that `Find` knows. Other keys are reported and skipped, and values
// whose keys content leaves out aren't touched.
void MapType::Read(void* field, const ContentValue& from) const {
    if (!from.value.IsTable()) return from.WrongKind("a table");
    for (std::size_t i = 0; i < from.value.Size(); ++i) {
        const ContentValue entry = from.Inside(i);
        if (void* value = Find(field, entry.Key())) {
            inner().Read(value, entry);
        } else {
            NearestName nearest(entry.Key());
            // Not every map has a table of names; without one the fault carries no suggestion from
            // here.
            if (names) {
                for (const auto& [name, number] : names->entries) nearest.Consider(name);
            }
            entry.UnknownKey("key", nearest);
        }
    }
}

Value MapType::Write(const void* field, const ContentNames& context) const {
    Value::Table table;
    ForEach(const_cast<void*>(field),
            [&](const std::string& key, void* value) { table[key] = inner().Write(value, context); });
    return table;
}

void MapType::Visit(void* field, ReferenceVisitor& visitor) const {
    ForEach(field, [&](const std::string&, void* value) { inner().Visit(value, visitor); });
}

std::optional<std::string> MapType::FindMissing(const void* field) const {
    std::optional<std::string> missing;
    ForEach(const_cast<void*>(field), [&](const std::string& key, void* value) {
        // `ForEach` can't be left early, so the entries after the first find are passed over.
        // Otherwise a later one would overwrite it.
        if (missing) return;
        missing = inner().FindMissing(value);
        if (missing) missing = Joined(key, *missing);
    });
    return missing;
}

// None empties the field. Anything else gets a place from `Make` first, which the inner type then
// reads into.
void OptionalType::Read(void* field, const ContentValue& from) const {
    if (from.value.IsNone()) return Reset(field);
    inner().Read(Make(field), from);
}

Value OptionalType::Write(const void* field, const ContentNames& names) const {
    const void* value = Get(const_cast<void*>(field));
    return value ? inner().Write(value, names) : Value();
}

void OptionalType::Visit(void* field, ReferenceVisitor& visitor) const {
    if (void* value = Get(field)) inner().Visit(value, visitor);
}

// An empty optional counts as complete; only a value that is there can lack something.
std::optional<std::string> OptionalType::FindMissing(const void* field) const {
    const void* value = Get(const_cast<void*>(field));
    return value ? inner().FindMissing(value) : std::nullopt;
}

// Members that the table doesn't name keep what they had, and an unknown key is reported by
// `ReadField` without stopping the rest.
void StructType::Read(void* field, const ContentValue& from) const {
    if (!from.value.IsTable()) return from.WrongKind("a table");
    for (std::size_t i = 0; i < from.value.Size(); ++i) ReadField(info(), field, from.Inside(i));
}

Value StructType::Write(const void* field, const ContentNames& names) const {
    Value::Table table;
    for (const Field& member : info().fields) {
        // Fields of the base come first, so a derived class that describes a name anew replaces
        // the base's entry. That matches `FindField`, which searches from the end.
        table.insert_or_assign(std::string(member.name), member.type->Write(member.In(field), names));
    }
    return table;
}

void StructType::Visit(void* field, ReferenceVisitor& visitor) const {
    for (const Field& member : info().fields) member.type->Visit(member.In(field), visitor);
}

std::optional<std::string> StructType::FindMissing(const void* field) const {
    for (const Field& member : info().fields) {
        if (const auto missing = member.type->FindMissing(member.In(field))) {
            // With a member "style" whose type reports "[1].icon", the path becomes
            // "style[1].icon".
            return Joined(std::string(member.name), *missing);
        }
    }
    return std::nullopt;
}

// None clears the reference, while a target that isn't found leaves the field unchanged.
void ReferenceType::Read(void* field, const ContentValue& from) const {
    if (from.value.IsNone()) return Set(field, nullptr);
    if (!from.value.IsText()) return from.WrongKind("a name");
    if (Referable* target = from.reader.FindTarget(from, *this)) Set(field, target);
}

Value ReferenceType::Write(const void* field, const ContentNames& names) const {
    const Referable* target = Get(field);
    return target ? Value(names.PathOf(*target, *this)) : Value();
}

// Stores through `top`, the reference type for the template's top, but looks the name up as a
// template and not as a target. `Write` gives the file's name back.
void TemplateType::Read(void* field, const ContentValue& from) const {
    if (from.value.IsNone()) return top.Set(field, nullptr);
    if (!from.value.IsText()) return from.WrongKind("the name of a template");
    if (Referable* found = from.reader.FindTemplate(from, top)) top.Set(field, found);
}

Value TemplateType::Write(const void* field, const ContentNames& names) const {
    const Referable* target = top.Get(field);
    return target ? Value(names.FileOf(*target)) : Value();
}

// As with references, none clears the field and a failed search leaves it alone.
void AssetType::Read(void* field, const ContentValue& from) const {
    if (from.value.IsNone()) return Set(field, nullptr);
    if (!from.value.IsText()) return from.WrongKind("the name of a file");
    if (auto asset = from.reader.FindAsset(from, type)) Set(field, std::move(asset));
}

Value AssetType::Write(const void* field, const ContentNames& names) const {
    const void* asset = Get(field);
    return asset ? Value(names.FileOf(asset)) : Value();
}

// Splits at the last colon: "uiAtlas:window" has the asset type read "uiAtlas" and keeps "window"
// as the part. A text without a colon sets only the part and leaves the asset as it was.
void PartType::Read(void* field, const ContentValue& from) const {
    if (!from.value.IsText()) return from.WrongKind("a name like \"collection:part\"");
    const std::string& text = from.value.AsText();
    const auto colon = text.rfind(':');
    if (colon != std::string::npos) {
        const Value name(text.substr(0, colon));
        asset.Read(field, from.With(name));
    }
    // Without a colon `npos + 1` wraps to 0, so the whole text is the part.
    Part(field) = text.substr(colon + 1);
}

// The reverse of `Read`: "uiAtlas:window" with an asset, "window" alone without one.
Value PartType::Write(const void* field, const ContentNames& names) const {
    const Value file = asset.Write(field, names);
    const std::string& part = Part(const_cast<void*>(field));
    return file.IsText() ? Value(file.AsText() + ":" + part) : Value(part);
}

} // namespace engine
