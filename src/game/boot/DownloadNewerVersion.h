#pragma once
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Colors.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

/// The hangar page "UpdateGame": a newer version exists. One that is required leaves only the ways to the store and out
/// of the game.
class DownloadNewerVersion : public engine::Component {
public:
    engine::Ref<engine::SceneObject> btnBack = engine::needed;
    engine::Ref<engine::Ui2dItem> btnQuitGame = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblDescription = engine::needed;
    engine::Color lblDescription_GameNameColor = engine::Colors::WHITE;
    engine::Color lblDescriptionColor = engine::Colors::WHITE;
    engine::Ref<SpriteFromRes> mainCharacterTexture;

    static bool IsNeededToShowUpdateGameWindow();

    // Buttons of the page.
    void RedirectToPlayMarket();
    void ClosePopUpWindow();
    void QuitGame();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(DownloadNewerVersion, (engine::Component),
                         (btnBack, btnQuitGame, lblDescription, lblDescription_GameNameColor, lblDescriptionColor,
                          mainCharacterTexture, RedirectToPlayMarket, ClosePopUpWindow, QuitGame),
                         (), ())

private:
    void OnGameUpdateRequired();
    void OnAfterHangarInit();
    void Prepare();
};

} // namespace game
