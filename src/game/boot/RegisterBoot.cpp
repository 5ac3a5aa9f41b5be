/*
 * Adds five boot types to the engine's type list in one call. AssetBundleDownloader isn't among
 * them; Loading adds that component to an object directly in code.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/boot/AdviceManager.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/DownloadNewerVersion.h"
#include "game/boot/GameStarter.h"
#include "game/boot/Loading.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

void RegisterBoot(engine::Types& types) {
    types.Add<GameStarter, Loading, AdviceManager, BrimvaleSplashScreen, DownloadNewerVersion>();
}

} // namespace game
