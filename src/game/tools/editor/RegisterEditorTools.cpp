/*
 * Hands the component types of the editor tools to the engine's type registry in one call. The
 * tool headers only forward-declare `BoxCollider` and `MeshRenderer`, which described fields refer
 * to, so their full headers are included here. A new tool component needs its header and a place
 * in the list.
 */
#include "engine/content/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "game/tools/editor/BillboardCreator.h"
#include "game/tools/editor/BodykitInEditor.h"
#include "game/tools/editor/BonesSkanner.h"
#include "game/tools/editor/EnergyBlockTools.h"
#include "game/tools/editor/MatChanger.h"
#include "game/tools/editor/PlacingTools.h"
#include "game/tools/editor/RCLPG.h"
#include "game/tools/editor/SceneMarkers.h"

namespace game {

void RegisterEditorTools(engine::Types& types) {
    types.Add<BodykitInEditor, PatternInEditor, BonesSkanner, EnergyBlocksAutoFill, EnergyBlockRendererOffer,
              BillboardCreator, Centerer, ToCollider, MatChanger, RCLPG, BoxColliderGizmoDrawer, GizmoWrapper,
              BotPathMarkers, LogSceneObjectStateChange, NetworkHandlerFinder, MinimapCornerHighlight>();
}

} // namespace game
