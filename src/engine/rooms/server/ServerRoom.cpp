/*
 * Decides who may enter a room and who commands a view, and keeps the accounts of the messages
 * stored for later joiners. Keep checks no limit itself, so HasPlaceFor has to be asked first.
 * Forget takes back what Keep booked for one message, in the room's total and in that of the
 * guest's address.
 */
#include "engine/rooms/server/ServerRoom.h"

#include "engine/rooms/ViewIds.h"

namespace engine {

namespace {
template <class Members, class Value>
ServerRoom::Player* FindBy(Members& players, Value ServerRoom::Player::*field, Value value) {
    const auto found =
        std::find_if(players.begin(), players.end(), [&](const auto& player) { return player.*field == value; });
    return found == players.end() ? nullptr : &*found;
}
} // namespace

ServerRoom::Player* ServerRoom::Find(int player) { return FindBy(players, &Player::id, player); }

// Keep adds this and Forget subtracts it, so a kept message must not change its size, or the
// unsigned sums go wrong.
std::size_t ServerRoom::Kept::Size() const {
    return message.size() + SizeOf(content) + content.size() * sizeof(WireTable::value_type);
}

RoomError ServerRoom::Refusal(std::uint32_t address) const {
    if (!isOpen) return RoomError::Closed;
    const auto visits = joins.find(address);
    if (visits != joins.end() && visits->second >= room_limits::JOINS_PER_ADDRESS) return RoomError::Full;
    // A `maxPlayers` of 0 sets no limit.
    const bool isFull = maxPlayers > 0 && std::cmp_greater_equal(players.size(), maxPlayers);
    return isFull || lastPlayerId >= LAST_PLAYER_ID ? RoomError::Full : RoomError::None;
}

bool ServerRoom::Owns(int player, int view) const {
    const int owner = OwnerOfView(view);
    // Views with owner 0 go with the master's role, so they pass to the next player when he
    // leaves.
    return view > 0 && player == (owner == 0 ? MasterId() : owner);
}

bool ServerRoom::HasPlaceFor(const Kept& one) const {
    using namespace room_limits;
    if (kept.size() >= KEPT_MESSAGES || keptBytes + one.Size() > KEPT_BYTES) return false;
    // Guest 0, the master, never gets a hoard, so only the room's own limits bind him.
    const auto hoard = hoards.find(one.guest);
    return hoard == hoards.end() || (hoard->second.messages < KEPT_MESSAGES / SHARE_OF_GUESTS &&
                                     hoard->second.bytes + one.Size() <= KEPT_BYTES / SHARE_OF_GUESTS);
}

void ServerRoom::Keep(Kept one) {
    keptBytes += one.Size();
    if (one.guest != 0) {
        Hoard& hoard = hoards[one.guest];
        ++hoard.messages;
        hoard.bytes += one.Size();
    }
    kept.push_back(std::move(one));
}

void ServerRoom::Forget(const Kept& one) {
    keptBytes -= one.Size();
    if (one.guest == 0) return;
    Hoard& hoard = hoards[one.guest];
    --hoard.messages;
    hoard.bytes -= one.Size();
}

} // namespace engine
