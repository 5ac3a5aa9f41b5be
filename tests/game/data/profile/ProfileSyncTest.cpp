/*
 * Checks how the profile goes to the server, with scripted answers in place of a real one. A test
 * sets the answer for "/player/save", asks for one or more saves and lets the app's time run until
 * the answers are in. It then compares three records: the callback results in told, the requests
 * kept by Web::Script(), and the app's log. The fixture's own start sends no save, so the counts
 * cover just what a test asked for.
 */
#include "engine/http/Web.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

constexpr const char* PROFILE = R"({"status": 1, "profile": {"timestamp": 77, "playerId": 4, "data": {
    "Gold": 7, "Silver": 8, "NickName": "Ann", "Experience": 0, "Fuel": 1, "MaxFuel": 10, "LastVisit": 5,
    "CurrentTank": 1, "Tanks": {"1": {}}}}})";

class ProfileSyncTest : public GameFixture {
protected:
    ProfileSyncTest() {
        ChooseServer();
        Web::Script().Answer("/player/log", ScriptedAnswer{.body = R"({"status": 1})"});
        Answer(R"({"status": 1})");
        app.RunFor(2);
    }

    // The delay of 0.1 s matters: a run of one second covers the answer, while a single frame of
    // 0.02 s leaves the save still under way.
    static void Answer(const char* body, double delay = 0.1) {
        Web::Script().Answer("/player/save", ScriptedAnswer{.body = body, .delay = delay});
    }
    /// A callback that writes its name and the result down.
    ProfileInfo::SaveCallback Told(std::string name) {
        // The callback holds a pointer to the fixture, so a test has to run the app until its
        // saves are answered.
        return With(&Http::Manager::Instance(), [this, name](const Http::Response&, bool success) {
            told.push_back(name + (success ? " yes" : " no"));
        });
    }
    static int Count(std::string_view path) {
        return static_cast<int>(std::ranges::count_if(
            Web::Script().requests, [&](const WebRequest& request) { return request.Path() == path; }));
    }
    /// One field of the last save's form.
    static std::string Sent(std::string_view field) {
        Form form;
        // Each later save overwrites the form, so the last one wins. With no save at all, or
        // without that field, the result is an empty string.
        for (const WebRequest& request : Web::Script().requests) {
            if (request.Path() == "/player/save") form = Form::Read(request.body);
        }
        const std::string* value = form.Find(field);
        return value ? *value : "";
    }

    std::vector<std::string> told;
};

} // namespace

TEST_F(ProfileSyncTest, AnAcceptedSaveBecomesTheBaseOfTheNext) {
    *ProfileInfo::lastProfileSaveTimestamp = 1;
    // The save names 1 as the timestamp it builds on. Once accepted, its own timestamp takes that
    // place, ready for the next save.
    ProfileInfo::SaveToServer(Told("save"));
    app.RunFor(1);
    EXPECT_THAT(told, ElementsAre("save yes"));
    EXPECT_EQ(Sent("lastTimestamp"), "1");
    EXPECT_EQ(std::to_string(*ProfileInfo::lastProfileSaveTimestamp), Sent("timestamp"));
    EXPECT_EQ(Count("/player/log"), 0);
}

TEST_F(ProfileSyncTest, TheServersProfileReplacesOurs) {
    // This answer carries a whole profile, so the name and the timestamp 77 must come from it and
    // not from the save just sent.
    Answer(PROFILE);
    ProfileInfo::SaveToServer(Told("save"));
    app.RunFor(1);
    EXPECT_THAT(told, ElementsAre("save yes"));
    EXPECT_EQ(ProfileInfo::PlayerName(), "Ann");
    EXPECT_EQ(*ProfileInfo::lastProfileSaveTimestamp, 77);
}

TEST_F(ProfileSyncTest, AFailedSaveIsReportedWithoutSecrets) {
    // Three ways to fail: a good status with a profile whose data is empty, a refusal by status,
    // and text that cannot be parsed.
    const char* const bodies[] = {
        R"({"status": 1, "token": "secret", "profile": {"timestamp": 1, "playerId": 4, "data": {}}})",
        R"({"status": 0, "error": 1002})", "no json"};
    for (const char* body : bodies) {
        Answer(body);
        // Without this, the second round would still see the "save no" of the first.
        told.clear();
        ProfileInfo::SaveToServer(Told("save"));
        app.RunFor(1);
        EXPECT_THAT(told, ElementsAre("save no")) << body;
    }
    // One report to the server for each of the three failures.
    EXPECT_EQ(Count("/player/log"), 3);
    EXPECT_TRUE(app.log.Has("Can't load profile! result: "));
    EXPECT_FALSE(app.log.Has("secret"));
}

TEST_F(ProfileSyncTest, SavesAskedForMeanwhileBecomeOne) {
    Answer(R"({"status": 0})");
    // This save is under way when the next three are asked for. Those wait and share one request,
    // so four calls make two requests, and the failure of the first does not fail the others.
    ProfileInfo::SaveToServer(Told("first"));
    ProfileInfo::SaveToServer();
    ProfileInfo::SaveToServer(Told("second"));
    ProfileInfo::SaveToServer(Told("third"));
    // Sends the first request while the refusal is still the scripted answer. Changing the answer
    // before this frame would let the first save succeed.
    app.Frame(0.02);
    Answer(R"({"status": 1})");
    *ProfileInfo::launchesCount = 9; // the next document is made when its save begins
    app.RunFor(1);
    EXPECT_THAT(told, ElementsAre("first no", "second yes", "third yes"));
    EXPECT_EQ(Count("/player/save"), 2);
    EXPECT_EQ(Json(Sent("data"))["LaunchesCount"].AsInt(), 9);
}

/// A save asked for by a waiting callback is answered at once, and still sent.
TEST_F(ProfileSyncTest, SaveFromACallback) {
    ProfileInfo::SaveToServer();
    // This save waits for the one above, so its callback runs while the queue is being worked off.
    // The exception must not stop the save that the callback has just asked for.
    ProfileInfo::SaveToServer(With(&Http::Manager::Instance(), [this] {
        *ProfileInfo::launchesCount = 9;
        ProfileInfo::SaveToServer(Told("inner"));
        throw std::runtime_error("costs this callback only");
    }));
    app.RunFor(2);
    EXPECT_THAT(told, ElementsAre("inner yes"));
    // The plain save, the waiting one, and one more for the change made inside the callback.
    EXPECT_EQ(Count("/player/save"), 3);
    EXPECT_EQ(Json(Sent("data"))["LaunchesCount"].AsInt(), 9);
    // A further save shows that the exception has not left the queue stuck.
    ProfileInfo::SaveToServer(Told("later"));
    app.RunFor(1);
    EXPECT_THAT(told, ElementsAre("inner yes", "later yes"));
}
