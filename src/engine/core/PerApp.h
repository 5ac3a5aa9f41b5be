#pragma once
#include <cstddef>
#include <memory>
#include <type_traits>
#include <vector>

namespace engine {

/// The class-level state of one App, by the number that each PerApp draws when the program starts.
class PerAppValues {
public:
    static PerAppValues& Current();
    static std::size_t NextNumber();

    ~PerAppValues();
    void Clear();
    void* Find(std::size_t number) const { return number < values.size() ? values[number].get() : nullptr; }
    void* Keep(std::size_t number, std::shared_ptr<void> value);

private:
    std::vector<std::shared_ptr<void>> values;
    std::vector<std::size_t> order; ///< dropped in reverse order of first use
};

/// Class-level state of the game: `static inline PerApp<int> maxPlayers{10};`, read like a pointer.
/// Each App starts with the initial value, which must hold nothing shared, and drops its copy at its end.
template <class T>
class PerApp {
public:
    PerApp() = default;
    PerApp(T initial) requires std::is_copy_constructible_v<T> : initial(std::move(initial)) {}
    PerApp(const PerApp&) = delete;
    PerApp& operator=(const PerApp&) = delete;

    T& operator*() const {
        PerAppValues& values = PerAppValues::Current();
        if (void* value = values.Find(number)) return *static_cast<T*>(value);
        return Make(values);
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
    struct None {};

    T& Make(PerAppValues& values) const {
        if constexpr (std::is_copy_constructible_v<T>) {
            return *static_cast<T*>(values.Keep(number, std::make_shared<T>(initial)));
        } else {
            return *static_cast<T*>(values.Keep(number, std::make_shared<T>()));
        }
    }

    std::size_t number = PerAppValues::NextNumber();
    [[no_unique_address]] std::conditional_t<std::is_copy_constructible_v<T>, T, None> initial{};
};

} // namespace engine
