#pragma once
// How the described members of a class become its ClassInfo. Included only by the files that register classes, which
// take about 0.1 s of compile time for each; the headers of all classes that their references name must stand there.
#include <bit>
#include <boost/describe/bases.hpp>
#include <boost/describe/members.hpp>

#include "engine/content/FieldTypes.h"
#include "engine/content/RunOperation.h"
#include "engine/content/Types.h"
#include "engine/core/Component.h"

namespace engine {

namespace detail {

// Out of line, or each class would compile them anew.
void AddField(ClassInfo& info, std::string_view name, std::ptrdiff_t offset, const FieldType& type);
void AddOperation(ClassInfo& info, std::string_view name, bool isStatic, bool (*run)(Component*, const Value&));

/// A pointer to a data member is its distance from the start of the object, on all compilers used here.
template <class T, class M>
void AddMember(ClassInfo& info, const char* name, M T::*field) {
    AddField(info, name, std::bit_cast<std::ptrdiff_t>(field), FieldTypeOf<M>());
}

/// The list holds fields and functions mixed.
template <class T, template <class...> class List, class... D>
void Describe(ClassInfo& info, List<D...>) {
    [[maybe_unused]] const auto add = [&]<class Member>(Member*) {
        if constexpr (std::is_member_object_pointer_v<std::remove_const_t<decltype(Member::pointer)>>) {
            AddMember(info, Member::name, Member::pointer);
        } else {
            constexpr bool IS_STATIC = !std::is_member_pointer_v<std::remove_const_t<decltype(Member::pointer)>>;
            AddOperation(info, Member::name, IS_STATIC, RunnerOf<T, Member::pointer>(Member::pointer));
        }
    };
    (add(static_cast<D*>(nullptr)), ...);
}

void RefuseOrderOfBases(const std::type_info& type);

/// The distances of all fields count from the start of the object, so the described base must be there.
template <class T, class Base>
void CheckStart() {
    alignas(T) char memory[sizeof(T)];
    auto* object = reinterpret_cast<T*>(memory);
    if (static_cast<void*>(static_cast<Base*>(object)) != static_cast<void*>(object)) RefuseOrderOfBases(typeid(T));
}

template <class T, template <class...> class List, class... D>
void DescribeBases(ClassInfo& info, List<D...>) {
    [[maybe_unused]] const auto take = [&]<class Base>(Base*) {
        if constexpr (boost::describe::has_describe_members<Base>::value) {
            CheckStart<T, Base>();
            info.base = &ClassInfoOf<Base>();
            info.fields = info.base->fields;
            info.operations = info.base->operations;
        }
    };
    (take(static_cast<typename D::type*>(nullptr)), ...);
}

template <class T>
ClassInfo MakeClassInfo() {
    using namespace boost::describe;
    ClassInfo info;
    info.name = ShortNameOf(typeid(T));
    info.type = &typeid(T);
    DescribeBases<T>(info, describe_bases<T, mod_any_access>());
    Describe<T>(info, describe_members<T, mod_any_access | mod_any_member>());
    if constexpr (std::is_base_of_v<Component, T>) {
        CheckStart<T, Component>();
        if constexpr (std::is_default_constructible_v<T>) {
            info.callbacks = &CALLBACKS_OF<T>;
            if constexpr (requires(const T& made, std::vector<std::string>& faults) { made.FindFaults(faults); }) {
                info.findFaults = [](const Component& component, std::vector<std::string>& faults) {
                    static_cast<const T&>(component).FindFaults(faults);
                };
            }
            info.makeComponent = [] { return std::unique_ptr<Component>(std::make_unique<T>()); };
        }
    } else if constexpr (std::is_default_constructible_v<T>) {
        info.makeAsset = [](const std::string& name) {
            auto made = std::make_shared<T>();
            if constexpr (requires { made->name = name; }) made->name = name;
            return std::shared_ptr<void>(std::move(made));
        };
        if constexpr (requires(T & made, std::vector<std::string> & faults) { made.FinishLoading(faults); }) {
            info.finishLoading = [](void* asset, std::vector<std::string>& faults) {
                static_cast<T*>(asset)->FinishLoading(faults);
            };
        }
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
