#include "game/boot/RegisterBoot.h"

#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"
#include "game/boot/AdviceManager.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/DownloadNewerVersion.h"
#include "game/boot/LabelLocalizationAgent.h"
#include "game/boot/LocalizationFontAgent.h"
#include "game/ui/ProgressBar.h"
#include "game/ui/WaitingIndicatorBase.h"

namespace game {

void RegisterBoot(engine::Types& types) {
    types.Add<AdviceManager, BrimvaleSplashScreen, DownloadNewerVersion, LabelLocalizationAgent,
              LocalizationFontAgent>();
}

} // namespace game
