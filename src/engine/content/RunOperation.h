/*
 * Wraps a function or member function, known at compile time, in a lambda of one common shape that
 * takes a component and a Value. RunnerOf deduces the parameter types and names them to
 * RunOperation, which has ArgumentFrom convert the value and then makes the call. The call reports
 * false, without running the function, when the value doesn't convert.
 */
#pragma once
#include <boost/describe/class.hpp>

#include "engine/content/ClassInfo.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"

namespace engine {

namespace detail {

/// The component or scene object that a value carries.
Referable* ReferableIn(const Value& value);

template <class P>
auto ArgumentFrom(const Value& value) {
    using Plain = std::remove_cvref_t<std::remove_pointer_t<P>>;
    if constexpr (std::is_same_v<Plain, Value>) {
        return &value;
    } else if constexpr (std::is_base_of_v<Referable, Plain>) {
        // Null when the value carries an object of another class, which RunOperation takes as a
        // refusal.
        return dynamic_cast<Plain*>(ReferableIn(value));
    } else if constexpr (std::is_same_v<Plain, std::string_view>) {
        // Asked for as the string that is stored; dereferenced, it converts to the view.
        return value.TryGet<std::string>();
    } else {
        return value.TryGet<Plain>();
    }
}

template <auto FUNCTION, class Target, class... P>
bool RunOperation(Target* target, const Value& with) {
    const auto invoke = [&](auto&&... args) {
        if constexpr (std::is_void_v<Target>) {
            FUNCTION(args...);
        } else {
            (target->*FUNCTION)(args...);
        }
    };
    static_assert(sizeof...(P) <= 1, "an operation that content calls takes one value or none");
    if constexpr (sizeof...(P) == 0) {
        invoke();
        return true;
    } else {
        using Parameter = std::tuple_element_t<0, std::tuple<P...>>;
        auto argument = ArgumentFrom<Parameter>(with);
        // Holds for pointer parameters too, so a function never receives null from here.
        if (!argument) return false;
        if constexpr (std::is_pointer_v<Parameter>) {
            invoke(argument);
        } else {
            invoke(*argument);
        }
        return true;
    }
}

/// What `Operation::run` is for a static function or a member function of a T.
template <class T, auto FUNCTION, class Result, class... P>
constexpr auto RunnerOf(Result (*)(P...)) {
    return [](Component*, const Value& with) {
        return RunOperation<FUNCTION, void, P...>(static_cast<void*>(nullptr), with);
    };
}
template <class T, auto FUNCTION, class Class, class Result, class... P>
constexpr auto RunnerOf(Result (Class::*)(P...)) {
    // The cast is unchecked: the caller must pass a component that is a T. T may derive from the
    // Class that declares the function.
    return [](Component* target, const Value& with) {
        return RunOperation<FUNCTION, T, P...>(static_cast<T*>(target), with);
    };
}
template <class T, auto FUNCTION, class Class, class Result, class... P>
constexpr auto RunnerOf(Result (Class::*)(P...) const) {
    return [](Component* target, const Value& with) {
        return RunOperation<FUNCTION, T, P...>(static_cast<T*>(target), with);
    };
}

} // namespace detail

} // namespace engine
