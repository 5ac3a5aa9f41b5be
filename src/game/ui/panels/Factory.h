#pragma once
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/value/OrderedMap.h"
#include "engine/value/Value.h"
#include "game/core/json/ParamDict.h"

namespace engine {
class Renderer;
class Ui2dLayout;
class Ui2dScrollArea;
} // namespace engine

namespace game {

/// One item of a list.
class IItem {
public:
    virtual ~IItem() = default;

    /// Fills it from its element of the data; the parameters are common to the whole list.
    virtual void Initialize(const engine::Value& data, const ParamDict& parameters) = 0;
    virtual engine::Vector2 GetSize() const = 0;
    virtual std::string GetUniqId() const = 0; ///< within its list; asked after `Initialize`
    virtual engine::SceneObject& MainTransform() const = 0;
    virtual void UpdateElements() = 0; ///< redraws it from its data
};

/// An item that needs the scrollable area of its list.
class IFactoryClickableItem {
public:
    virtual ~IFactoryClickableItem() = default;
    virtual engine::Ref<engine::Ui2dScrollArea> ScrollableArea() const = 0;
    virtual void SetScrollableArea(engine::Ref<engine::Ui2dScrollArea> area) = 0;
};

/// The list and grid of the game's pages: one copy of a template for each element of some data, laid out in rows
/// (`cols` of 1 or more) or columns.
class Factory : public engine::Component {
public:
    /// None without a template that is an item.
    engine::Ref<IItem> Create(const engine::Value& data, const ParamDict& parameters = {},
                              engine::Ref<engine::SceneObject> customTemplate = {});
    /// Fills an empty list; on a filled one the items are only given their new data.
    void CreateAll(const engine::Value::List& allData, const ParamDict& parameters = {},
                   bool destroyAllIfNotEmpty = false,
                   const std::vector<engine::Ref<engine::SceneObject>>& customTemplates = {});
    void DestroyAll();
    /// Takes it out of the layout; its object stays.
    void Remove(const engine::Ref<IItem>& item);
    engine::Ref<IItem> GetItemByUniqId(std::string_view id) const;

    void ScrollToItem(int index);
    float GetItemScroolProgressByIndex(int index) const; ///< the scroll bar's value that shows the item's line
    virtual engine::Vector3 GetPosByIndex(int index) const;
    void GetItemColAndRowByIndex(int index, int& colIndex, int& rowIndex) const;
    int GetRowColItemsCount(int line) const;
    int ContentRowCount() const; ///< lines
    float ContentLength() const;
    bool IsVertical() const { return cols >= 1; }
    // In the direction of scrolling.
    float ItemLength() const { return IsVertical() ? itemSize.y : itemSize.x; }
    float StartPadding() const { return IsVertical() ? topPadding : leftPadding; }
    float EndPadding() const { return IsVertical() ? bottomPadding : rightPadding; }
    float Offset() const { return IsVertical() ? verticalOffset : horizontalOffset; }
    /// From an item's upper left corner to where it holds on.
    engine::Vector2 ItemAnchorSpecificOffset() const;
    const std::vector<engine::Ref<IItem>>& Items() const { return items; } ///< in the order of their layout

    engine::Template<engine::SceneObject> template_;
    engine::Ref<engine::SceneObject> itemsParent = engine::needed;
    bool alignItemsByCenter = false;
    int rows = 0;
    int cols = 0;
    float leftPadding = 0;
    float rightPadding = 0;
    float topPadding = 0;
    float bottomPadding = 0;
    float horizontalOffset = 0; ///< gap between neighbours
    float verticalOffset = 0;
    engine::Ref<engine::Ui2dScrollArea> scrollableArea; ///< its content length follows the list
    engine::Ref<engine::Ui2dLayout> mainLayout;         ///< stretched down to the bottom of the screen
    engine::Ref<engine::Renderer> bottomSpriteRenderer; ///< a bar that the layout stays above
    bool addItemHalfSizeXOffset = false;                ///< for items anchored at their centre
    bool addItemHalfSizeYOffset = false;

    void OnStarted() override;
    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(Factory, (engine::Component),
                         (template_, itemsParent, alignItemsByCenter, rows, cols, leftPadding, rightPadding, topPadding,
                          bottomPadding, horizontalOffset, verticalOffset, scrollableArea, mainLayout,
                          bottomSpriteRenderer, addItemHalfSizeXOffset, addItemHalfSizeYOffset),
                         (), ())

private:
    engine::Ref<IItem> CreateOne(const engine::Ref<engine::SceneObject>& original, const engine::Value& data,
                                 const ParamDict& parameters);
    int LineSize() const { return std::max(IsVertical() ? cols : rows, 1); }
    void Align(std::size_t index);
    void AlignAll();
    void UpdateContentLength();
    void ReshapeLayout();

    std::vector<engine::Ref<IItem>> items;
    engine::OrderedMap<std::string, engine::Ref<IItem>> itemsDic;
    engine::Vector2 itemSize{0, 0}; ///< of the first item ever made
    bool isInited = false;
    int lastCamHeight = 0;
};

} // namespace game
