#pragma once
#include <vector>

namespace engine {

/// The server's clock as worked out from answered questions. Goes on by the own clock when nobody answers.
class NetworkClock {
public:
    /// All in seconds: when it was asked, what the server's clock said, when the answer came.
    void Add(double asked, double serverTime, double answered);
    /// Once a frame, with its real length: small corrections are spread, so that what moves by this clock does not
    /// jerk.
    void Step(double seconds);
    /// Forgets what was measured; the time goes on until the next answer.
    void Restart() { answers.clear(); }

    double At(double ownTime) const { return ownTime + offset; }
    int Ping() const; ///< ms, mean of the last answers
    bool IsSettled() const { return answers.size() >= SETTLED; }

private:
    struct Answer {
        double roundTrip;
        double offset;
    };
    static constexpr std::size_t SETTLED = 5;
    static constexpr std::size_t REMEMBERED = 20;

    std::vector<Answer> answers; ///< newest last
    double offset = 0;
    double measured = 0; ///< where the offset is going
};

} // namespace engine
