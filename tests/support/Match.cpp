/*
 * Runs several Apps in step over one in-memory network. The constructor gives each its own line
 * and, if asked, brings them into one room; after that Frame moves everything on, and RunFor and
 * RunUntil repeat it by the network's clock.
 */
#include "support/Match.h"

using namespace engine;

Match::Match(int count, bool joined) : frozen(static_cast<std::size_t>(count)) {
    network.server.log.keepsLines = true;
    for (int place = 0; place < count; ++place) {
        AppOptions options;
        // Each copy gets its own seed, so they don't all draw the same random numbers.
        options.seed = static_cast<std::uint64_t>(place) + 1;
        apps.push_back(std::make_unique<App>(options));
        apps.back()->log.keepsLines = true;
        lines.push_back(network.NewLine());
        In(place, [&] { Rooms::SetTransport(lines.back()); });
    }
    // One after another: the room must exist before others join it, and the order of joining
    // follows the places.
    for (int place = 0; joined && place < count; ++place) {
        Connect(place);
        EXPECT_TRUE(RunUntil([&] { return In(place, Rooms::IsConnected); }));
        In(place, [&] {
            if (place == 0) {
                Rooms::CreateRoom({.name = "match"});
            } else {
                Rooms::JoinRoom("match");
            }
        });
        EXPECT_TRUE(RunUntil([&] { return In(place, Rooms::InRoom); }));
    }
    if (joined) RunFor(1); // the clocks settle
}

Match::~Match() {
    while (!apps.empty()) apps.pop_back(); // their connections end before the network does
}

void Match::Connect(int place) {
    In(place, [&] { Rooms::Connect("test", "match", fmt::format("Player {}", place + 1)); });
}

void Match::Frame(double seconds) {
    // The network moves on even for frozen copies, which merely get no frame.
    network.Step(seconds);
    for (std::size_t place = 0; place < apps.size(); ++place) {
        if (!frozen[place]) apps[place]->Frame(seconds);
    }
}

void Match::RunFor(double seconds) {
    // The tiny allowance absorbs rounding in the summed steps, which could otherwise cost one
    // frame too many.
    for (const double end = network.Now() + seconds - 1e-9; network.Now() < end;) Frame();
}

bool Match::RunUntil(const std::function<bool()>& condition, double limit) {
    // The condition is asked before the limit, so one that holds already takes no frame, and one
    // met by the last frame still counts.
    for (const double end = network.Now() + limit; !condition();) {
        if (network.Now() >= end) return false;
        Frame();
    }
    return true;
}
