/*
 * Finds the starting graphics level, shows it on the buttons and applies it to the scene.
 * SetQuality starts ApplyQuality, which waits for the material swap before it sets the level and
 * tells the listeners. The swap works on the scene's wrapper object, looked up by a name built
 * from the game or the map. All swaps share one cancellation source, so a new one stops the one
 * before.
 */
#include "game/hangar/settings/Settings.h"

#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/battle/flow/GameManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/CancellationSource.h"
#include "game/data/GraphicsLevel.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/settings/StartingQuality.h"
#include "game/ui/layout/VerticalLayout.h"
#include "game/world/quality/QualityManager.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* LEVEL_OBJECT_PREFIX = "Level";

PerApp<CancellationSource> levelSwap;

std::string LevelObjectName() {
    if (GameFacts::IsHangarScene()) {
        return fmt::format("Hangar_{}_{}", NameOf(GameFacts::ClearGameFlags(GameFacts::CurrentGame())),
                           ProfileInfo::IsPlayerVIP() ? "Premium" : "Standart");
    }
    // The prefix is dropped if present: a map named "scnb_test" gives "Level_test".
    constexpr std::string_view SCENE_PREFIX = "scnb_";
    std::string map(NameOf(GameManager::CurrentMap()));
    if (map.starts_with(SCENE_PREFIX)) map.erase(0, SCENE_PREFIX.size());
    return fmt::format("{}_{}", LEVEL_OBJECT_PREFIX, map);
}

} // namespace

void Settings::InitGraphics() {
    const auto& buttons = graphicsOptionsBtnGroup->toggles;
    // The button exists only if the group has more toggles than the index of ultra. It is hidden
    // on handheld devices, and the layout is aligned afterwards to close the gap.
    if (const auto ultra = static_cast<std::size_t>(GraphicsLevel::ultraQuality); buttons.size() > ultra) {
        buttons[ultra]->Object().SetActive(!Device::Facts().isHandheld);
        if (verticalLayout) verticalLayout->Align();
    }
    *graphicsLevel = static_cast<int>(StartingLevel());
    graphicsOptionsBtnGroup->SetSelectedIndex(*graphicsLevel);
    SetQuality();
}

void Settings::SetQuality() { StartTask(ApplyQuality()); }

Task<> Settings::ApplyQuality() {
    const auto swap = StartTask(ChangeLevelMaterials());
    co_yield Until(swap);
    // Read after the wait, so a level chosen during the swap is the one applied.
    QualityManager::SetQualityLevel(*graphicsLevel);
    Dispatcher::Send(EventId::QualitySettingsChanged, EventInfo_SimpleEvent());
}

Task<> Settings::ChangeLevelMaterials() {
    // Puts a fresh source in place before cancelling the old one; the new swap would otherwise
    // start with a cancelled source.
    std::exchange(*levelSwap, {}).Cancel();
    SceneObject* level = App::Current().Find(LevelObjectName());
    if (!level) level = App::Current().Find(LEVEL_OBJECT_PREFIX);
    if (!level) {
        Log::Warning("Level wrapper object not found! Skipping materials changing.");
        // Ends only the swap; ApplyQuality still goes on to set the level.
        co_return;
    }
    const auto swap = StartTask(QualityManager::ObjectMaterialsChanging(level, *levelSwap));
    co_yield Until(swap);
}

} // namespace game
