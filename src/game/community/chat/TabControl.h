#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "game/community/chat/ChatReply.h"

namespace engine {
class Ui2dContainer;
class Ui2dScrollArea;
class Ui2dToggle;
class Ui2dToggleGroup;
} // namespace engine

namespace game {

class Tab;

/// The row of the chat's rooms: centred while it fits, scrolled when it does not.
class TabControl : public engine::Component {
public:
    using TabChangedDelegate = engine::Event<const std::string&>;

    engine::Ref<engine::Ui2dContainer> tabsContainer = engine::needed;
    engine::Ref<engine::Ui2dToggleGroup> toggleButtonGroup = engine::needed;
    engine::Template<Tab> tabsTemplate = engine::needed;
    bool alignTabsByCenter = true;

    TabChangedDelegate OnTabChanged; ///< with the name of the room's type

    /// Once for each type of room.
    void AddTab(int index, const Models::Room& room);
    void RemoveTab(ChatRoom type);
    /// Told like the player's own choice. Nothing for a room without a tab.
    void SwitchTo(ChatRoom type);
    int Count() const { return static_cast<int>(tabs.size()); }

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(TabControl, (engine::Component),
                         (tabsContainer, toggleButtonGroup, tabsTemplate, alignTabsByCenter), (), ())

private:
    void AddNewToggleButtons();
    void AddTabToContainer(Tab& tab, int index);
    void SetupTabsContainerPosition();
    void OnTabSelect(engine::Ui2dToggleGroup& group);

    std::map<ChatRoom, engine::Ref<Tab>> tabs;
    std::vector<engine::Ref<engine::Ui2dToggle>> toggleBtns; ///< in the order in which they were added
    engine::Ref<engine::Ui2dScrollArea> scrollableArea;
};

} // namespace game
