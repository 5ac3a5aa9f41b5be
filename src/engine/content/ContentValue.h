#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/value/Json.h"

namespace engine {

class Call;
class ContentValue;
class Referable;
class ReferenceType;

/// What the fields of one content file are read with: where its errors go, and what its names mean.
class ContentReader {
public:
    virtual void AddError(int line, const std::string& path, const std::string& message) = 0;

    // Null when there is no such thing, which is reported.
    virtual Referable* FindTarget(const ContentValue& name, const ReferenceType& type) = 0;
    virtual Referable* FindTemplate(const ContentValue& name, const ReferenceType& type) = 0;
    virtual std::shared_ptr<void> FindAsset(const ContentValue& name, const std::type_info& type) = 0;
    virtual Call FindCall(const ContentValue& name) = 0;

protected:
    ~ContentReader() = default;
};

/// The names by which a template refers to things, for writing it.
class ContentNames {
public:
    virtual std::string PathOf(const Referable& target, const ReferenceType& type) const = 0;
    virtual std::string FileOf(const void* asset) const = 0;
    virtual std::string FileOf(const Referable& inTemplate) const = 0;

protected:
    ~ContentNames() = default;
};

/// One value of a content file with its place. Lives on the stack of whoever reads it; inner ones point to outer ones.
class ContentValue {
public:
    ContentValue(const Value& value, const JsonLines& lines, ContentReader& reader)
        : value(value), lines(lines), reader(reader) {}

    const Value& value;
    const JsonLines& lines;
    ContentReader& reader;

    /// The entry of a table or the item of a list at this place.
    ContentValue Inside(std::size_t place) const;
    /// Another value in the same place.
    ContentValue With(const Value& other) const;
    const ContentValue* Outer() const { return outer; }
    std::string_view Key() const { return key; }
    /// "pages[1].objects[0]"
    std::string Path() const;

    void Error(const std::string& message) const { reader.AddError(lines.line, Path(), message); }
    /// The key itself is wrong: `kind` is what it should name.
    void UnknownKey(std::string_view kind, const class NearestName& nearest) const;
    /// "a number is expected, not "fast""
    void WrongKind(std::string_view expected) const;

private:
    const ContentValue* outer = nullptr;
    std::string_view key; ///< in a table
    std::size_t place = 0;
};

/// The candidate that a slip of the keyboard could have turned into `name`, as "; did you mean "speed"?", or nothing.
class NearestName {
public:
    explicit NearestName(std::string_view name) : name(name) {}
    void Consider(std::string_view candidate);
    std::string Question() const;
    std::string_view Best() const { return best; }

private:
    std::string name;
    std::string best;
    std::size_t distance = 0;
};

} // namespace engine
