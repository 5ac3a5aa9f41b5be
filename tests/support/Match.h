#pragma once
#include <gmock/gmock.h>

#include "engine/core/App.h"
#include "engine/rooms/MemoryNetwork.h"
#include "engine/rooms/Rooms.h"

/// Several copies of the game in one room, stepped together over a network that a test can make as bad as it likes.
/// The first one is master; player ids are the places + 1.
class Match {
public:
    /// In the room "match". With `joined` false they are connected to nothing yet.
    explicit Match(int count, bool joined = true);
    ~Match();

    engine::App& operator[](int place) { return *apps[static_cast<std::size_t>(place)]; }
    int Size() const { return static_cast<int>(apps.size()); }

    /// With this copy as the current App.
    template <class Function>
    decltype(auto) In(int place, Function function) {
        engine::App::Scope scope((*this)[place]);
        return function();
    }
    template <class Function>
    void InAll(Function function) {
        for (int place = 0; place < Size(); ++place) In(place, [&] { function(place); });
    }

    void Connect(int place);
    void Frame(double seconds = engine::Time::FIXED_DELTA);
    void RunFor(double seconds);
    /// False when the limit, in seconds, came first.
    bool RunUntil(const std::function<bool()>& condition, double limit = 10);
    /// Every message that is under way arrives.
    void Settle() { RunFor(0.3 + 4 * (network.conditions.delay + network.conditions.jitter)); }
    /// Without a word to the server, as when a device loses its network.
    void Cut(int place) { lines[static_cast<std::size_t>(place)]->Cut(); }
    /// A frozen copy gets no frames while the others go on.
    void Freeze(int place, bool isFrozen = true) { frozen[static_cast<std::size_t>(place)] = isFrozen; }

    engine::MemoryNetwork network;
    std::vector<std::shared_ptr<engine::MemoryNetwork::Line>> lines;

private:
    std::vector<std::unique_ptr<engine::App>> apps;
    std::vector<bool> frozen;
};
