/*
 * Runs a game server on a folder of its own and checks how accounts are opened, protected and
 * stored. Requests go through the fixture's session or, where the sender's address matters, as
 * signed queries built by hand. Several tests close the server before they look into the database
 * file, and restart it to see what survives. Sessions, devices and the clock are state of the
 * fixture, so the order in which players begin decides their ids and whose session is current.
 */
#include <gmock/gmock.h>
#include <sqlite3.h>
#include <sys/resource.h>

#include <csignal>
#include <future>

#include "server/Schema.h"
#include "server/ServerFixture.h"

namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

class AccountsTest : public ServerFixture {
protected:
    /// The password that the first player is sent.
    std::string Register(const std::string& device) {
        Ask("/player/registration/register",
            With({{"email", "me@example.com"}, {"device", device}, {"requestNum", "1"}}));
        // The password is the ten characters after the last space of the first letter, so this
        // suits only the first registration of a test. Without a letter the result is an empty
        // string, since npos + 1 is 0.
        const std::string letter = engine::Folder(folder).Read("letters/1.txt").value_or("");
        return letter.substr(letter.rfind(' ') + 1, 10);
    }
    server::HttpQuery Login(const std::string& email, const std::string& password, const std::string& address = "") {
        engine::Form form = With({{"email", email}, {"password", password}});
        // The session goes into the form before the body is made, because the signature must cover
        // exactly the text that is sent.
        AddSession(form);
        const std::string body = form.Body();
        return {true, "/player/login", body, engine::SignRequest("key", body), "", address};
    }
    engine::Value Reply(const server::HttpQuery& query) { return engine::ReadJson(server->Answer(query).body).value; }
};

TEST_F(AccountsTest, TheDataHoldsNoIdOfADeviceAndIsClosedToOtherUsers) {
    const std::string device = Begin()["device"].AsText();
    // Closing the last connection makes SQLite move its write-ahead log into the main file, so the
    // search below sees everything that was written.
    server.reset();
    EXPECT_EQ(engine::Folder(folder).Read("server.db").value().find(device), std::string::npos);
    EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
}

TEST_F(AccountsTest, TheIdThatALoginGaveIsForgottenAtTheNextStart) {
    const std::string password = Register(Begin()["device"].AsText());
    // A second player logs in to the first account, so the reply carries a new device id for
    // player 1.
    Begin();
    const engine::Form login = With({{"email", "me@example.com"}, {"password", password}, {"requestNum", "1"}});
    const std::string device = Ask("/player/login", login)["device"].AsText();
    // Using the new id is the start after which it must be gone from the data in readable form.
    ASSERT_EQ(Begin(device)["playerId"].AsInt(), 1);
    server.reset();
    EXPECT_EQ(engine::Folder(folder).Read("server.db").value().find(device), std::string::npos);
}

TEST_F(AccountsTest, TheKeptRepliesHoldNoIdOfADevice) {
    const std::string first = Begin()["device"].AsText();
    const std::string password = Register(first);
    Begin();
    const engine::Form login = With({{"email", "me@example.com"}, {"password", password}, {"requestNum", "2"}});
    const std::string second = Ask("/player/login", login)["device"].AsText();
    // An empty id would be found in any text and make the searches below meaningless.
    ASSERT_NE(second, "");
    // The copy is refused instead of being given the id again. The default of -1 keeps a reply
    // without a status from passing as 0.
    EXPECT_EQ(Ask("/player/login", login)["status"].AsInt(-1), 0) << "a copy of the request";
    server.reset();
    const std::string data = engine::Folder(folder).Read("server.db").value();
    EXPECT_EQ(data.find(first), data.npos);
    EXPECT_EQ(data.find(second), data.npos);
}

TEST_F(AccountsTest, TheDevicesOfAnOlderDatabaseStillOpenTheirAccounts) {
    server.reset();
    // The server has to be closed first, as its file is replaced by one with the first schema and
    // a readable device id.
    std::filesystem::remove(folder + "/server.db");
    sqlite3* older = nullptr;
    sqlite3_open((folder + "/server.db").c_str(), &older);
    const std::string sql = fmt::format(
        "{}; PRAGMA user_version = 1; INSERT INTO accounts (id, device) VALUES (7, 'old-device')", server::SCHEMA[0]);
    ASSERT_EQ(sqlite3_exec(older, sql.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(older);
    Restart();
    EXPECT_EQ(Begin("old-device")["playerId"].AsInt(), 7);
    // New ids continue after the highest one taken over.
    EXPECT_EQ(Begin()["playerId"].AsInt(), 8);
    server.reset();
    // Opening the old file must also convert the ids in it, not merely accept them.
    EXPECT_EQ(engine::Folder(folder).Read("server.db").value().find("old-device"), std::string::npos);
}

TEST_F(AccountsTest, ANewPasswordShutsOutTheOtherDevices) {
    const std::string own = Begin()["device"].AsText();
    const std::string password = Register(own);
    Begin();
    const std::string other = Reply(Login("me@example.com", password))["device"].AsText();
    ASSERT_EQ(Begin(other)["playerId"].AsInt(), 1);
    // This comes after the other device's start so that the own session is the current one when
    // the new address is registered.
    ASSERT_EQ(Begin(own)["playerId"].AsInt(), 1);
    Ask("/player/registration/register", With({{"email", "new@example.com"}, {"device", own}}));
    const engine::Value refused = Begin(other);
    // The other device isn't turned away: it gets a different account and is told why.
    EXPECT_NE(refused["playerId"].AsInt(), 1);
    EXPECT_TRUE(refused["isShutOut"].AsBool());
    const engine::Value opened = Begin(own);
    EXPECT_EQ(opened["playerId"].AsInt(), 1);
    // The default of true makes a missing field fail, so the reply has to say false explicitly.
    EXPECT_FALSE(opened["isShutOut"].AsBool(true));
}

TEST_F(AccountsTest, TheTokenAloneTakesNoAccountAway) {
    const std::string device = Begin()["device"].AsText();
    const std::string password = Register(device);
    Begin();
    // Player 1 owns the password, player 2 is the one whose token is taken, and the next to begin
    // is player 3.
    const std::string victim = token, own = devices[token];
    Begin();
    const std::string thiefs = devices[token];
    token = victim;
    // The token is tried without a device id and with that of a different player. Even a correct
    // password doesn't help, as the login would act on player 2's session.
    for (const std::string& guess : {std::string(), thiefs}) {
        devices[victim] = guess;
        EXPECT_EQ(Ask("/player/registration/register", With({{"email", "thief@example.com"}}))["error"].AsInt(), 1000);
        EXPECT_EQ(Reply(Login("me@example.com", password))["error"].AsInt(), 1000) << "nor leads its game elsewhere";
    }
    // After the refusals the device still opens its own account.
    EXPECT_EQ(Begin(own)["playerId"].AsInt(), 2);
}

TEST_F(AccountsTest, GuessesAreLimitedForEachAddressAndDoNotKeepTheOwnerOut) {
    const std::string password = Register(Begin()["device"].AsText());
    // The address is written in capitals, yet the guesses count against the same account.
    for (int guess = 0; guess < 10; ++guess) Reply(Login("ME@example.com", "guess", "stranger"));
    // The right password is refused too after ten wrong ones, but only from where they came; the
    // owner's address still gets in.
    EXPECT_EQ(Reply(Login("me@example.com", password, "stranger"))["status"].AsInt(), 0);
    EXPECT_EQ(Reply(Login("me@example.com", password, "owner"))["status"].AsInt(), 1);
    now += 60;
    EXPECT_EQ(Reply(Login("me@example.com", password, "stranger"))["status"].AsInt(), 1);
    // Times noted before now lie in the future, and must not block anyone until the clock catches
    // up.
    now -= server::DAY; // the clock was ahead
    EXPECT_EQ(Reply(Login("me@example.com", password, "stranger"))["status"].AsInt(), 1);

    now += 60;
    // Guesses at an unknown account count for the sender as well: after 30 of them no other
    // account opens from there either.
    for (int guess = 0; guess < 30; ++guess) Reply(Login("nobody@example.com", "guess", "guesser"));
    EXPECT_EQ(Reply(Login("me@example.com", password, "guesser"))["status"].AsInt(), 0);
    EXPECT_EQ(Reply(Login("me@example.com", password, "fresh"))["status"].AsInt(), 1);
}

TEST_F(AccountsTest, AFailedWriteIsAnErrorAndChangesNothing) {
    Begin();
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // The hard limit stays as it was, so the soft one can be raised again afterwards.
    const rlimit full{1, usual.rlim_max}; // as on a full disk, no file can grow
    // Exceeding the limit sends SIGXFSZ, which by default ends the process. Ignored, it lets the
    // write fail with an error that the server can report.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    const engine::Value refused = Ask("/player/rateGame");
    // The limit is lifted before the checks, which need a server that can write again.
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);

    EXPECT_EQ(refused["error"].AsInt(), 1002);
    EXPECT_FALSE(StoredProfile()["IsGameRated"].AsBool());
    // The same request succeeds now, so the failed write has left the connection usable.
    EXPECT_EQ(Ask("/player/rateGame")["status"].AsInt(), 1);
}

TEST_F(AccountsTest, ARequestThatChangesNothingWritesNothing) {
    Begin();
    // Changes go to the write-ahead log first, so its length shows whether a request wrote
    // anything.
    const auto written = engine::Folder(folder).Length("server.db-wal");
    StoredProfile();
    EXPECT_EQ(engine::Folder(folder).Length("server.db-wal"), written);
}

TEST_F(AccountsTest, AnotherProgramThatWritesIsWaitedFor) {
    Begin();
    sqlite3* other = nullptr;
    sqlite3_open((folder + "/server.db").c_str(), &other);
    // BEGIN IMMEDIATE takes the write lock at once, without waiting for a first change.
    ASSERT_EQ(sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr), SQLITE_OK);
    // The request needs its own thread, because this one has to release the lock while the server
    // waits for it.
    auto reply = std::async(std::launch::async, [this] { return Ask("/player/rateGame"); });
    sqlite3_exec(other, "COMMIT", nullptr, nullptr, nullptr);
    EXPECT_EQ(reply.get()["status"].AsInt(), 1);
    sqlite3_close(other);
}

TEST_F(AccountsTest, ASecondServerOnTheSameDataIsRefused) {
    // The fixture's server is still running and holds the lock on the folder.
    EXPECT_THROW(server::GameServer({.dataFolder = folder,
                                     .contentFolder = ProjectFolder() + "/content/server",
                                     .bundlesFolder = "",
                                     .signatureKey = "key"}),
                 engine::FolderLock::InUse);
}

TEST_F(AccountsTest, DamagedDataStopsTheStart) {
    Begin();
    server.reset();
    // 5000 bytes are no whole number of SQLite pages. The server is closed first so that the log
    // has been moved into the file and can't repair it.
    std::filesystem::resize_file(folder + "/server.db", 5000);
    EXPECT_THAT([&] { Restart(); }, ThrowsMessage<std::runtime_error>(HasSubstr("server.db is damaged")));
}

TEST_F(AccountsTest, AccountsInFilesAreTakenOverOnceAndTheirIdsNotGivenOutAgain) {
    server.reset();
    engine::Folder(folder).Write("accounts/7.json", R"({"id": 7, "device": "old", "profile": {"Gold": 123}})");
    Restart();
    EXPECT_EQ(Begin("old")["playerId"].AsInt(), 7);
    // This changes the profile after the import. Were the file read again at the next start, the
    // change would be lost.
    Ask("/player/rateGameCancel");
    Restart();
    EXPECT_EQ(StoredProfile()["Gold"].AsInt(), 123);
    EXPECT_TRUE(StoredProfile()["IsGameRated"].AsBool());
    // The id from the file counts as taken, so the next player gets 8.
    EXPECT_EQ(Begin()["playerId"].AsInt(), 8);
}

} // namespace
