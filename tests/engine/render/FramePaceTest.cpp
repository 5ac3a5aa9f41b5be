#include "engine/display/FramePace.h"

#include <gtest/gtest.h>

#include <deque>

namespace engine {
namespace {

/// A game in a window, on a desktop whose clock is driven by hand.
struct Desk {
    /// Runs for some seconds.
    void Play(double seconds) {
        frames = pictures = 0;
        longestFrame = 0;
        for (const double end = now + seconds; now < end; ++frames) {
            const double start = now;
            now += 0.002; // the game's own work
            if (pace.WantsPicture(now, isInView)) {
                ++pictures;
                const double handedOver = now;
                now = std::max(now, WhenTaken());
                pace.NotePicture(handedOver, now);
            }
            now += pace.Rest(now, refreshRate);
            longestFrame = std::max(longestFrame, now - start);
        }
    }
    /// A few pictures wait in a queue; the next one waits until the first of them is shown.
    double WhenTaken() {
        if (secondsAPicture == 0) return now;
        const double taken = queue.size() < 3 ? now : queue.front();
        queue.push_back(std::max(now, queue.empty() ? 0 : queue.back() + secondsAPicture));
        if (queue.size() > 3) queue.pop_front();
        return taken;
    }

    FramePace pace;
    double now = 1000;
    double secondsAPicture = 0;
    int refreshRate = 60;
    bool isInView = true;
    std::deque<double> queue;
    int frames = 0;
    int pictures = 0;
    double longestFrame = 0;
};

TEST(FramePaceTest, AHiddenWindowsGameGoesOnAndHasFullSpeedOnceItIsInView) {
    Desk desk;
    desk.secondsAPicture = 1 / 60.0;
    desk.Play(10);
    EXPECT_NEAR(desk.pictures, 600, 5);

    desk.isInView = false;
    desk.Play(10);
    EXPECT_NEAR(desk.pictures, 600, 5) << "beside another window";
    desk.secondsAPicture = 1;
    desk.Play(10);
    desk.Play(60);
    EXPECT_GT(desk.frames, 60 * 50);
    EXPECT_NEAR(desk.pictures, 60, 2);
    EXPECT_LT(desk.longestFrame, 0.1);

    desk.isInView = true;
    desk.secondsAPicture = 1 / 60.0;
    desk.Play(3);
    desk.Play(1);
    EXPECT_NEAR(desk.pictures, 60, 2);
}

TEST(FramePaceTest, WhereNoScreenSetsThePaceTheGameDoes) {
    Desk desk;
    desk.Play(10);
    EXPECT_NEAR(desk.frames, 1440, 5);
    desk.refreshRate = 240;
    desk.Play(10);
    EXPECT_NEAR(desk.frames, 2400, 5);
}

} // namespace
} // namespace engine
