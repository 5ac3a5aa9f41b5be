/*
 * Makes the layout components known to the engine's type registry.
 */
#include "engine/content/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/layout/StretchImageByText.h"
#include "game/ui/layout/UniAligner.h"
#include "game/ui/layout/VerticalExpander.h"
#include "game/ui/layout/VerticalLayout.h"

namespace game {

// The layout headers only forward-declare the classes that their Ref fields point to, so their
// full definitions are included above.
void RegisterLayout(engine::Types& types) {
    types.Add<UniAligner, HorizontalLayout, VerticalLayout, VerticalExpander, StretchImageByText>();
}

} // namespace game
