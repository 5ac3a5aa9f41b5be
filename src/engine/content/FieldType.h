#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

#include "engine/value/Value.h"

namespace engine {

class ContentNames;
class ContentValue;
class Referable;
class ReferenceType;

/// Meets each reference inside a field, always in the same order.
class ReferenceVisitor {
public:
    virtual void Visit(void* reference, const ReferenceType& type) = 0;

protected:
    ~ReferenceVisitor() = default;
};

/// How the values of one C++ type are read from content, copied and written back.
class FieldType {
public:
    /// Changes only what `from` names. A fault is reported there, and the field keeps its value.
    virtual void Read(void* field, const ContentValue& from) const = 0;
    virtual Value Write(const void* field, const ContentNames& names) const = 0;
    virtual void Copy(void* to, const void* from) const = 0;
    virtual void Visit(void* /*field*/, ReferenceVisitor& /*visitor*/) const {}
    /// Where inside the field a needed reference or asset is still missing: "" for the field itself, "[2].page".
    virtual std::optional<std::string> FindMissing(const void* /*field*/) const { return std::nullopt; }

protected:
    ~FieldType() = default;
};

/// What a `Ref<T>` can point to, for code that does not know T.
class ReferenceType : public FieldType {
public:
    void Read(void* field, const ContentValue& from) const final;
    Value Write(const void* field, const ContentNames& names) const final;
    void Visit(void* field, ReferenceVisitor& visitor) const final { visitor.Visit(field, *this); }

    virtual bool Accepts(Referable& target) const = 0;
    /// A target that is accepted, or null.
    virtual void Set(void* field, Referable* target) const = 0;
    virtual Referable* Get(const void* field) const = 0;
    virtual std::string TargetName() const = 0;

protected:
    ~ReferenceType() = default;
};

/// The one description of a type. A type that content writes in a form of its own declares its specialisation in its
/// header.
template <class T>
const FieldType& FieldTypeOf();

} // namespace engine
