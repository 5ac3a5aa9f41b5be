#pragma once
#include "engine/core/Component.h"
#include "engine/math/Bounds.h"

namespace engine {
class Renderer;
class Ui2dItem;
class Ui2dLayout;
} // namespace engine

namespace game {

class ContextMenu;

/// Base of what drives a context menu: opens it at the tapped element, and closes it at a touch beside it.
class MenuBehaviour : public engine::Component {
public:
    engine::Ref<ContextMenu> contextMenu = engine::needed;

    /// False when no menu is open.
    static bool CloseOpenMenu();
    /// A menu without a visible entry stays closed.
    void ShowContextMenu(engine::Ui2dItem* item, engine::Ui2dLayout* layout);
    /// An override moves the menu, and then calls this.
    virtual void SetContextMenuPosition(engine::Ui2dItem* item, engine::Ui2dLayout* layout);
    /// Notes where the menu is now.
    void GetContextMenuRect();

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(MenuBehaviour, (engine::Component), (contextMenu), (), ())

protected:
    struct ScreenRect {
        engine::Vector2 min{};
        engine::Vector2 max{};
    };

    engine::Ref<engine::Renderer> sprBgRenderer;
    engine::Bounds contextMenuBounds; ///< in the world
    ScreenRect contextMenuRect;       ///< pixels
};

} // namespace game
