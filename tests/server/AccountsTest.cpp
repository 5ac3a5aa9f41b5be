#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>

#include "server/ServerFixture.h"

namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

class AccountsTest : public ServerFixture {};

TEST_F(AccountsTest, AFailedWriteIsAnErrorAndChangesNothing) {
    Begin();
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit full{1, usual.rlim_max}; // as on a full disk, no file can grow
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    const engine::Value refused = Ask("/player/rateGame");
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);

    EXPECT_EQ(refused["error"].AsInt(), 1002);
    EXPECT_FALSE(StoredProfile()["IsGameRated"].AsBool());
    EXPECT_EQ(Ask("/player/rateGame")["status"].AsInt(), 1);
}

TEST_F(AccountsTest, ARequestThatChangesNothingWritesNothing) {
    Begin();
    const auto written = engine::Folder(folder).Length("server.db-wal");
    StoredProfile();
    EXPECT_EQ(engine::Folder(folder).Length("server.db-wal"), written);
}

TEST_F(AccountsTest, ASecondServerOnTheSameDataIsRefused) {
    EXPECT_THROW(server::GameServer({.dataFolder = folder,
                                     .contentFolder = ProjectFolder() + "/content/server",
                                     .bundlesFolder = "",
                                     .signatureKey = "key"}),
                 engine::FolderLock::InUse);
}

TEST_F(AccountsTest, DamagedDataStopsTheStart) {
    Begin();
    server.reset();
    std::filesystem::resize_file(folder + "/server.db", 5000);
    EXPECT_THAT([&] { Restart(); }, ThrowsMessage<std::runtime_error>(HasSubstr("server.db is damaged")));
}

TEST_F(AccountsTest, AccountsInFilesAreTakenOverOnceAndTheirIdsNotGivenOutAgain) {
    server.reset();
    engine::Folder(folder).Write("accounts/7.json", R"({"id": 7, "device": "old", "profile": {"Gold": 123}})");
    Restart();
    EXPECT_EQ(Begin("old")["playerId"].AsInt(), 7);
    Ask("/player/rateGameCancel");
    Restart();
    EXPECT_EQ(StoredProfile()["Gold"].AsInt(), 123);
    EXPECT_TRUE(StoredProfile()["IsGameRated"].AsBool());
    EXPECT_EQ(Begin()["playerId"].AsInt(), 8);
}

} // namespace
