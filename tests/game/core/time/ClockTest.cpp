/*
 * Checks how the Clock formatters turn a number of seconds into the texts that players read. The
 * fixture serves a small English text file, loads the manager and runs the app until the localizer
 * reports that it has loaded, because the expected unit names come from that file. The test then
 * walks a table with one row per duration and one column per formatter.
 */
#include "game/core/time/Clock.h"

#include "game/boot/bundles/BundleFixture.h"
#include "game/core/events/Dispatcher.h"
#include "game/localization/Localizer.h"

using namespace game;

class DurationTest : public BundleFixture {
protected:
    DurationTest() {
        app.Create("Dispatcher").Add<Dispatcher>();
        Serve({{"common/localization/English.txt",
                "TimeDays = d\nTimeHours = h\nTimeMinutes = m\nTimeSeconds = s\nForTitle = for\nDaysTitle = days\n"
                "HoursTitle = hours\nlblChatTimeDays = %%0 days\nlblChatTimeHours = %%0 h\nlblChatTimeMinutes = %%0 "
                "min"}});
        LoadManager();
        app.Create("Localizer").Add<Localizer>();
        app.RunUntil(Localizer::Loaded);
    }
};

// The rows sit at the edges of the units: 90'061 is 86'400 + 3'600 + 60 + 1, one of each. The
// trimmed form drops a zero second unit, the digits let hours run past 24, and the chat form is
// empty below a minute.
TEST_F(DurationTest, AsPlayersReadThem) {
    const struct {
        std::int64_t seconds;
        const char *plain, *trimmed, *kit, *digits, *chat;
    } rows[] = {
        {90'061, "1d 1h", "1 d 1 h", "for 1 days", "25:01:01", "(1 days)"},
        {86'400, "1d 0h", "1 d", "for 1 days", "24:00:00", "(1 days)"},
        {7'260, "2h 1m", "2 h 1 m", "for 2 hours", "02:01:00", "(2 h)"},
        {60, "1m 0s", "1 m", "for 1 m", "00:01:00", "(1 min)"},
        {59, "0m 59s", "0 m 59 s", "for 0 m", "00:00:59", ""},
        {0, "0m 0s", "0 m", "for 0 m", "00:00:00", ""},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.seconds);
        EXPECT_EQ(Clock::GetTimerString(row.seconds, false), row.plain);
        EXPECT_EQ(Clock::GetTimerString(row.seconds, true), row.trimmed);
        EXPECT_EQ(Clock::GetTimerStringToKit(row.seconds), row.kit);
        EXPECT_EQ(Clock::GetTimerStringHMS(row.seconds), row.digits);
        EXPECT_EQ(Clock::GetTimerStringChat(row.seconds), row.chat);
    }
}
