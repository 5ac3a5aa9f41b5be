/*
 * Opens a context menu, remembers its rectangle on the screen, and closes it when the first
 * pointer touches outside. The rectangle is measured on opening, so a menu has to be placed before
 * GetContextMenuRect runs.
 */
#include "game/community/MenuBehaviour.h"

#include "engine/core/App.h"
#include "engine/input/Devices.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/community/ContextMenu.h"
#include "game/ui/InterfaceCamera.h"

namespace game {

using namespace engine;

void MenuBehaviour::OnCreated() { sprBgRenderer = contextMenu->sprBg.Get(); }

bool MenuBehaviour::CloseOpenMenu() {
    // Closes at most one menu per call, the first one found active.
    for (const MenuBehaviour* behaviour : App::Current().FindAll<MenuBehaviour>()) {
        ContextMenu& menu = *behaviour->contextMenu;
        if (!menu.wrapper->IsActive()) continue;
        menu.HideContextMenu();
        return true;
    }
    return false;
}

void MenuBehaviour::ShowContextMenu(Ui2dItem* item, Ui2dLayout* layout) {
    if (contextMenu->Count() == 0) return;
    // Opened before it is placed, so that the position and bounds are taken from the shown menu.
    contextMenu->ShowContextMenu();
    SetContextMenuPosition(item, layout);
}

void MenuBehaviour::SetContextMenuPosition(Ui2dItem* /*item*/, Ui2dLayout* /*layout*/) { GetContextMenuRect(); }

void MenuBehaviour::GetContextMenuRect() {
    contextMenuBounds = sprBgRenderer->WorldBounds();
    const Camera* camera = CurSceneGuiCamera();
    // Without a camera the previous rectangle stays in use.
    if (!camera) return;
    contextMenuRect = {Vector2(camera->WorldToScreen(contextMenuBounds.Min())),
                       Vector2(camera->WorldToScreen(contextMenuBounds.Max()))};
}

void MenuBehaviour::OnFrame() {
    if (!contextMenu->wrapper->IsSwitchedOn()) return;
    const std::vector<Touch>& pointers = HomeApp().Use<Devices>().Pointers();
    if (pointers.empty() || pointers.front().IsOver()) return; // the tap that opened the menu is over
    const Vector2 touch = pointers.front().position;
    // Clamping leaves a point inside or on the edge unchanged. With x from 100 to 300, a touch at
    // 350 becomes 300, differs, and closes the menu.
    if (glm::clamp(touch, contextMenuRect.min, contextMenuRect.max) != touch) contextMenu->HideContextMenu();
}

} // namespace game
