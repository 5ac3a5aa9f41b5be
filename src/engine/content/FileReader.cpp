/*
 * Turns the text of one content file into JSON and resolves the names in it to files, templates,
 * assets and static operations. Parse() comes first, as it fills the JSON and line table that the
 * accessors hand out. FindTemplate and FindAsset both go through FindFile, which enforces what a
 * file may use and notes the use. Failed lookups are reported here and give null or an empty Call,
 * so callers needn't report them again.
 */
#include "engine/content/FileReader.h"

#include "engine/content/Call.h"
#include "engine/content/Content.h"
#include "engine/content/Prototype.h"

namespace engine {

FileReader::FileReader(Content& content, const ContentFiles::File& file) : content(content), file(file) {}

bool FileReader::Parse() {
    const std::optional<std::string> text = file.Read();
    if (!text) {
        AddError(0, "", "the file can't be read");
        return false;
    }
    json = ReadJson(*text, JsonSyntax::Content, lines);
    if (!json.Ok()) AddError(json.errorLine, "", json.error);
    return json.Ok();
}

void FileReader::AddError(int line, const std::string& path, const std::string& message) {
    std::string place = Place();
    if (!place.empty() && !path.empty()) place += ' ';
    place += path;
    if (!place.empty()) place += ": ";
    content.AddError(fmt::format("content/{}:{}: {}{}", file.Path(), line, place, message));
}

const ContentFiles::File* FileReader::FindFile(const ContentValue& name) {
    const std::string& wanted = name.value.AsText();
    const ContentFiles::File* found = content.files.Find(wanted, file.name);
    if (!found) {
        // A known file counts by as many parts of its path as the name has.
        const auto parts = std::count(wanted.begin(), wanted.end(), '/') + 1;
        NearestName nearest(wanted);
        for (const auto& [known, entry] : content.files.All()) {
            std::size_t start = known.size();
            // Steps back one slash for each part wanted. For "b/c" against "x/b/c", start goes
            // from 5 to 3 to 1, leaving "b/c" to compare. A path with fewer parts runs to npos and
            // is compared whole.
            for (auto i = parts; i > 0 && start != std::string::npos && start > 0; --i) {
                start = known.rfind('/', start - 1);
            }
            nearest.Consider(std::string_view(known).substr(start == std::string::npos ? 0 : start + 1));
        }
        name.Error(fmt::format("no file \"{}\"{}", wanted, nearest.Question()));
        return nullptr;
    }
    // Built-in content may use only built-in files. This is checked before NoteUse, so a refused
    // use isn't noted.
    if (file.name.starts_with(ContentFiles::BUILT_IN) && !found->name.starts_with(ContentFiles::BUILT_IN)) {
        name.Error(fmt::format("built-in content can't use \"{}\", which comes with a bundle", found->name));
        return nullptr;
    }
    content.NoteUse(file.name, found->name);
    return found;
}

Referable* FileReader::FindTarget(const ContentValue& name, const ReferenceType& /*type*/) {
    name.Error("a settings file can't refer to objects, only to other files");
    return nullptr;
}

Call FileReader::FindCall(const ContentValue& name) {
    const std::string& text = name.value.AsText();
    // The last dot divides type from operation, so "A.B.Run" looks for Run in "A.B". Text without
    // a dot ends in the same error as an unknown name.
    const std::size_t dot = text.rfind('.');
    const ClassInfo* info = dot == std::string::npos ? nullptr : content.types.Find(text.substr(0, dot));
    const Operation* operation = info ? info->FindOperation(text.substr(dot + 1)) : nullptr;
    if (operation && operation->isStatic) return {operation, nullptr};
    name.Error(fmt::format("no static operation \"{}\"", text));
    return {};
}

Referable* FileReader::FindTemplate(const ContentValue& name, const ReferenceType& type) {
    const ContentFiles::File* found = FindFile(name);
    if (!found) return nullptr;
    const Prototype* prototype = content.HandOut(*found);
    if (!prototype) {
        name.Error(fmt::format("\"{}\" is no template", name.value.AsText()));
        return nullptr;
    }
    const Prototype::Object& top = prototype->objects.front();
    // The top object itself is tried before its components, and the first that fits wins. Objects
    // below the top aren't searched.
    if (type.Accepts(*top.object)) return top.object;
    for (const Prototype::Part& part : top.parts) {
        if (type.Accepts(*part.component)) return part.component;
    }
    name.Error(fmt::format("the top of \"{}\" has no {}", name.value.AsText(), type.TargetName()));
    return nullptr;
}

std::shared_ptr<void> FileReader::FindAsset(const ContentValue& name, const std::type_info& type) {
    const ContentFiles::File* found = FindFile(name);
    if (!found) return nullptr;
    std::shared_ptr<void> asset = content.FindAsset(*found, type);
    if (!asset) name.Error(fmt::format("\"{}\" is no {}", name.value.AsText(), ShortNameOf(type)));
    return asset;
}

} // namespace engine
