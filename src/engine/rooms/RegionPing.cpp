/*
 * Measures a server's round trip by sending it the own time and waiting for the echo. Step must be
 * called repeatedly; it reads answers first, then asks the next question. Without enough answers
 * before the deadline or a close, `result` stays empty.
 */
#include "engine/rooms/RegionPing.h"

#include "engine/math/Numbers.h"
#include "engine/value/ByteReader.h"

namespace engine {

namespace {
constexpr double LONGEST = 5; ///< seconds
}

RegionPing::Measuring::Measuring(std::unique_ptr<RoomConnection> connection, double now)
    : connection(std::move(connection)), deadline(now + LONGEST) {}

void RegionPing::Measuring::Step(double now) {
    if (IsDone()) return;
    if (!connection || now > deadline) return Finish();
    for (auto bytes = connection->Receive(); !bytes.empty(); bytes = connection->Receive()) {
        ByteReader in(bytes);
        // Only the echo of the latest question counts, so a late answer to a repeated one is
        // passed over.
        if (in.Byte() != static_cast<std::uint8_t>(ServerMessage::Time) || in.Double() != asked) continue;
        sum += now - asked;
        asked = -1;
        if (++answers < QUESTIONS) continue;
        // Five answers adding up to 0.25 seconds give 50 ms.
        result = Nearest(1000 * sum / answers);
        connection->Close();
        return Finish();
    }
    if (connection->IsClosed()) return Finish();
    // A lost question is asked again after a second.
    if (!connection->IsOpen() || (asked >= 0 && now < asked + 1)) return;
    ByteWriter out;
    out.Byte(static_cast<std::uint8_t>(ClientMessage::Time));
    out.Double(now);
    asked = now;
    connection->Send(out.bytes, RoomChannel::States);
    connection->Flush();
}

} // namespace engine
