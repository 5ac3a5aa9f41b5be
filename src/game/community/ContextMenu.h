#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// One entry of a menu. Code knows it by the name of its object.
class ContextMenuItem : public engine::Component {
public:
    engine::Ref<engine::Ui2dTextMesh> textMesh = engine::needed;
    engine::Ref<engine::Ui2dItem> uiItem = engine::needed; ///< names an operation of the menu's controller

    BOOST_DESCRIBE_CLASS(ContextMenuItem, (engine::Component), (textMesh, uiItem), (), ())
};

/// The column of actions that opens at a tapped name or row. It closes up around hidden entries.
class ContextMenu : public engine::Component {
public:
    engine::Ref<engine::Ui2dSlicedSprite> sprBg = engine::needed; ///< as high as the visible entries
    engine::Ref<engine::Ui2dSlicedSprite> sprBgOutline;
    engine::Vector2 sprBgOutlineCorrect{}; ///< by which the outline is larger
    float minSprBgHeight = 0;
    engine::Ref<engine::SceneObject> sprHover = engine::needed;
    engine::Template<ContextMenuItem> menuItemTemplate;
    std::vector<engine::Ref<ContextMenuItem>> menuItems;       ///< from the top
    engine::Ref<engine::SceneObject> wrapper = engine::needed; ///< active while the menu is shown
    int itemHeight = 75;
    engine::Vector2 firstMenuItemPos{};

    int Count() const; ///< of the visible entries
    /// While it is open, only the first finger counts.
    void ShowContextMenu();
    void HideContextMenu();
    /// With the last one the menu closes.
    void HideMenuItem(std::string_view name);
    /// Does not open the menu.
    void ShowMenuItem(std::string_view name);
    /// `name` is also the key of its text.
    void AddMenuItem(const std::string& name, const std::string& labelName);
    void AddToBgSize(float height);
    void ResetMenu();

    void OnCreated() override;
    void OnDisabled() override { HideContextMenu(); } ///< with its page

    BOOST_DESCRIBE_CLASS(ContextMenu, (engine::Component),
                         (sprBg, sprBgOutline, sprBgOutlineCorrect, minSprBgHeight, sprHover, menuItemTemplate,
                          menuItems, wrapper, itemHeight, firstMenuItemPos),
                         (), ())

protected:
    ContextMenuItem* FindMenuItem(std::string_view name) const;

private:
    /// False when there is no such entry, or it is so already.
    bool SwitchMenuItem(std::string_view name, bool isVisible);
    float BgHeightOfItem() const;
    void FollowHover(ContextMenuItem& item);
    void OnHoverOver(engine::Ui2dItem& item);
    void OnHoverOut();
};

/// The menu for a player. Its entry "AddRemoveFriends" does one or the other.
class PlayerContextMenu : public ContextMenu {
public:
    ENUM_IN_CLASS(AddToFriendsBtnStates, int, addToFriends = 0, removeFromFriends = 1)

    /// Content binds the entry to one of the controller's "OnAddToFriends" and "OnRemoveFromFriends".
    void ToggleAddToFriendsBtnState(AddToFriendsBtnStates state);
    void SetAddRemoveFriendsLabel(bool alreadyFriends);

    BOOST_DESCRIBE_CLASS(PlayerContextMenu, (ContextMenu), (), (), ())
};

class ClanContextMenu : public ContextMenu {
public:
    BOOST_DESCRIBE_CLASS(ClanContextMenu, (ContextMenu), (), (), ())
};

} // namespace game
