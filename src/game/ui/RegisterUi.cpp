#include "game/ui/RegisterUi.h"

#include "engine/content/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/ui/ActivatedUpDownButton.h"
#include "game/ui/ActivationScript.h"
#include "game/ui/AtlasesManager.h"
#include "game/ui/Factory.h"
#include "game/ui/MessageBox.h"
#include "game/ui/ProgressBar.h"
#include "game/ui/StateEventSender.h"
#include "game/ui/UniAligner.h"
#include "game/ui/WaitingIndicatorCommon.h"
#include "game/ui/WaitingIndicatorWrapper.h"

namespace game {

void RegisterUi(engine::Types& types) {
    types.Add<ActivatedUpDownButton, ActivationScript, AtlasesManager, Factory, MessageBox, ProgressBar>();
    types.Add<StateEventSender, UniAligner, WaitingIndicatorBase, WaitingIndicatorCommon, WaitingIndicatorWrapper>();
}

} // namespace game
