#pragma once
#include <vector>

#include "engine/value/OrderedMap.h"
#include "game/core/events/EventId.h"
#include "game/ui/panels/Factory.h"

namespace game {

class EventInfo;

/// One slot of an inventory panel.
class IInventoryItem : public IItem {
public:
    virtual int ContentId() const = 0; ///< of a consumable; -1 when empty
    virtual void SetContentId(int contentId) = 0;
    bool IsEmpty() const { return ContentId() < 0; }
};

/// The slots that the player fills in the hangar with what he takes into battle. Whoever wants a change sends
/// `ChangeConsumableInventoryState`; each panel applies it to its own cells, writes the list that all panels of its
/// kind share, and answers with `ConsumableInventoryStateChanged`.
class InventoryBase : public engine::Component {
public:
    static constexpr int EMPTY_CELL_ID = -1;
    static constexpr int ANY_SLOT = -1;
    static constexpr const char* PANEL_PARAMETER = "inventoryPanel"; ///< by which a cell learns its panel
    using Counts = engine::OrderedMap<int, int>;                     ///< by consumable id, in the order of the slots

    /// The one that a list gave to its cells.
    static engine::Ref<InventoryBase> PanelOf(const ParamDict& parameters);
    /// How many of the player's a battle may take.
    static int CountForBattle(int consumableId);
    /// Asks all panels to put it in or to take it out.
    static void RequestChange(int contentId, bool status, int slot = ANY_SLOT);
    /// For what was bought just before the hangar was left, and its panels with it: it goes into a free slot of the
    /// next hangar, and into the battle if that has not begun yet.
    static void TakeAfterHangar(int contentId);

    /// Its owner calls it once; until then it has no cells.
    void CreateEmptyItems();
    /// Puts in what the profile remembers.
    void FillInventory();
    void SetContentToInventory(int contentId, bool status, int slot);
    void ClearPanel();

    int Capacity() const { return GetCapacity(); }
    int EmptyCellId() const { return EMPTY_CELL_ID; }
    std::vector<engine::Ref<IInventoryItem>> GetFactoryItemsWithContentId(int contentId) const;
    int EmptyCellsCount() const { return static_cast<int>(GetFactoryItemsWithContentId(EMPTY_CELL_ID).size()); }
    bool HasEmptyCell() const { return EmptyCellsCount() > 0; }
    bool HasFactoryItemWithContentId(int contentId) const { return !GetFactoryItemsWithContentId(contentId).empty(); }
    bool IsAwaked() const { return WasCreated(); }

    void OnCreated() override;
    void OnStarted() override { FillInventory(); }

    engine::Ref<Factory> factory = engine::needed;

    BOOST_DESCRIBE_CLASS(InventoryBase, (engine::Component), (factory), (), ())

protected:
    static Counts CountsOf(const std::vector<int>& slots);

    virtual std::vector<int>& SharedList() const = 0;
    virtual const std::vector<int>& ProfileList() const = 0;
    virtual bool IsMyItem(int id) const = 0;
    virtual int GetCapacity() const = 0;
    virtual void ChangeConsumableInventoryState(int contentId, bool status, int slot) {
        SetContentToInventory(contentId, status, slot);
    }

private:
    static bool HaveContent(int contentId);
    bool Add(int contentId, int slot);
    void Clear(int contentId);
    void SendEventToApplyChanges(int contentId, bool state, int slot);
    void PresaveInventoryList();
    void RemoveItemsThatAreNotMine();
    void OnChangeRequested(EventId id, const EventInfo* info);
    void OnConsumableBought(EventId id, const EventInfo* info);

    std::vector<engine::Ref<IInventoryItem>> cells; ///< by slot
};

} // namespace game
