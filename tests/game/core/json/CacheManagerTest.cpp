/*
 * Checks that cached bytes are kept in the preferences until their hours run out, with the end
 * times held together under one key, "expirationData". The device clock is set by hand, so expiry
 * needs no waiting.
 */
#include "game/core/json/CacheManager.h"

#include "engine/core/DeviceClock.h"
#include "engine/storage/Prefs.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;

class CacheManagerTest : public GameFixture {
protected:
    CacheManagerTest() { engine::DeviceClock::SetUtc(START); }

    const Date START = Date::FromUnix(1e9);
    const CacheManager::Bytes data{0, 200, 7};
};

TEST_F(CacheManagerTest, EntriesEndAfterTheirHours) {
    CacheManager::Add("page/1", data, 1);
    CacheManager::Add("page/2", data, 2);
    EXPECT_TRUE(CacheManager::Check("page/1"));
    EXPECT_EQ(CacheManager::Get("page/1"), data);

    // Exactly one hour later "page/1" is already over, so the end itself no longer counts as
    // valid. "page/2" ends at 1000000000 + 7200.
    engine::DeviceClock::SetUtc(START.Plus(3600));
    CacheManager::ClearOutdatedCache();
    EXPECT_TRUE(CacheManager::Get("page/1").empty());
    EXPECT_EQ(CacheManager::Get("page/2"), data);
    EXPECT_EQ(Prefs::Text("expirationData"), R"({"page/2":1000007200})");
}

TEST_F(CacheManagerTest, ForeignAndUnreadableEntries) {
    Prefs::SetText("volume", "7");
    CacheManager::Add("volume", data);
    // A key that holds a value without an end time isn't overwritten by Add, yet Check removes it.
    EXPECT_EQ(Prefs::Text("volume"), "7");
    EXPECT_TRUE(app.log.Has("'volume'"));
    EXPECT_FALSE(CacheManager::Check("volume")) << "without an end it counts as over";
    EXPECT_FALSE(Prefs::Has("volume"));

    CacheManager::Add("page", data);
    // With the end times unreadable, entries count as expired.
    Prefs::SetText("expirationData", "{broken");
    EXPECT_FALSE(CacheManager::Check("page"));
    EXPECT_FALSE(Prefs::Has("page"));
}

TEST_F(CacheManagerTest, AFullStoreKeepsNothing) {
    app.Use<Prefs>().isFull = true;
    CacheManager::Add("page", data);
    EXPECT_TRUE(app.log.Has("storage limit"));
    EXPECT_TRUE(CacheManager::Get("page").empty());
}
