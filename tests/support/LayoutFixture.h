#pragma once
#include "engine/device/Screen.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/hangar/HangarController.h"
#include "game/localization/Localizer.h"
#include "support/LayoutCheck.h"
#include "support/WholeGameFixture.h"

/// Checks what a whole game shows in the hangar or in battle, on wide and on high screens and in every language.
class LayoutFixture : public WholeGameFixture {
protected:
    using WholeGameFixture::WholeGameFixture;

    /// `open` shows it anew in each language. Of a page with an open "Window" only that is checked.
    void CheckEverywhere(
        Player& player, const std::string& name, const std::function<void()>& open = [] {}) {
        using namespace engine;
        using namespace game;
        const App::Scope scope(player.Game());
        for (const auto language : ValuesOf<Localizer::LocalizationLanguage>()) {
            if (language == Localizer::LocalizationLanguage::Undefined) continue;
            Localizer::SetLanguage(language);
            stage.RunFor(0.2);
            open();
            for (const auto& [width, height] : {std::pair(1024, 768), std::pair(1280, 720)}) {
                Screen::SetResolution(width, height, true);
                stage.RunFor(0.05);
                const Camera& camera = BattleGUI::HasInstance() ? *BattleGUI::Instance()->GuiCamera()
                                                                : *HangarController::Instance()->GuiCamera();
                layout_check::CheckLayer("2D", camera,
                                         fmt::format("{}, {}, {} x {}", name, NameOf(language), width, height),
                                         player.Game().Find("Window"));
            }
        }
        for (const auto& line : player.Game().log.lines) {
            EXPECT_FALSE(line.text.starts_with("Localization: key")) << line.text;
        }
    }
};
