/*
 * Adds the types of the 2D interface to the given `Types`: collections and fonts, sprites,
 * controls, then layout and camera parts. The types are named only as template arguments, so a new
 * one needs both its header and an entry in one of these calls.
 */
#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dMask.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "engine/ui2d/Ui2dUpDownButton.h"

namespace engine {

void RegisterUi2d(Types& types) {
    types.Add<Ui2dCollection, Ui2dFont>();
    types.Add<Ui2dSprite, Ui2dSlicedSprite, Ui2dTiledSprite, Ui2dClippedSprite, Ui2dTextureSprite, Ui2dTextMesh>();
    types.Add<Ui2dItem, Ui2dUpDownButton, Ui2dToggle, Ui2dToggleGroup, Ui2dTextInput, Ui2dSlider, Ui2dScrollBar>();
    types.Add<Ui2dScrollArea, Ui2dLayout, Ui2dContainer, Ui2dMask, Ui2dCamera, Ui2dAnchor>();
}

} // namespace engine
