#pragma once
#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/core/App.h"
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "engine/value/Json.h"
#include "rules/ContentFormat.h"
#include "server/GameServer.h"
#include "server/Secrets.h"
#include "support/Folders.h"

/// A game server on loopback with the shipped content, an empty data folder and a clock that the test sets.
class ServerFixture : public ::testing::Test {
protected:
    ServerFixture() { Restart(); }
    ~ServerFixture() override {
        server.reset();
        std::filesystem::remove_all(folder);
    }

    /// As after a crash: only what lies in the folder is left.
    void Restart(const engine::Value& changedOptions = {}) {
        server.reset();
        server.emplace(server::ServerOptions{
            .dataFolder = folder,
            .contentFolder = contentFolder,
            .bundlesFolder = folder + "/bundles",
            .signatureKey = "key",
            .changedOptions = changedOptions,
            .allowsTestPurchases = allowsTestPurchases,
            .seed = 1,
            .clock = [this] { return Now(); },
        });
    }

    rules::UnixSecond Now() const { return rules::UnixSecond(now.load()); }

    const engine::Transfer& Finish(const engine::Transfer& transfer, double seconds = 20) {
        const auto limit = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!transfer.Done() && std::chrono::steady_clock::now() < limit) {
            app.Frame();
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        }
        return transfer;
    }

    engine::Transfer Send(const std::string& path, engine::Form form) {
        AddSession(form);
        signature = engine::SignRequest("key", form.Body());
        return engine::Web::Post(server->Url() + path, form, {{engine::SIGNATURE_HEADER, signature}});
    }

    /// Without a socket. The reply, after its signature was checked.
    engine::Value Ask(const std::string& path, engine::Form form = {}) {
        AddSession(form);
        signature = engine::SignRequest("key", form.Body());
        server::HttpAnswer answer = server->Answer({true, path, form.Body(), signature});
        EXPECT_EQ(answer.headers[engine::SIGNATURE_HEADER], engine::SignReply("key", signature, answer.body)) << path;
        return engine::ReadJson(answer.body).value;
    }

    /// Every request of the game has these.
    void AddSession(engine::Form& form) {
        form.Add("token", token);
        if (!form.Find("device")) form.Add("device", devices[token]);
    }

    static engine::Form With(std::initializer_list<std::pair<std::string, std::string>> fields) {
        engine::Form form;
        for (const auto& [name, value] : fields) form.Add(name, value);
        return form;
    }

    /// Starts a session as the game does.
    engine::Value Begin(const std::string& device = "", int owedBattle = 0) {
        engine::Value reply = Ask("/options/load", With({{"SystemInfo", "{}"},
                                                         {"device", device},
                                                         {"contentFormat", std::to_string(rules::CONTENT_FORMAT)},
                                                         {"owedBattle", std::to_string(owedBattle)}}));
        token = reply["token"].AsText();
        devices[token] = reply["device"].AsText();
        return reply;
    }
    /// In a session of a new account with these values, which becomes `own`.
    void BeginWith(const engine::Value::Table& profile) {
        own = server->CreateAccount(profile);
        Begin(own.device);
    }
    /// Two replies that tell the same differ in the number of the change.
    static engine::Value Unnumbered(engine::Value changes) {
        changes.EditTable().erase("ChangeNumber");
        return changes;
    }
    engine::Value Stored(const char* key) { return engine::Value(server->StoredAccount(own.id)->profile)[key]; }
    /// On top of what the first player has stored.
    engine::Value Save(const std::string& data) {
        const std::string last = std::to_string(server->StoredAccount(1)->timestamp);
        return Ask("/player/save", With({{"data", data}, {"timestamp", "77"}, {"lastTimestamp", last}}));
    }
    engine::Value StoredProfile() {
        return Ask("/player/save",
                   With({{"data", "{}"}, {"timestamp", "1"}, {"lastTimestamp", "0"}}))["profile"]["data"];
    }

    std::string folder = std::filesystem::temp_directory_path() / ("gathmor-" + server::NewSecret(4));
    std::string contentFolder = ProjectFolder() + "/content/server";
    std::atomic<std::int64_t> now = 1'800'000'000; ///< a Friday in 2027
    bool allowsTestPurchases = false;
    std::optional<server::GameServer> server;
    engine::App app{engine::AppOptions{.dataFolder = {}, .contentFolder = {}, .hasNetwork = true}};
    engine::App::Scope scope{app};
    std::string token, signature;
    std::map<std::string, std::string> devices; ///< by token
    server::Account own;                        ///< as it was made
};
