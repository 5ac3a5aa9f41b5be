/*
 * Records connection and room callbacks as short strings in the order they arrive, so that a test
 * can compare a whole run of events at once. A witness sits on a scene object of its own in one
 * place of a match. The callbacks append to one shared list, which Take hands over and empties.
 * Some entries also hold state read from Rooms or NetworkView during the callback, which shows
 * what the engine knows at that moment.
 */
#pragma once
#include "engine/rooms/NetworkView.h"
#include "support/Match.h"

namespace engine {

/// Writes down what the realtime service tells its object.
class Witness : public Component, public RoomCallbacks {
public:
    // The object becomes a receiver before the component is added to it, both inside the creator
    // handed to the match.
    static Witness& In(Match& match, int place) {
        return match.In(place, [&]() -> Witness& {
            SceneObject& object = match[place].Create("witness");
            Rooms::AddReceiver(object);
            return object.Add<Witness>();
        });
    }
    // Leaves the list empty, so the next call gives only what was heard since this one.
    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    void OnNetworkConnected() override { heard.push_back("connected"); }
    void OnNetworkRoomListUpdated() override { heard.push_back(fmt::format("{} rooms", Rooms::RoomList().size())); }
    void OnNetworkConnectFailed(DisconnectCause cause) override { heard.push_back("failed: " + NameOf(cause)); }
    void OnNetworkConnectionBroken(DisconnectCause cause) override { heard.push_back("broken: " + NameOf(cause)); }
    void OnNetworkDisconnected() override { heard.push_back("disconnected"); }
    void OnNetworkCreatedRoom() override { heard.push_back("created"); }
    void OnNetworkJoinedRoom() override { heard.push_back(fmt::format("joined {}", Rooms::Players().size())); }
    void OnNetworkCreateFailed(RoomError error, const std::string&) override {
        heard.push_back("not created: " + NameOf(error));
    }
    void OnNetworkJoinFailed(RoomError error, const std::string&) override {
        heard.push_back("not joined: " + NameOf(error));
    }
    void OnNetworkLeftRoom() override { heard.push_back("left"); }
    void OnNetworkPlayerJoined(const NetworkPlayer& player) override { heard.push_back("+" + player.name); }
    void OnNetworkPlayerLeft(const NetworkPlayer& player) override {
        // The last number is 1 if the view with the id player.id * 10,000 + 1 can still be found
        // during the callback, for player 2 the view 20001.
        heard.push_back(fmt::format("-{} master {} objects {}", player.name, Rooms::MasterId(),
                                    NetworkView::Find(player.id * 10'000 + 1) ? 1 : 0));
    }
    void OnNetworkMasterSwitched(const NetworkPlayer& master) override { heard.push_back("master " + master.name); }
    void OnNetworkCustomRoomPropertiesChanged(const Value::Table& changed) override { Note("room", changed); }
    void OnNetworkPlayerPropertiesChanged(const NetworkPlayer& player, const Value::Table& changed) override {
        Note(player.name, changed);
    }

private:
    void Note(std::string text, const Value::Table& changed) {
        // Keys come in the table's own order, and None has to be told apart before AsInt is asked.
        for (const auto& [key, value] : changed) {
            text += fmt::format(" {}={}", key, value.IsNone() ? "none" : std::to_string(value.AsInt()));
        }
        heard.push_back(text);
    }

    std::vector<std::string> heard;
};

using Heard = std::vector<std::string>;

} // namespace engine
