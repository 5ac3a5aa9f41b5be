/*
 * Gives a test the game's event bus, a scripted server and short ways to read JSON. A test names
 * the events it wants with Listen, lets the game act, and then asks Heard, which hands over the
 * lines that OnEvent wrote and empties the list. Events that were not listed leave no line.
 */
#pragma once
#include <gmock/gmock.h>

#include "engine/http/Web.h"
#include "engine/value/Json.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "support/AppFixture.h"

/// An App with the game's bus, which writes down what it hears.
class GameFixture : public AppFixture {
protected:
    GameFixture() { app.Create("Dispatcher").Add<game::Dispatcher>(); }

    /// The game's server is "http://game", answered by `Web::Script()`.
    void ChooseServer() {
        // The key is the same as the script's signingKey below; the two have to be changed
        // together.
        game::Deployment::Configure(Json(R"({"authenticationKey": "key",
            "servers": [{"region": "Europe", "protocol": "http", "domain": "game"}]})"));
        game::Http::Manager::SetRegion(game::WorldRegion::Europe);
        engine::Web::Script().signingKey = "key";
    }
    void Listen(std::initializer_list<game::EventId> ids) {
        for (const game::EventId id : ids) game::Dispatcher::Subscribe(id, engine::On<&GameFixture::OnEvent>(this));
    }
    /// Since the last question: "FuelUpdated 2", "NickNameChanged".
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    // Faulty text fails the test but doesn't end it: the value is returned all the same.
    static engine::Value Json(std::string_view text) {
        engine::Json json = engine::ReadJson(text, engine::JsonSyntax::Content);
        EXPECT_EQ(json.error, "");
        return json.value;
    }
    static game::JsonPrefs View(std::string_view text) { return game::JsonPrefs(Json(text)); }

private:
    // The kind of `info` decides which numbers follow the name. With null, or a kind not named
    // here, each cast gives null and the line is the name alone.
    void OnEvent(game::EventId id, const game::EventInfo* info) {
        std::string line = engine::NameOf(id);
        if (const auto* one = dynamic_cast<const game::EventInfo_I*>(info)) line += fmt::format(" {}", one->int1);
        if (const auto* one = dynamic_cast<const game::EventInfo_B*>(info)) line += fmt::format(" {}", one->bool1);
        if (const auto* two = dynamic_cast<const game::EventInfo_II*>(info)) {
            line += fmt::format(" {} {}", two->int1, two->int2);
        }
        heard.push_back(line);
    }

    std::vector<std::string> heard;
};
