/*
 * Picks at compile time the one object that reads, writes and copies fields of a C++ type.
 * FieldTypeOf<T>() goes through detail::TypeFor, where the form of T chooses a specialisation
 * whose Get() keeps a function-local static, so fields of one type share one description. For
 * composite forms an untyped class works on void*, and a small template under it supplies the
 * typed steps, such as Resize, Find or Make. A void* handed in must point to the very type that
 * the description was made for, since the static casts check nothing.
 */
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/Call.h"
#include "engine/content/ClassInfo.h"
#include "engine/content/ContentValue.h"
#include "engine/content/RunOperation.h"
#include "engine/content/Template.h"
#include "engine/core/Layers.h"
#include "engine/math/Curve.h"
#include "engine/value/Enum.h"

// What content can write into a field. Types of one form are done in FieldTypes.cpp; those made of other types have a
// template here, as thin as it can be, over a class that does the work.

namespace engine {

template <class T>
const ClassInfo& ClassInfoOf();

// These specialisations must be declared before anything uses them. Without its declaration a
// float would go to the general FieldTypeOf below and be taken for a plain struct.
template <>
const FieldType& FieldTypeOf<bool>();
template <>
const FieldType& FieldTypeOf<std::int8_t>();
template <>
const FieldType& FieldTypeOf<std::uint8_t>();
template <>
const FieldType& FieldTypeOf<std::int16_t>();
template <>
const FieldType& FieldTypeOf<std::uint16_t>();
template <>
const FieldType& FieldTypeOf<std::int32_t>();
template <>
const FieldType& FieldTypeOf<std::uint32_t>();
template <>
const FieldType& FieldTypeOf<std::int64_t>();
template <>
const FieldType& FieldTypeOf<float>();
template <>
const FieldType& FieldTypeOf<double>();
template <>
const FieldType& FieldTypeOf<std::string>();
template <>
const FieldType& FieldTypeOf<glm::vec2>();
template <>
const FieldType& FieldTypeOf<glm::vec3>();
template <>
const FieldType& FieldTypeOf<glm::vec4>(); ///< a colour
template <>
const FieldType& FieldTypeOf<glm::quat>();
template <>
const FieldType& FieldTypeOf<LayerMask>();
template <>
const FieldType& FieldTypeOf<Curve>();
template <>
const FieldType& FieldTypeOf<Call>();
template <>
const FieldType& FieldTypeOf<Value>(); ///< anything that JSON can write

/// The number of the layer that a text names; -1 when there is none, which is reported.
int ReadLayer(const ContentValue& name);

/// Adds copying by assignment to a class that reads and writes.
template <class T, class Type>
class Copied : public Type {
public:
    using Type::Type;
    // Assigns, so `to` must already hold a living T; raw memory won't do. What the copy shares
    // with its source is decided by T's own assignment.
    void Copy(void* to, const void* from) const override { *static_cast<T*>(to) = *static_cast<const T*>(from); }
};

// Works on std::int64_t, so that one class serves enumerations of every size; the two functions do
// the casts to and from the real type.
class EnumType : public FieldType {
public:
    EnumType(const EnumTable& table, std::int64_t (*get)(const void* field), void (*set)(void* field, std::int64_t))
        : table(table), get(get), set(set) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& names) const override;

private:
    // Kept by reference, so the table must live as long as this type, which TypeFor makes a
    // static.
    const EnumTable& table;
    std::int64_t (*get)(const void* field);
    void (*set)(void* field, std::int64_t value);
};

/// Many of one type, reached by place.
class ListType : public FieldType {
public:
    explicit ListType(const FieldType& (*inner)()) : inner(inner) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& names) const override;
    // Prototype notes targets in the order of this visit and later sets them on a copy in the same
    // order, so equal lists must be visited alike.
    void Visit(void* field, ReferenceVisitor& visitor) const override;
    std::optional<std::string> FindMissing(const void* field) const override;

protected:
    virtual void Resize(void* field, std::size_t size) const = 0;
    virtual std::size_t Size(const void* field) const = 0;
    virtual void* At(void* field, std::size_t place) const = 0;

    // Stored as a function and not called by the constructor, so a list type can be made before
    // its inner type is.
    const FieldType& (*inner)();
};

template <class List>
class ListTypeOf final : public Copied<List, ListType> {
public:
    using Copied<List, ListType>::Copied;
    void Resize(void* field, std::size_t size) const override {
        // Clearing first makes every element a fresh default. Going from three elements to two
        // gives two new ones, not the first two of the old.
        static_cast<List*>(field)->clear();
        static_cast<List*>(field)->resize(size);
    }
    std::size_t Size(const void* field) const override { return static_cast<const List*>(field)->size(); }
    // Unchecked, so the place must be below Size(), and the pointer holds only until the next
    // Resize(). A std::vector<bool> can't be used here, as its elements have no address.
    void* At(void* field, std::size_t place) const override { return &(*static_cast<List*>(field))[place]; }
};

/// By enumeration name, number or text; changed entry by entry.
class MapType : public FieldType {
public:
    MapType(const EnumTable* names, const FieldType& (*inner)()) : names(names), inner(inner) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& context) const override;
    void Visit(void* field, ReferenceVisitor& visitor) const override;
    std::optional<std::string> FindMissing(const void* field) const override;

protected:
    // Hands out each value in place, so the function may change it, but it must not add or remove
    // entries while the loop runs over the map.
    virtual void ForEach(void* field, const std::function<void(const std::string& key, void* value)>&) const = 0;
    /// Made when the key is new; null when it is none of the map's kind.
    virtual void* Find(void* field, std::string_view key) const = 0;

    const EnumTable* names; ///< of the keys, when they are an enumeration
    const FieldType& (*inner)();
};

// Turns the text of a key back into a key. An empty result means that the text names no key of
// this kind, and Find() then leaves the map as it was.
template <class Key>
std::optional<Key> KeyFrom(std::string_view text) {
    if constexpr (NamedEnum<Key>) {
        return ParseEnum<Key>(text);
    } else if constexpr (std::is_arithmetic_v<Key>) {
        // JSON keys are text, so a number is parsed a second time: "7" becomes the JSON number 7
        // and is then fetched as the key's type.
        return ReadJson(text).value.TryGet<Key>();
    } else {
        return Key(text);
    }
}

// The counterpart of KeyFrom; what one writes the other must read back. fmt gives 7 as "7" and
// true as "true", and both are valid JSON.
template <class Key>
std::string KeyText(const Key& key) {
    if constexpr (NamedEnum<Key>) {
        return NameOf(key);
    } else {
        return fmt::format("{}", key);
    }
}

template <class Map>
class MapTypeOf final : public Copied<Map, MapType> {
public:
    using Copied<Map, MapType>::Copied;
    void ForEach(void* field, const std::function<void(const std::string& key, void* value)>& function) const override {
        for (auto& [key, value] : *static_cast<Map*>(field)) function(KeyText(key), &value);
    }
    void* Find(void* field, std::string_view key) const override {
        const auto found = KeyFrom<typename Map::key_type>(key);
        // operator[] adds a default value for a new key and leaves a known one untouched, which is
        // what lets content change single entries. Asking for a key is therefore enough to create
        // it.
        return found ? &(*static_cast<Map*>(field))[*found] : nullptr;
    }
};

/// null is none.
class OptionalType : public FieldType {
public:
    explicit OptionalType(const FieldType& (*inner)()) : inner(inner) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& names) const override;
    void Visit(void* field, ReferenceVisitor& visitor) const override;
    std::optional<std::string> FindMissing(const void* field) const override;

protected:
    virtual void Reset(void* field) const = 0;
    virtual void* Make(void* field) const = 0; ///< the value, made when there is none
    virtual void* Get(void* field) const = 0;  ///< null when there is none

    const FieldType& (*inner)();
};

template <class T>
class OptionalTypeOf final : public Copied<std::optional<T>, OptionalType> {
public:
    using Copied<std::optional<T>, OptionalType>::Copied;
    void Reset(void* field) const override { static_cast<std::optional<T>*>(field)->reset(); }
    void* Make(void* field) const override {
        auto& value = *static_cast<std::optional<T>*>(field);
        // A value that is there is kept, so reading can change a part of it; otherwise emplace()
        // makes a default one.
        return value ? &*value : &value.emplace();
    }
    void* Get(void* field) const override {
        auto& value = *static_cast<std::optional<T>*>(field);
        return value ? &*value : nullptr;
    }
};

/// A plain struct with a described list of members; changed entry by entry.
class StructType : public FieldType {
public:
    explicit StructType(const ClassInfo& (*info)()) : info(info) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& names) const override;
    void Visit(void* field, ReferenceVisitor& visitor) const override;
    std::optional<std::string> FindMissing(const void* field) const override;

private:
    // Kept as a function because a struct can hold a list of its own type. The struct's type is
    // made without its class info, and that breaks the circle.
    const ClassInfo& (*info)();
};

template <class T>
class RefTypeOf final : public ReferenceType {
public:
    // Copies the reference as it stands, so the copy still points to the original's target.
    // Prototype::Build re-points those that should stay inside the copy.
    void Copy(void* to, const void* from) const override { In(to) = *static_cast<const Ref<T>*>(from); }
    // The result counts by being there, not by its text: an engaged empty string says that this
    // field itself is missing, nullopt that nothing is.
    std::optional<std::string> FindMissing(const void* field) const override {
        return static_cast<const Ref<T>*>(field)->IsNeeded() ? std::optional<std::string>("") : std::nullopt;
    }
    bool Accepts(Referable& target) const override { return dynamic_cast<T*>(&target) != nullptr; }
    // When T derives from Referable the cast is unchecked, so the target must have passed
    // Accepts(). Another T, such as an interface, is reached by dynamic_cast, which gives null if
    // the object lacks it. A null target clears the reference either way.
    void Set(void* field, Referable* target) const override {
        if constexpr (std::is_base_of_v<Referable, T>) {
            In(field) = static_cast<T*>(target);
        } else {
            In(field) = dynamic_cast<T*>(target);
        }
    }
    // Gives the Referable base of the target and not the address of its T part, because
    // TargetFinder looks places up by that pointer.
    Referable* Get(const void* field) const override {
        T* target = static_cast<const Ref<T>*>(field)->Get();
        if constexpr (std::is_base_of_v<Referable, T>) {
            return target;
        } else {
            return dynamic_cast<Referable*>(target);
        }
    }
    std::string TargetName() const override { return ShortNameOf(typeid(T)); }

private:
    static Ref<T>& In(void* field) { return *static_cast<Ref<T>*>(field); }
};

/// A template is kept as a reference to the top of its sleeping copy.
class TemplateType : public FieldType {
public:
    explicit TemplateType(const ReferenceType& top) : top(top) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& names) const override;
    // The field is passed on unchanged and `top` casts it to Ref<T>, so a Template<T> must be laid
    // out to be used as one.
    void Copy(void* to, const void* from) const override { top.Copy(to, from); }
    std::optional<std::string> FindMissing(const void* field) const override { return top.FindMissing(field); }

private:
    const ReferenceType& top;
};

class AssetType : public FieldType {
public:
    explicit AssetType(const std::type_info& type) : type(type) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& names) const override;

protected:
    virtual void Set(void* field, std::shared_ptr<void> asset) const = 0;
    virtual const void* Get(const void* field) const = 0;

private:
    const std::type_info& type;
};

template <class T>
class AssetTypeOf final : public Copied<Asset<T>, AssetType> {
public:
    using Copied<Asset<T>, AssetType>::Copied;
    // The cast is unchecked, so the pointer must hold a real T, as asked for by typeid(T). The
    // field then shares ownership of the asset; a null pointer empties it.
    void Set(void* field, std::shared_ptr<void> asset) const override {
        *static_cast<Asset<T>*>(field) = std::static_pointer_cast<T>(asset);
    }
    const void* Get(const void* field) const override { return static_cast<const Asset<T>*>(field)->Get(); }
    std::optional<std::string> FindMissing(const void* field) const override {
        return static_cast<const Asset<T>*>(field)->IsMissing() ? std::optional<std::string>("") : std::nullopt;
    }
};

class PartType : public FieldType {
public:
    explicit PartType(const FieldType& asset) : asset(asset) {}
    void Read(void* field, const ContentValue& from) const override;
    Value Write(const void* field, const ContentNames& names) const override;
    // Passes the address of the whole field, which the asset type casts to Asset<T>. Putting
    // another member of PartOf ahead of the asset would still compile but read the wrong bytes.
    std::optional<std::string> FindMissing(const void* field) const override { return asset.FindMissing(field); }

protected:
    virtual std::string& Part(void* field) const = 0;

private:
    const FieldType& asset; ///< stands first in the field
};

template <class T>
class PartTypeOf final : public Copied<PartOf<T>, PartType> {
public:
    using Copied<PartOf<T>, PartType>::Copied;
    std::string& Part(void* field) const override { return static_cast<PartOf<T>*>(field)->part; }
};

namespace detail {

// Takes whatever no specialisation below matches. A new form of field needs its own
// specialisation, or it is treated as a struct with a ClassInfo.
template <class T>
struct TypeFor { // a plain struct
    static const FieldType& Get() {
        static const Copied<T, StructType> type(&ClassInfoOf<T>);
        return type;
    }
};
template <NamedEnum T>
struct TypeFor<T> {
    static const FieldType& Get() {
        static const Copied<T, EnumType> type(
            EnumTableOf(T{}),
            [](const void* field) { return static_cast<std::int64_t>(*static_cast<const T*>(field)); },
            [](void* field, std::int64_t value) { *static_cast<T*>(field) = static_cast<T>(value); });
        return type;
    }
};
template <class T>
struct TypeFor<std::vector<T>> {
    static const FieldType& Get() {
        static const ListTypeOf<std::vector<T>> type(&FieldTypeOf<T>);
        return type;
    }
};
template <class Map>
struct TypeForMap {
    static const FieldType& Get() {
        const EnumTable* names = nullptr;
        // Stays null for keys that aren't enumerations. The address is kept for the rest of the
        // program, so the table must last as long.
        if constexpr (NamedEnum<typename Map::key_type>) names = &EnumTableOf(typename Map::key_type{});
        static const MapTypeOf<Map> type(names, &FieldTypeOf<typename Map::mapped_type>);
        return type;
    }
};
// Order is passed on, so maps with their own comparison match too. One with its own allocator
// doesn't and would fall to the struct case.
template <class Key, class T, class Order>
struct TypeFor<std::map<Key, T, Order>> : TypeForMap<std::map<Key, T, Order>> {};
template <class Key, class T>
struct TypeFor<OrderedMap<Key, T>> : TypeForMap<OrderedMap<Key, T>> {};
template <class T>
struct TypeFor<std::optional<T>> {
    static const FieldType& Get() {
        static const OptionalTypeOf<T> type(&FieldTypeOf<T>);
        return type;
    }
};
template <class T>
struct TypeFor<Ref<T>> {
    // Returns the exact type instead of FieldType, since TemplateType needs a ReferenceType.
    static const RefTypeOf<T>& Get() {
        static const RefTypeOf<T> type;
        return type;
    }
};
template <class T>
struct TypeFor<Template<T>> {
    static const FieldType& Get() {
        static const TemplateType type(TypeFor<Ref<T>>::Get());
        return type;
    }
};
template <class T>
struct TypeFor<Asset<T>> {
    static const FieldType& Get() {
        static const AssetTypeOf<T> type(typeid(T));
        return type;
    }
};
template <class T>
struct TypeFor<PartOf<T>> {
    static const FieldType& Get() {
        // Calling FieldTypeOf in the initialiser finishes the asset's static first, so it is also
        // destroyed later than this one, which refers to it.
        static const PartTypeOf<T> type(FieldTypeOf<Asset<T>>());
        return type;
    }
};

} // namespace detail

template <class T>
const FieldType& FieldTypeOf() {
    return detail::TypeFor<T>::Get();
}

} // namespace engine
