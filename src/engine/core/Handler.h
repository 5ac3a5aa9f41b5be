#pragma once
#include <cstring>
#include <functional>
#include <memory>

#include "engine/core/Ref.h"

namespace engine {

/// An object with a member function, or a free function. Two are equal when the same function of the same object
/// would run; one whose object was destroyed is never called. Made by `On<&Page::OnTick>(this)`.
template <class... Args>
class Handler {
public:
    using Call = void (*)(void* object, Args... args);

    Handler() = default;
    Handler(void* object, const void* function, Call call, const Life& life)
        : object(object), function(function), call(call), life(life) {}

    void operator()(Args... args) const {
        if (!IsOver()) call(object, static_cast<Args&&>(args)...);
    }
    /// Also true for one that was never set.
    bool IsOver() const { return life.IsOver(); }
    explicit operator bool() const { return !IsOver(); }
    friend bool operator==(const Handler& a, const Handler& b) {
        if (a.function != b.function || a.life.cell != b.life.cell || a.life.generation != b.life.generation)
            return false;
        // A scene object is told by its life, since one base may name it by another address than the other.
        return a.object == b.object || a.life.cell != &Life::ALWAYS;
    }

private:
    void* object = nullptr;
    const void* function = nullptr;
    Call call = nullptr;
    Life life;
};

namespace detail {

/// The address of the function that finally runs: a virtual function is looked up in the object's table.
/// Reads the layout that g++ and clang use for member pointers on x86-64.
template <class Object, class Method>
const void* FinalFunction(Object* object, Method method) {
    struct Layout {
        std::intptr_t function;
        std::intptr_t adjustment;
    } layout{};
    static_assert(sizeof(Layout) == sizeof(Method));
    std::memcpy(&layout, &method, sizeof(layout));
    if ((layout.function & 1) == 0) return reinterpret_cast<const void*>(layout.function);
    const char* base = reinterpret_cast<const char*>(object) + layout.adjustment;
    const char* table = *reinterpret_cast<const char* const*>(base);
    return *reinterpret_cast<const void* const*>(table + layout.function - 1);
}

template <class Object>
Life LifeOf(Object* object) {
    if constexpr (std::is_base_of_v<Referable, Object>) {
        return object->GetLife();
    } else if constexpr (std::is_polymorphic_v<Object>) {
        const auto* target = dynamic_cast<const Referable*>(object);
        return target ? target->GetLife() : Life::Endless();
    } else {
        return Life::Endless();
    }
}

/// `On<&Class::Method>(object)` before it is known which arguments will come. A method without parameters takes any.
template <auto METHOD, class Object>
struct BoundMethod {
    Object* object;

    template <class... Args>
    requires(std::is_invocable_v<decltype(METHOD), Object&, Args...> || std::is_invocable_v<decltype(METHOD), Object&>)
    operator Handler<Args...>() const {
        return {object, FinalFunction(object, Cast(METHOD)), &Run<Args...>, LifeOf(object)};
    }

private:
    template <class Class, class Result, class... Params>
    static auto Cast(Result (Class::*method)(Params...)) {
        return static_cast<Result (Object::*)(Params...)>(method);
    }
    template <class Class, class Result, class... Params>
    static auto Cast(Result (Class::*method)(Params...) const) {
        return static_cast<Result (Object::*)(Params...) const>(method);
    }

    template <class... Args>
    static void Run(void* object, Args... args) {
        if constexpr (std::is_invocable_v<decltype(METHOD), Object&, Args...>) {
            std::invoke(METHOD, *static_cast<Object*>(object), static_cast<Args&&>(args)...);
        } else {
            std::invoke(METHOD, *static_cast<Object*>(object));
        }
    }
};

template <auto FUNCTION>
struct BoundFunction {
    template <class... Args>
    requires(std::is_invocable_v<decltype(FUNCTION), Args...> || std::is_invocable_v<decltype(FUNCTION)>)
    operator Handler<Args...>() const {
        return {nullptr, reinterpret_cast<const void*>(FUNCTION), &Run<Args...>, Life::Endless()};
    }

private:
    template <class... Args>
    static void Run(void*, Args... args) {
        if constexpr (std::is_invocable_v<decltype(FUNCTION), Args...>) {
            FUNCTION(static_cast<Args&&>(args)...);
        } else {
            FUNCTION();
        }
    }
};

/// A function that counts as gone with its object.
template <class Function>
struct Tethered {
    Function function;
    Life life;
};

} // namespace detail

template <auto METHOD, class Object>
detail::BoundMethod<METHOD, Object> On(Object* object) {
    return {object};
}

template <auto FUNCTION>
detail::BoundFunction<FUNCTION> On() {
    return {};
}

/// A lambda for a Callback that is skipped when `object` is gone.
template <class Object, class Function>
detail::Tethered<Function> With(Object* object, Function function) {
    static_assert(std::is_base_of_v<Referable, Object>, "only a scene object or component tells when it is gone");
    return {std::move(function), object->GetLife()};
}

/// An answer that is given once and that nobody removes: `On<…>(this)`, `With(this, lambda)` or a function without
/// captures. A bare capturing lambda does not compile, since it would outlive its page.
template <class... Args>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    Callback(const Handler<Args...>& handler) : function(handler), life(Life::Endless()) {
        if (handler.IsOver()) *this = {};
    }
    template <auto METHOD, class Object>
    Callback(const detail::BoundMethod<METHOD, Object>& bound) : Callback(static_cast<Handler<Args...>>(bound)) {}
    template <auto FUNCTION>
    Callback(const detail::BoundFunction<FUNCTION>& bound) : Callback(static_cast<Handler<Args...>>(bound)) {}
    template <class Function>
    Callback(detail::Tethered<Function> tethered)
        : function(Adapt(std::move(tethered.function))), life(tethered.life) {}
    template <class Function>
    requires(std::is_convertible_v<Function, void (*)(Args...)> || std::is_convertible_v<Function, void (*)()>)
        Callback(Function plain)
        : function(Adapt(std::move(plain))), life(Life::Endless()) {}

    /// Does nothing when there is none or its object is gone.
    void operator()(Args... args) const {
        if (!life.IsOver() && function) function(static_cast<Args&&>(args)...);
    }
    explicit operator bool() const { return function != nullptr; }

private:
    template <class Function>
    static std::function<void(Args...)> Adapt(Function function) {
        if constexpr (std::is_invocable_v<Function&, Args...>) {
            return function;
        } else {
            return [function = std::move(function)](Args...) mutable { function(); };
        }
    }

    std::function<void(Args...)> function;
    Life life;
};

} // namespace engine
