/*
 * Looks for overlapping parts of the battle screen in each language, at a desk and on a touch
 * screen, in two screen shapes. The test crowds the screen with effects, notices and chat lines,
 * and CheckInBothShapes then runs a check at each resolution. CheckFight compares the drawn areas
 * of named parts with one another, and CheckSettings looks at the settings window only. The checks
 * are static and use BattleGUI::Instance, so the player's game has to be the current one while
 * they run.
 */
#include "engine/device/Screen.h"
#include "game/battle/DuelFixture.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/Notifier.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/localization/Localizer.h"
#include "support/LayoutCheck.h"

namespace {

using namespace engine;
using namespace game;

/// The parameter: at a desk.
class BattleScreenLayoutTest : public DuelFixture, public testing::WithParamInterface<bool> {
protected:
    using Check = void (*)(const std::string& where);

    // Searches below the battle screen only, so an object of the same name elsewhere in the scene
    // is not found.
    static SceneObject& Part(std::string_view name) { return *Ref(BattleGUI::Instance()->Object().FindBelow(name)); }
    static const Camera& View() { return *BattleGUI::Instance()->GuiCamera(); }

    // Gives one area for each visible renderer instead of one box around the part, so free space
    // between its pieces may be used by others. Hidden renderers and those without width, such as
    // empty labels, do not count.
    static std::vector<Bounds> Drawn(std::string_view part) {
        std::vector<Bounds> areas;
        for (Renderer* renderer : Part(part).GetAllBelow<Renderer>()) {
            const Bounds area = renderer->WorldBounds();
            if (renderer->Object().IsActive() && area.extents.x > 0) areas.push_back(area);
        }
        return areas;
    }

    /// Each part of the screen keeps clear of the others, of the edges and of the middle.
    static void CheckFight(const std::string& where) {
        const Ui2dCamera::Extents seen = Ui2dCamera::ExtentsOf(View());
        const Bounds screen = Bounds::Between({seen.xMin, seen.yMin, 0}, {seen.xMax, seen.yMax, 0});
        // The middle is entered first as if it were a part. Its extents are 0.4 of the screen's,
        // so on a screen from -10 to 10 it reaches from -4 to 4, and nothing may be drawn there.
        std::vector<std::pair<std::string_view, Bounds>> taken{{"the middle", {screen.center, screen.extents * 0.4f}}};
        for (const std::string_view part :
             {"MoveStick", "Steering", "lblStatusBar", "Bars", "Effects", "Torso", "Consumables", "Fire",
              "btnKeepTarget", "Minimap", "KillFeed", "TopPanel", "Notices", "BadConnection", "btnQuickChat",
              "btnScoreboard", "Options", "QuickChat"}) {
            // The move stick and the fire button are left out where the game shows no joysticks.
            if (!BattleGUI::IsTargetPlatformForShowingJoysticks() && (part == "MoveStick" || part == "Fire")) continue;
            const std::vector<Bounds> areas = Drawn(part);
            for (const Bounds& area : areas) {
                EXPECT_TRUE(layout_check::Holds(screen, area)) << where << ": " << part;
                for (const auto& [other, otherArea] : taken) {
                    // Ends the check at the first overlap, as one misplaced part would otherwise
                    // be reported against many others.
                    ASSERT_FALSE(layout_check::Overlap(area, otherArea)) << where << ": " << part << " and " << other;
                }
            }
            // Added only after the whole part was compared, so the pieces of one part may lie on
            // top of each other, such as a label on its button.
            for (const Bounds& area : areas) taken.emplace_back(part, area);
        }
        layout_check::CheckLayer("2D", View(), where, &BattleGUI::Instance()->Object());
    }
    static void CheckSettings(const std::string& where) {
        layout_check::CheckLayer("2D", View(), where, &Part("SettingsWindow"));
    }

    // Takes 1024 x 768 (4:3) and 1280 x 720 (16:9). The short run after each change lets the
    // layout follow the new size before it is measured.
    void CheckInBothShapes(const std::string& what, Check check) {
        for (const auto& [width, height] : {std::pair(1024, 768), std::pair(1280, 720)}) {
            Screen::SetResolution(width, height, true);
            stage.RunFor(0.05);
            check(fmt::format("{}, {}, {} x {}", what, NameOf(Localizer::Language()), width, height));
        }
    }
};

TEST_P(BattleScreenLayoutTest, NothingOverlapsInAnyLanguage) {
    const std::string widestName(14, 'W');
    Player& player = Join({.profile = {{"NickName", widestName}}, .isAtDesk = GetParam()});
    // Makes the player's game the current one until the test ends, so the static calls below need
    // no Player::In.
    const App::Scope scope(player.Game());
    BattleChatCommands& chat = *BattleChatCommands::Instance();
    // These go wherever their robots do.
    Part("Labels").SetActive(false);
    Part("Minimap").FindBelow("Icons")->SetActive(false);
    // Four effects at once make the row wide. They are added once and stay for all languages.
    for (const int id : {1, 2, 3, 4}) IEPanel::AddCell(id, "Boost")->SetTimer(30);
    TopPanelValues::SwitchGoldRush(true);

    for (const auto language : ValuesOf<Localizer::LocalizationLanguage>()) {
        if (language == Localizer::LocalizationLanguage::Undefined) continue;
        Localizer::SetLanguage(language);
        // Lets the labels take the new language before the texts that are written by hand below.
        stage.RunFor(0.1);
        BattleGUI::SetStatusText(Localizer::GetText("ConnectionTry"));
        TopPanelValues::ShowCriticalTime(true, 128);
        Dispatcher::Send(EventId::HighPingAlarm, EventInfo_B(true));
        Notifier::ShowBonus("Kill", 0, {widestName});
        // Commands 0 to 2 fill the feed in the first round and 3 to 5 replace them in the second,
        // so six texts are measured in each language.
        for (const int first : {0, 3}) { // the feed has three lines
            for (int i = 0; i < 3; ++i)
                chat.SendChatMessage(Id(player), static_cast<BattleChatCommands::Id>(first + i));
            CheckInBothShapes("a fight", CheckFight);
            // Comes after the check, so the first round measures the notice of a kill with the
            // widest name and the second one that of experience.
            Notifier::ShowBonus(BonusType::Experience, 12'500);
        }
        // Parts that draw nothing cannot overlap. This keeps the checks above from passing on an
        // empty feed, notice or row of slots.
        ASSERT_FALSE(Drawn("KillFeed").empty() || Drawn("Notices").empty() || Drawn("Consumables").empty());

        chat.Show();
        // The open menu is measured with the same check, because QuickChat is in its list of
        // parts.
        CheckInBothShapes("the quick chat", CheckFight);
        BattleSettings::SetActive(true);
        CheckInBothShapes("the settings", CheckSettings);
        // Closed again, or the window would still be open when the next language checks the fight.
        BattleSettings::SetActive(false);
    }
    // A text without a translation might fit well, so the log is searched for keys that the
    // localization reported.
    for (const auto& line : player.Game().log.lines) {
        EXPECT_FALSE(line.text.starts_with("Localization: key")) << line.text;
    }
}

// Runs the test with false and with true, and names the runs Touch and Desk.
INSTANTIATE_TEST_SUITE_P(Layouts, BattleScreenLayoutTest, testing::Bool(),
                         [](const auto& layout) { return layout.param ? "Desk" : "Touch"; });

} // namespace
