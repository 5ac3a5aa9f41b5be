#pragma once
#include <optional>

#include "engine/core/Wait.h"
#include "engine/rooms/RoomTransport.h"

namespace engine {

/// A region's ping being measured: `auto ping = Rooms::PingRegion(code); co_yield Until(ping); Use(ping.Result());`
class RegionPing {
public:
    /// Asks the server five times, one question after the other.
    class Measuring : public Completion {
    public:
        Measuring(std::unique_ptr<RoomConnection> connection, double now);
        void Step(double now);
        std::optional<int> result;

    private:
        static constexpr int QUESTIONS = 5;

        std::unique_ptr<RoomConnection> connection;
        double deadline;
        double asked = -1;
        double sum = 0;
        int answers = 0;
    };

    explicit RegionPing(std::shared_ptr<Measuring> measuring) : measuring(std::move(measuring)) {}

    Completion* State() const { return measuring.get(); }
    bool IsDone() const { return measuring->IsDone(); }
    std::optional<int> Result() const { return measuring->result; } ///< ms; none when it does not answer

private:
    std::shared_ptr<Measuring> measuring;
};

} // namespace engine
