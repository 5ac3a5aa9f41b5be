/*
 * Estimates how far the server's clock is ahead of the own one. Add measures the offset from
 * answers, and Step moves the used offset towards it.
 */
#include "engine/rooms/NetworkClock.h"

#include "engine/math/Numbers.h"

namespace engine {

void NetworkClock::Add(double asked, double serverTime, double answered) {
    const double roundTrip = answered - asked;
    if (!std::isfinite(serverTime) || !(roundTrip >= 0)) return;
    if (answers.size() == REMEMBERED) answers.erase(answers.begin());
    // Asked at 10, answered at 10.2 with server time 100: the offset is 100 + 0.1 - 10.2 = 89.9.
    answers.push_back({roundTrip, serverTime + roundTrip / 2 - answered});
    // The quickest answer says most: its way there and its way back differ least.
    measured = std::min_element(answers.begin(), answers.end(), [](const Answer& a, const Answer& b) {
                   return a.roundTrip < b.roundTrip;
               })->offset;
    constexpr double TOO_FAR = 0.5; // seconds
    if (!IsSettled() || std::abs(measured - offset) > TOO_FAR) offset = measured;
}

void NetworkClock::Step(double seconds) {
    // At most a twentieth of the frame: 1 ms in a frame of 20 ms.
    const double most = 0.05 * seconds;
    offset += std::clamp(measured - offset, -most, most);
}

int NetworkClock::Ping() const {
    const std::size_t count = std::min(answers.size(), SETTLED);
    double sum = 0;
    for (std::size_t i = answers.size() - count; i < answers.size(); ++i) sum += answers[i].roundTrip;
    return Nearest(1000 * Ratio(sum, count));
}

} // namespace engine
