#pragma once
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "game/battle/ui/modules/IECell.h"

namespace game {

/// The centred row of icons that shows what acts on the player's vehicle. Callers key their cells by an id of their own
/// and keep the timers. Without a panel the operations do nothing and give null.
class IEPanel : public engine::Component, public Singleton<IEPanel, SecondCopy::Replaces> {
public:
    /// An effect cell, in place of the one that this id had. Null for an empty name.
    static IECell* AddCell(int uiId, const std::string& iconName);
    static IECell* GetCell(int uiId);
    static void RemoveCell(int uiId);
    /// Effect cells stay.
    static void RemoveAllItemsCells();

    engine::Template<IECell> ieCellPrefab = engine::needed;
    float cellWidth = 100; ///< interface units from one cell to the next
    engine::Ref<engine::SceneObject> cellsWrapper = engine::needed;
    bool useSpritesWithFrame = true;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(IEPanel, (engine::Component), (ieCellPrefab, cellWidth, cellsWrapper, useSpritesWithFrame), (),
                         ())

private:
    struct Entry {
        int uiId;
        engine::Ref<IECell> cell;
    };

    template <class Condition>
    void RemoveCells(Condition condition);
    void RemoveAllCells();
    void LayOut();

    std::vector<Entry> commonCells; ///< the first stands at the right
};

} // namespace game
