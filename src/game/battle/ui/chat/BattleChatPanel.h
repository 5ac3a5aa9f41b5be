#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "game/battle/ui/InterfaceModuleBase.h"
#include "game/core/scene/Singleton.h"
#include "game/data/catalogue/GunShellInfo.h"

namespace game {

class BattleChatPanelItem;
class BattleChatPanelItemData;

/// The kill feed and the quick commands of the team: a few lines, the newest first, each for some seconds.
class BattleChatPanel : public InterfaceModuleBase, public Singleton<BattleChatPanel, SecondCopy::Replaces> {
public:
    /// The icon of a kill by one kind of shell.
    struct ShellData {
        GunShellInfo::ShellType shellType = GunShellInfo::ShellType::Usual;
        std::string spriteName;

        BOOST_DESCRIBE_CLASS(ShellData, (), (shellType, spriteName), (), ())
    };

    static constexpr int ITEMS_MAX_COUNT = 3;
    static constexpr double ITEM_LIVE_TIME = 10; ///< seconds for which a line stays

    static bool OnScreen() { return HasInstance() && Instance()->IsActive(); }

    engine::Ref<engine::SceneObject> itemsParent = engine::needed;
    engine::Template<BattleChatPanelItem> itemTemplate = engine::needed;
    bool itemsDirection = true; ///< downwards
    float itemHeight = 60;
    float distanceBetweenItems = 10;
    std::vector<ShellData> shellsData; ///< of two for one kind the later one counts

    void AddItem(std::shared_ptr<const BattleChatPanelItemData> data);
    const ShellData* GetShellData(GunShellInfo::ShellType shellType) const;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleChatPanel, (InterfaceModuleBase),
                         (itemsParent, itemTemplate, itemsDirection, itemHeight, distanceBetweenItems, shellsData), (),
                         ())

private:
    void UpdateVisibility();
    void UpdateChatItems();
    void OnBattleChatCommand(EventId, const EventInfo* info);
    void OnTankKilled(EventId, const EventInfo* info);

    std::vector<engine::Ref<BattleChatPanelItem>> slots;
    std::vector<std::shared_ptr<const BattleChatPanelItemData>> itemsData; ///< the newest first
};

} // namespace game
