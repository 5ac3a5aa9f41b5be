#include "game/boot/RegisterBoot.h"

#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/boot/AdviceManager.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/DownloadNewerVersion.h"
#include "game/boot/GameStarter.h"
#include "game/boot/LabelLocalizationAgent.h"
#include "game/boot/Loading.h"
#include "game/boot/LocalizationFontAgent.h"
#include "game/data/GameData.h"
#include "game/data/PatternEntity.h"
#include "game/net/server/ChooseServerButton.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/ActivatedUpDownButton.h"
#include "game/ui/ActivationScript.h"
#include "game/ui/ProgressBar.h"
#include "game/ui/UniAligner.h"
#include "game/ui/WaitingIndicatorBase.h"

namespace game {

void RegisterBoot(engine::Types& types) {
    types.Add<GameData, GameStarter, Loading, ServerChooser, ChooseServerButton, PingIndicator>();
    types.Add<AdviceManager, BrimvaleSplashScreen, DownloadNewerVersion, LabelLocalizationAgent, LocalizationFontAgent,
              PatternEntity>();
}

} // namespace game
