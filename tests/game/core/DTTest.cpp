/*
 * Logs through several channels and reads the captured lines back from the app's log. The tests
 * cover numbered placeholders, the flags that open channels, the switch to the debug panel and the
 * object path added for a context.
 */
#include "game/core/DT.h"

#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class DTTest : public AppFixture {};

TEST_F(DTTest, OnlyOpenChannelsWriteTheirFilledTexts) {
    // Without arguments the text is written as it stands, so the unclosed brace does no harm.
    DT::Log("plain {0} {");
    DT::LogError("{1} of {0}", 5, "two");
    DT3::LogColored("value {0}", "red", 5);
    DT4::LogError("silent");
    ASSERT_EQ(app.log.lines.size(), 3u);
    EXPECT_EQ(app.log.lines[0].text, "plain {0} {");
    EXPECT_EQ(app.log.lines[1].text, "two of 5");
    EXPECT_EQ(app.log.lines[1].level, LogLevel::Error);
    EXPECT_EQ(app.log.lines[2].text, "<color=red>value 5</color>");

    (*DT::debugsEnabled)[0] = false;
    // Clearing entry 0 opens DT4, which stayed silent above while the entry was set.
    DT4::LogWarning("all pass");
    EXPECT_EQ(app.log.lines.back().text, "all pass");
    EXPECT_EQ(app.log.lines.back().level, LogLevel::Warning);
}

TEST_F(DTTest, WithoutItsPanel) {
    *DT::useDebugPanelForLogging = true;
    DT::LogError("lost");
    ASSERT_EQ(app.log.lines.size(), 1u);
    EXPECT_EQ(app.log.lines[0].text, "Instance = NULL. Cant Log to DebugPanel!");
}

TEST_F(DTTest, AMissingArgumentIsReported) {
    DT::Log("{0} and {1}", 5);
    EXPECT_TRUE(app.log.Has("no argument for \"{1}\""));
}

TEST_F(DTTest, ALineNamesItsContext) {
    DT3::LogWarning({app.Create("Gun", &app.Create("Robot")), "{0} shells"}, 2);
    EXPECT_TRUE(app.log.Has("2 shells [Robot/Gun]"));
}
