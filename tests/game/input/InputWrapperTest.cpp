/*
 * Counts presses of one action as a run while they follow each other closely: gaps of up to 0.25
 * seconds go on counting, and 0.3 starts again at 1.
 */
#include "game/input/InputWrapper.h"

#include "support/GameFixture.h"

namespace {

using InputWrapperTest = GameFixture;

TEST_F(InputWrapperTest, CountsPressesThatFollowEachOtherQuickly) {
    auto& wrapper = app.Create("wrapper").Add<game::InputWrapper>();
    const std::pair<double, int> presses[] = {{1, 1}, {0.2, 2}, {0.25, 3}, {0.2, 4}, {0.3, 1}};
    for (const auto& [gap, count] : presses) {
        app.Frame(gap);
        EXPECT_EQ(wrapper.GetInteraction("Launch IRCM").MultipleClicksCount, count);
    }
}

} // namespace
