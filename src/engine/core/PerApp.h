#pragma once
#include <atomic>
#include <cstddef>
#include <type_traits>
#include <vector>

namespace engine {

/// The class-level state of one App, by the number that each PerApp draws at its first use.
class PerAppValues {
public:
    static PerAppValues& Current();

    ~PerAppValues();
    void Clear();
    void* Find(std::size_t number) const { return number < values.size() ? values[number].value : nullptr; }
    /// Draws the number, the same for every App, if there is none yet.
    void* Keep(std::atomic<std::size_t>& number, void* value, void (*drop)(void*));

private:
    /// Not a smart pointer: one for each of hundreds of types would cost a tenth of the build's time.
    struct Kept {
        void* value = nullptr;
        void (*drop)(void*) = nullptr;
    };

    std::vector<Kept> values;
    std::vector<std::size_t> order; ///< dropped in reverse order of first use
};

/// Class-level state of the game: `static inline PerApp<int> maxPlayers{10};`, read like a pointer.
/// Each App starts with the initial value, which must hold nothing shared, and drops its copy at its end.
/// Hundreds of these stand in headers, so most need no code at the program's start and none at its end.
template <class T>
class PerApp {
public:
    constexpr PerApp() = default;
    constexpr PerApp(T value) requires std::is_scalar_v<T> : initial(value) {}
    PerApp(T value) requires(!std::is_scalar_v<T> && std::is_copy_constructible_v<T>)
        : initial(new T(std::move(value))) {}
    PerApp(const PerApp&) = delete;
    PerApp& operator=(const PerApp&) = delete;

    T& operator*() const {
        PerAppValues& values = PerAppValues::Current();
        if (void* value = values.Find(number.load(std::memory_order_relaxed))) return *static_cast<T*>(value);
        return *static_cast<T*>(values.Keep(number, Make(), Drop));
    }
    /// Reaches through a `Ref` or smart pointer: `instance->Show()`.
    auto operator->() const {
        if constexpr (requires(T & value) { value.operator->(); }) {
            return (**this).operator->();
        } else {
            return &**this;
        }
    }
    template <class Index>
    decltype(auto) operator[](Index&& index) const {
        return (**this)[std::forward<Index>(index)];
    }

private:
    static void Drop(void* value) { delete static_cast<T*>(value); }
    T* Make() const {
        if constexpr (std::is_scalar_v<T>) {
            return new T(initial);
        } else if constexpr (std::is_copy_constructible_v<T>) {
            return initial ? new T(*initial) : new T();
        } else {
            return new T();
        }
    }

    mutable std::atomic<std::size_t> number{0}; ///< 0 before the first use
    std::conditional_t<std::is_scalar_v<T>, T, const T*> initial{};
};

} // namespace engine
