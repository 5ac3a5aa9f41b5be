#pragma once
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <functional>

#include "app/playtest/Stage.h"
#include "engine/value/ByteReader.h"
#include "support/Folders.h"

// Where libFuzzer counts what was run, as the linker is told; a replay has no counters.
extern "C" [[gnu::weak]] char firstCounter[];
extern "C" [[gnu::weak]] char endOfCounters[];

/// For the targets that attack whole copies of the game.
namespace fuzz {

/// An input as a row of choices, so that any bytes make well-formed messages. After its end each choice is the first.
class Choices : public engine::ByteReader {
public:
    using ByteReader::ByteReader;

    std::size_t Below(std::size_t count) { return (count <= 256 ? Byte() : std::uint16_t(Int16())) % count; }
    bool OneIn(std::size_t count) { return Below(count) == count - 1; }
    template <class Range>
    auto Of(const Range& range) {
        return *std::next(std::begin(range), static_cast<std::ptrdiff_t>(Below(std::size(range))));
    }
    template <class T>
    T Of(std::initializer_list<T> list) {
        return Of<std::initializer_list<T>>(list);
    }
};

[[noreturn]] inline void Fail(const std::string& what) {
    fmt::print(stderr, "FAILED: {}\n", what);
    std::abort();
}

/// A game takes seconds to start, so it is started once and each input is played in a fork of this process: all begin
/// in the same state, and a find can be replayed alone. With FUZZ_GOES_ON in the environment a find ends only its fork.
inline void PlayInFork(const std::function<void()>& play) {
    constexpr rlim_t HANG = 20; // seconds of the processor
    const auto size = static_cast<std::size_t>(endOfCounters - firstCounter);
    static void* const counters = mmap(nullptr, size + 1, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    const pid_t child = fork();
    if (child < 0) Fail("no fork");
    if (child == 0) {
        const rlimit limit{HANG, 2 * HANG};
        setrlimit(RLIMIT_CPU, &limit);
        std::signal(SIGXCPU, [](int) { Fail("a hang"); });
        play();
        if (size > 0) std::memcpy(counters, firstCounter, size);
        _exit(0);
    }
    int status = 0;
    while (waitpid(child, &status, 0) < 0 && errno == EINTR) continue;
    if (status != 0 && !std::getenv("FUZZ_GOES_ON")) Fail("the fork has ended badly");
    if (status == 0 && size > 0) std::memcpy(firstCounter, counters, size);
}

/// Of every active object in his game.
inline void CheckPlaces(playtest::Player& player) {
    const engine::App::Scope scope(player.Game());
    for (engine::SceneObject* root : player.Game().Roots()) {
        root->ForTree([&](engine::SceneObject& object) {
            if (!object.IsActive()) return;
            const engine::Vector3 at = object.Position();
            if (std::isfinite(at.x + at.y + at.z) && std::isfinite(glm::length(object.Rotation()))) return;
            Fail(fmt::format("the place of {} in {} of player {} is no number", object.name, root->name, player.place));
        });
    }
}

} // namespace fuzz
