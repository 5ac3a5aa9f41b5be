// A bus event as any player of a room could send it: reading it never fails badly, and what was read can be sent on.
#include "engine/core/App.h"
#include "game/core/events/EventInfo.h"
#include "game/core/events/NetworkEventAdapter.h"
#include "game/data/options/GameData.h"

using namespace game;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    engine::App app;
    const engine::App::Scope scope(app);
    app.log.keepsLines = true; // else they would be printed
    GameData::NetworkSerializersRegistration();

    const auto message = NetworkEventAdapter::DeserializeAdapter({data, size});
    if (!message) return 0;
    const auto read = EventInfo::CommonDeserialize(message->eventId, message->payload);
    if (!read) return 0;
    if (read->ToString().empty()) std::abort();
    // Some values are put right when they are read, such as a truth of 2; then they stay as they are. Compared as
    // bytes, since not-a-number is unequal to itself.
    const auto bytes = read->Serialize();
    if (!bytes) std::abort();
    const auto again = EventInfo::CommonDeserialize(message->eventId, *bytes);
    if (!again || again->Serialize() != bytes) std::abort();
    return 0;
}
