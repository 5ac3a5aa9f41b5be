/*
 * Checks stored preferences: typed values by key, the size limit and what remains between runs of
 * an app. The last test starts one app after another on the same data folder, so each step depends
 * on the file its forerunner left.
 */
#include "engine/storage/Prefs.h"

#include "engine/storage/Files.h"
#include "support/AppFixture.h"

namespace engine {
namespace {

using PrefsTest = AppFixture;

TEST_F(PrefsTest, KeepsOneValueOfOneTypeForEachKey) {
    Prefs::SetInt("key", 3);
    EXPECT_EQ(Prefs::Int("key"), 3);
    // Asking for another type doesn't convert the 3 but gives the default. Setting a text below
    // then replaces the number.
    EXPECT_EQ(Prefs::Float("key", 0.5f), 0.5f);
    Prefs::SetText("key", "three");
    EXPECT_EQ(Prefs::Int("key", 7), 7);
    EXPECT_EQ(Prefs::Text("key"), "three");
    Prefs::Delete("key");
    EXPECT_FALSE(Prefs::Has("key"));
    EXPECT_EQ(Prefs::Text("key", "none"), "none");
}

TEST_F(PrefsTest, AFullStoreKeepsTheOldValue) {
    Prefs::SetText("key", "old");
    // The key's 3 bytes count as well: MAX_BYTES - 2 is one too many, and MAX_BYTES - 3 fits
    // exactly. The value being replaced doesn't count.
    EXPECT_EQ(Prefs::SetText("key", std::string(Prefs::MAX_BYTES - 2, 'x')), PrefsStatus::StorageFull);
    EXPECT_EQ(Prefs::Text("key"), "old");
    EXPECT_EQ(Prefs::SetText("key", std::string(Prefs::MAX_BYTES - 3, 'x')), PrefsStatus::Ok);
    EXPECT_EQ(Prefs::SetInt("other", 1), PrefsStatus::StorageFull);
    EXPECT_EQ(Prefs::SetText("key", "short"), PrefsStatus::Ok);
    // Makes the store refuse even a value that would fit, and the old one must survive that too.
    app.Use<Prefs>().isFull = true;
    EXPECT_EQ(Prefs::SetInt("key", 1), PrefsStatus::StorageFull);
    EXPECT_EQ(Prefs::Text("key"), "short");
}

TEST_F(PrefsTest, SurviveTheApp) {
    AppOptions options;
    // Lies within the fixture's own folder, which outlives each device app made below.
    options.dataFolder = Files::Data().Root() + "/device";
    auto start = [&](auto play) {
        App device(options);
        App::Scope deviceScope(device);
        // Needed for the checks of log.Has in the steps.
        device.log.keepsLines = true;
        play(device);
    };
    start([](App& device) {
        Prefs::SetInt("int", 1);
        Prefs::Delete("int"); // as a first start does that comes to nothing
        device.Quit();
    });
    start([](App& device) {
        EXPECT_FALSE(Prefs::Has("int") || device.log.Has("damaged"));
        // Must count as an empty store and not as a damaged one, as the next step checks.
        Files::Data().Write("prefs.json", "null"); // as an older version left it
    });
    start([](App& device) {
        Prefs::SetInt("int", -5);
        EXPECT_FALSE(device.log.Has("damaged"));
        Prefs::SetFloat("float", 2);
        // A quote, a line break and a letter of two bytes have to survive being written as JSON.
        Prefs::SetText("text", "\"\n\xC3\xA9");
        // Pausing saves, so the next step finds -5 and not the 6 set afterwards.
        device.SetPaused(true);
        Prefs::SetInt("int", 6); // lost: the App dies without another notice
    });
    start([](App& device) {
        EXPECT_EQ(Prefs::Int("int"), -5);
        EXPECT_EQ(Prefs::Float("float"), 2);
        EXPECT_EQ(Prefs::Text("text"), "\"\n\xC3\xA9");
        Prefs::SetInt("int", 7);
        device.Quit();
    });
    start([](App&) {
        EXPECT_EQ(Prefs::Int("int"), 7);
        // Cut off in the middle. Nothing is set after it and the app ends without Quit, so no save
        // writes over it.
        Files::Data().Write("prefs.json", "{\"ints\": {\"int\"");
    });
    start([](App& device) {
        // A damaged file gives defaults, and its bytes are kept under another name instead of
        // being lost.
        EXPECT_EQ(Prefs::Int("int", 1), 1);
        EXPECT_TRUE(device.log.Has("prefs.json.damaged"));
        EXPECT_EQ(Files::Data().Read("prefs.json.damaged"), "{\"ints\": {\"int\"");
    });
}

} // namespace
} // namespace engine
