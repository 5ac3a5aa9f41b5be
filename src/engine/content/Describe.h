#pragma once
// How the described members of a class become its ClassInfo. Included only by the files that register classes, which
// take about 0.1 s of compile time for each; the headers of all classes that their references name must stand there.
#include <bit>
#include <boost/describe/bases.hpp>
#include <boost/describe/members.hpp>

#include "engine/content/FieldTypes.h"
#include "engine/content/OperationOf.h"
#include "engine/content/Types.h"
#include "engine/core/Component.h"

namespace engine {

namespace detail {

/// The list holds fields and functions mixed; each finds its own overload.
template <class T>
class Describer {
public:
    explicit Describer(ClassInfo& info) : info(info) {}

    template <class D>
    void Add() {
        if constexpr (std::is_member_object_pointer_v<std::remove_const_t<decltype(D::pointer)>>) {
            AddField(D::name, static_cast<FieldPointer<decltype(D::pointer)>>(D::pointer));
        } else {
            info.operations.push_back(OperationOf<T, D::pointer>(D::name));
        }
    }

private:
    template <class Pointer>
    struct Retyped;
    template <class C, class M>
    struct Retyped<M C::*const> {
        using Type = M T::*; // the field may be one of a base
    };
    template <class Pointer>
    using FieldPointer = typename Retyped<Pointer>::Type;

    template <class M>
    void AddField(const char* name, M T::*pointer) {
        // A pointer to a data member is its distance from the start of the object, on all compilers used here.
        info.fields.push_back(
            {FieldName(name), static_cast<std::size_t>(std::bit_cast<std::ptrdiff_t>(pointer)), &FieldTypeOf<M>()});
    }

    /// A name that C++ keeps for itself has an underscore behind it there.
    static std::string_view FieldName(std::string_view name) {
        return name.ends_with('_') ? name.substr(0, name.size() - 1) : name;
    }

    ClassInfo& info;
};

template <class T, template <class...> class List, class... D>
void Describe(ClassInfo& info, List<D...>) {
    Describer<T> describer(info);
    (describer.template Add<D>(), ...);
}

template <class T, template <class...> class List, class... D>
void DescribeBases(ClassInfo& info, List<D...>) {
    [[maybe_unused]] const auto take = [&]<class Base>(Base*) {
        if constexpr (boost::describe::has_describe_members<Base>::value) {
            if (info.base) return;
            info.base = &ClassInfoOf<Base>();
            info.fields = info.base->fields;
            info.operations = info.base->operations;
        }
    };
    (take(static_cast<typename D::type*>(nullptr)), ...);
}

/// Whether a T starts with its part of type Base: the distances of all fields count from there.
template <class T, class Base>
bool StartsWith() {
    alignas(T) char memory[1];
    auto* object = reinterpret_cast<T*>(memory);
    return static_cast<void*>(static_cast<Base*>(object)) == static_cast<void*>(object);
}

void RefuseOrderOfBases(const std::type_info& type);

template <class T>
ClassInfo MakeClassInfo() {
    using namespace boost::describe;
    ClassInfo info;
    info.name = ShortNameOf(typeid(T));
    info.type = &typeid(T);
    DescribeBases<T>(info, describe_bases<T, mod_any_access>());
    Describe<T>(info, describe_members<T, mod_any_access | mod_any_member>());
    if constexpr (std::is_base_of_v<Component, T>) {
        if (!StartsWith<T, Component>()) RefuseOrderOfBases(typeid(T));
        if constexpr (std::is_default_constructible_v<T>) {
            info.callbacks = &CALLBACKS_OF<T>;
            info.makeComponent = [] { return std::unique_ptr<Component>(std::make_unique<T>()); };
        }
    } else if constexpr (std::is_default_constructible_v<T>) {
        info.makeAsset = [](const std::string& name) {
            auto made = std::make_shared<T>();
            if constexpr (requires { made->name = name; }) made->name = name;
            return std::shared_ptr<void>(std::move(made));
        };
    }
    return info;
}

} // namespace detail

/// Made once and never changed.
template <class T>
const ClassInfo& ClassInfoOf() {
    static const ClassInfo info = detail::MakeClassInfo<T>();
    return info;
}

template <class... T>
void Types::Add() {
    (Add(ClassInfoOf<T>()), ...);
}

} // namespace engine
