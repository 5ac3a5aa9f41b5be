/*
 * Turns a built prototype back into template text, read from its sleeping objects. Content::Show
 * finds the prototype and lets Content finish before it writes; then a TemplateWriter walks the
 * object list from the top, where WriteObject writes what differs from the defaults and WritePart
 * the fields that content has set. The writer passes itself to the field types as their
 * ContentNames, through which they can ask for the paths of references and the files of assets.
 */
#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"
#include "engine/content/FieldTypes.h"
#include "engine/content/Prototype.h"
#include "engine/core/App.h"
#include "engine/core/Layers.h"

namespace engine {

namespace {

/// Writes a prototype as a template file that extends nothing.
class TemplateWriter final : public ContentNames {
public:
    // Both are kept as references and must outlive the writer.
    TemplateWriter(const Content& content, const Prototype& prototype) : content(content), prototype(prototype) {}

    std::string Write() {
        WriteObject(0, 0);
        return std::move(text);
    }

private:
    static bool IsIn(const Prototype::Object& object, const Referable& target) {
        return object.object == &target || std::any_of(object.parts.begin(), object.parts.end(),
                                                       [&](const auto& part) { return part.component == &target; });
    }

    // Climbs to the top, which adds nothing itself: a "Hand" below an "Arm" below the top gives
    // "/Arm/Hand".
    std::string ObjectPath(const Prototype::Object& object) const {
        if (object.parent == Prototype::NONE) return {};
        const auto& parent = prototype.objects[static_cast<std::size_t>(object.parent)];
        return fmt::format("{}/{}", ObjectPath(parent), object.object->name);
    }

    // Searches the objects for the one that is the target or carries it; a target outside the
    // prototype gives an empty path.
    std::string PathOf(const Referable& target, const ReferenceType& type) const override {
        for (const Prototype::Object& object : prototype.objects) {
            if (!IsIn(object, target)) continue;
            const std::string path = object.parent == Prototype::NONE ? std::string("/") : ObjectPath(object);
            // The label is left out where the type of the field finds the component without it.
            const auto first = std::find_if(object.parts.begin(), object.parts.end(),
                                            [&](const auto& part) { return type.Accepts(*part.component); });
            // Starts at the first component the type accepts. If that is the target, or the target
            // is the object itself, the path alone is enough; a later one needs its label, as in
            // "/Arm:left".
            for (auto part = first; part != object.parts.end(); ++part) {
                if (part != first && part->component == &target) return fmt::format("{}:{}", path, part->label);
            }
            return path;
        }
        return {};
    }
    std::string FileOf(const void* asset) const override { return content.FileOf(asset); }
    std::string FileOf(const Referable& inTemplate) const override { return content.FileOf(inTemplate); }

    void Line(int depth, std::string_view line) {
        // Pads an empty string to twice the depth, so depth 3 gives six spaces.
        fmt::format_to(std::back_inserter(text), "{:{}}{}\n", "", depth * 2, line);
    }
    void Entry(int depth, std::string_view key, const Value& value) {
        Line(depth, fmt::format("{}: {},", WriteJson(key), WriteJson(value)));
    }

    void WriteObject(std::size_t place, int depth) {
        const Prototype::Object& plan = prototype.objects[place];
        const SceneObject& object = *plan.object;
        const bool isTop = plan.parent == Prototype::NONE;
        // The top is the outermost table and has no key; its name isn't written.
        Line(depth, isTop ? "{" : fmt::format("{}: {{", WriteJson(fmt::format("/{}", object.name))));
        const auto entry = [&](std::string_view key, const FieldType& type, const void* value) {
            Entry(depth + 1, key, type.Write(value, *this));
        };
        // Position, rotation and scale are left out when they equal the defaults compared with
        // here.
        if (object.LocalPosition() != glm::vec3(0)) entry("at", FieldTypeOf<glm::vec3>(), &object.LocalPosition());
        if (object.LocalRotation() != glm::quat(1, 0, 0, 0)) {
            entry("rotation", FieldTypeOf<glm::quat>(), &object.LocalRotation());
        }
        if (object.LocalScale() != glm::vec3(1)) entry("scale", FieldTypeOf<glm::vec3>(), &object.LocalScale());
        if (!object.IsSwitchedOn()) Entry(depth + 1, "active", false);
        if (!object.tag.empty()) Entry(depth + 1, "tag", object.tag);
        // Without a layer of its own the object has that of its parent, so nothing is written.
        if (plan.layer != Prototype::NONE) Entry(depth + 1, "layer", Layers::Name(plan.layer));
        for (const Prototype::Part& part : plan.parts) WritePart(part, depth + 1);
        // Children come after their parents in the list, so the search can start behind this
        // place. Only direct children are written here; the recursion brings the deeper ones, each
        // inside its own parent.
        for (std::size_t i = place + 1; i < prototype.objects.size(); ++i) {
            if (prototype.objects[i].parent == static_cast<int>(place)) WriteObject(i, depth + 1);
        }
        Line(depth, isTop ? "}" : "},");
    }

    void WritePart(const Prototype::Part& part, int depth) {
        const std::string name = part.label.empty() ? part.info->name : part.info->name + ":" + part.label;
        // A component without set fields still needs its entry, or it would be missing from the
        // template.
        if (part.fields.empty()) return Entry(depth, name, Value::Table());
        Line(depth, fmt::format("{}: {{", WriteJson(name)));
        // In the order of the class, whoever set them.
        for (const Field& field : part.info->fields) {
            // Compared by address: a set field points to the very Field of the class, not to a
            // copy.
            const bool isSet = std::any_of(part.fields.begin(), part.fields.end(),
                                           [&](const Prototype::SetField& set) { return set.field == &field; });
            if (isSet) Entry(depth + 1, field.name, field.type->Write(field.In(part.component), *this));
        }
        Line(depth, "},");
    }

    const Content& content;
    const Prototype& prototype;
    std::string text;
};

} // namespace

// Gives an empty string when there is no such file or it yields no prototype.
std::string Content::Show(std::string_view name) {
    auto& content = App::Current().Use<Content>();
    const ContentFiles::File* file = content.files.Find(name);
    const Prototype* prototype = file ? content.FindPrototype(*file) : nullptr;
    // Must come before writing, since finding a prototype may leave its fields still to be read.
    content.FinishAll();
    return prototype ? TemplateWriter(content, *prototype).Write() : std::string();
}

} // namespace engine
