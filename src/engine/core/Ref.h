#pragma once
#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace engine {

/// Whether a scene object or component still lives: its cell moves on to the next generation when it dies.
struct Life {
    static constexpr std::uint32_t NEVER = 0;
    static constexpr std::uint32_t ALWAYS = 1;

    const std::uint32_t* cell = &NEVER;
    std::uint32_t generation = 1;

    bool IsOver() const { return *cell != generation; }
    static Life Endless() { return {&ALWAYS, ALWAYS}; }
};

/// What a Ref can point to: scene objects and components.
class Referable {
public:
    Referable() = default;
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    virtual ~Referable() = default;

    /// True once it is destroyed for good. Waiting code may ask it of its own object at any time.
    bool IsGone() const { return life.IsOver(); }
    const Life& GetLife() const { return life; }

private:
    friend class LifeCells;
    Life life;
};

/// Thrown by `->` on an empty reference; logged at the border where the engine called game code.
struct EmptyReference : std::logic_error {
    explicit EmptyReference(const std::type_info& type);
};

struct Needed {};
/// `Ref<X> field = needed;`: content must set this field.
inline constexpr Needed needed;

/// A reference to a scene object, a component or an interface that a component implements.
/// It tests false when there is none or when the target was destroyed.
template <class T>
class Ref {
public:
    using Target = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(Needed) : life{&Life::NEVER, NEEDED} {}
    Ref(T* target) : pointer(target) {
        if (!target) return;
        if constexpr (std::is_base_of_v<Referable, T>) {
            life = target->GetLife();
        } else {
            life = dynamic_cast<const Referable&>(*target).GetLife();
        }
    }
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : pointer(other.Get()), life(other.GetLife()) {}

    explicit operator bool() const { return !life.IsOver(); }
    T* Get() const { return life.IsOver() ? nullptr : pointer; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (life.IsOver()) throw EmptyReference(typeid(T));
        return *pointer;
    }

    /// The same living target, or none on both sides.
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

    const Life& GetLife() const { return life; }
    bool IsNeeded() const { return life.cell == &Life::NEVER && life.generation == NEEDED; }

private:
    static constexpr std::uint32_t NEEDED = 2;

    T* pointer = nullptr;
    Life life;
};

} // namespace engine
