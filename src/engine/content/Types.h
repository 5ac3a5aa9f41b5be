#pragma once
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/content/ClassInfo.h"

namespace engine {

class SceneObject;

/// The classes that content can name. Each subsystem adds its own in one plain function, in a file that includes
/// Describe.h:
///
///     void RegisterHangar(Types& types) { types.Add<MessageBox, MapSelector>(); }
class Types {
public:
    /// Components and settings classes.
    template <class... T>
    void Add();
    /// Assets made from the bytes of a file with this ending: `types.AddFile<&ReadTexture>("png")`, where the function
    /// takes the bytes as a text and returns a shared pointer, null when they are damaged.
    template <auto READ>
    void AddFile(std::string_view ending) {
        using Made = typename decltype(READ(std::string()))::element_type;
        fileKinds[ending] = {&typeid(Made), [](const std::string& bytes, const std::string& name) {
                                 std::shared_ptr<Made> made = READ(bytes);
                                 if constexpr (requires { made->name = name; }) {
                                     if (made) made->name = name;
                                 }
                                 return std::shared_ptr<void>(std::move(made));
                             }};
    }
    struct FileKind {
        const std::type_info* type = nullptr;
        std::shared_ptr<void> (*read)(const std::string& bytes, const std::string& name) = nullptr;
    };

    const ClassInfo* Find(std::string_view name) const;
    const ClassInfo* Find(const std::type_info& type) const;
    const FileKind* FindFileKind(std::string_view ending) const;
    const std::vector<const ClassInfo*>& All() const { return all; }

    /// Copies all that content may set; what the original refers to, the copy refers to as well.
    void CopyFields(const Component& from, Component& to) const;
    /// Calls the operation of this name on every component of the object that has one; how many had.
    int CallByName(SceneObject& object, std::string_view operation, const Value& with = {}) const;

private:
    void Add(const ClassInfo& info);

    std::vector<const ClassInfo*> all;
    std::unordered_map<std::string_view, const ClassInfo*> byName;
    std::unordered_map<std::type_index, const ClassInfo*> byType;
    std::unordered_map<std::string_view, FileKind> fileKinds;
};

} // namespace engine
