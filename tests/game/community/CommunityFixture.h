/*
 * Plays the chat, the clans' web pages and the leaderboards through taps on a player's own screen,
 * and reads the results back from the objects shown there. The static helpers need only a player;
 * the others also let the shared stage run, because what they start takes frames or an answer from
 * the server. Lines and TapSender both build on MessagesOf, and TapRow on the page that the box
 * shows at that moment, so the right chat page or board must be open before they are called.
 */
#pragma once
#include "engine/device/Device.h"
#include "engine/http/Form.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/chat/ChatController.h"
#include "game/community/chat/ChatItemMessage.h"
#include "game/community/chat/ChatManager.h"
#include "game/community/chat/ChatPage.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItem.h"
#include "game/community/scores/ScoresPage.h"
#include "game/community/scores/animation/ScoresAnimationController.h"
#include "game/ui/InterfaceCamera.h"
#include "game/ui/panels/PanelSwitch.h"
#include "server/GameServer.h"
#include "support/LayoutFixture.h"

/// Players in the hangar's chat, in their browsers and at the leaderboards.
class CommunityFixture : public LayoutFixture {
protected:
    using LayoutFixture::LayoutFixture;
    static constexpr double POLL = 5.2; ///< seconds within which an open chat has asked for news

    // The camera is looked up inside In, so that it is the one of this player's game while several
    // games share the stage.
    static void TapPlace(Player& player, const engine::Vector3& place) {
        player.TapAt(player.In([&] { return engine::Vector2(game::CurSceneGuiCamera()->WorldToScreen(place)); }));
    }

    // --- The chat

    Player& AddInChat(const std::string& name, engine::Value::Table profile = {}, int vehicle = 0) {
        // Set after the caller's table is taken over, so the name argument wins over a NickName in
        // that table.
        profile["NickName"] = name;
        Player& player = AddInHangar({.vehicle = vehicle, .profile = std::move(profile)});
        player.Tap("btnChat");
        stage.RunFor(0.2);
        return player;
    }
    static game::ChatController& ChatOf(Player& player) {
        return *player.In(game::ChatManager::Instance)->Controller();
    }

    /// On the shown page, from the top.
    static std::vector<game::ChatItemMessage*> MessagesOf(Player& player) {
        const engine::Ui2dContainer& page = *ChatOf(player).CurrentChatPage()->containerSizer;
        std::vector<game::ChatItemMessage*> messages;
        // Get gives null for an item that is no message; such items are skipped and the order of
        // the rest is kept.
        for (int i = 0; i < page.Count(); ++i) {
            if (auto* message = page.ItemAt(i)->Get<game::ChatItemMessage>()) messages.push_back(message);
        }
        return messages;
    }
    /// "Ann: Hello", the newest first.
    static std::vector<std::string> Lines(Player& player) {
        std::vector<std::string> lines;
        for (const auto* message : MessagesOf(player))
            lines.push_back(message->nameLabel->text + ": " + message->messageLabel->text);
        return lines;
    }
    /// Opens the menu at the newest line of that player.
    static void TapSender(Player& player, const std::string& name) {
        for (const auto* message : MessagesOf(player)) {
            if (message->player.NickName == name) return TapPlace(player, message->nameLabel->Object().Position());
        }
        throw std::runtime_error(name + " has written nothing");
    }
    /// Presses a button of the message window, and gives the text that it showed.
    std::string Answer(Player& player, const std::string& button) {
        stage.Await(
            "a message", [&] { return !player.Message().empty(); }, 2);
        // Read before the tap, because the tap may close the window or bring up the next message.
        const std::string text = player.Message();
        player.Tap(button);
        return text;
    }

    // --- The clans' pages

    /// Posts a form on the page that his game opened last, and returns to the game.
    void PostInBrowser(Player& player, const std::vector<std::pair<std::string, std::string>>& fields) {
        const std::string url =
            player.In([] { return engine::App::Current().Use<engine::Device>().openedUrls.back(); });
        // For a URL that ends in "/public/page?a=1" the request gets "/public/page" as its path
        // and "a=1" as its query. Both marks must be in the URL for the two cuts to fit.
        const std::size_t path = url.find("/public/"), query = url.find('?');
        engine::Form form;
        for (const auto& [name, value] : fields) form.Add(name, value);
        // The game loses the focus while the form is posted and gets it back afterwards, as when a
        // player leaves for his browser. The return is what lets the game hear of the change, and
        // the half second gives it time for that.
        player.In([&] { player.Game().SetFocus(false); });
        const server::HttpAnswer page =
            stage.Server().Answer({true, url.substr(path, query - path), form.Body(), "", url.substr(query + 1)});
        EXPECT_EQ(page.code, 303) << page.body;
        player.In([&] { player.Game().SetFocus(true); });
        stage.RunFor(0.5);
    }
    /// From the open chat of a player without a clan.
    void FoundClan(Player& player, const std::string& name) {
        player.TapEach({"Row/Clan", "btnClans"});
        PostInBrowser(player, {{"name", name}, {"slogan", "Steel first"}, {"image", "wings"}});
    }
    void ApplyToFirstClan(Player& player) {
        player.TapEach({"Row/Clan", "btnClans"});
        PostInBrowser(player, {{"apply", "1"}});
    }

    // --- The leaderboards

    static game::ScoresController& Box(Player& player) { return *player.In(game::ScoresController::Instance); }
    static auto& Replay(Player& player) {
        // at(0) throws while no replay is in the scene, so wait for the page "ScoresAnimation"
        // first.
        return *player.Game().FindAll<game::Brimvale::Scores::Animation::ScoresAnimationController>().at(0);
    }
    static game::ScoresPage& PageIn(const engine::Ref<engine::Ui2dScrollArea>& area) {
        return *area->content->Get<game::ScoresPage>();
    }
    // Sets both switchers directly instead of tapping the arrows, so a test reaches a board in one
    // step from wherever the box stands.
    void ShowBoard(Player& player, const char* area, const char* time = "") {
        player.In([&] {
            Box(player).topSwitcher->switchTo(area);
            Box(player).leftSwitcher->switchTo(time);
        });
        stage.RunFor(0.1);
    }
    static void TapRow(Player& player, int id) {
        // The row must be on the shown page, as the result of find is used without a check.
        const engine::SceneObject& row = PageIn(Box(player).scrollableArea).PageItems().find(id)->second->Object();
        TapPlace(player, row.Position() - engine::Vector3(120, 20, 0));
    }
    void AwaitEndOfReplay(Player& player) {
        stage.Await("the end of the replay", [&] { return !Replay(player).IsAnimating(); });
        stage.RunFor(0.1);
    }
};
