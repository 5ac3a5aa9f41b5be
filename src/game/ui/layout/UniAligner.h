#pragma once
#include "engine/value/Enum.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

/// A row, or a column filled downwards, placed against the bounds of a reference.
class UniAligner : public UniAlignerBase {
public:
    /// In a column `Left` is the top and `Right` the bottom.
    ENUM_IN_CLASS(Positions, int, Left = 0, Center = 1, Right = 2)

    struct UniAlignerItem {
        engine::Ref<engine::Renderer> objectToAlign;
        engine::Ref<engine::Ui2dLayout> layout; ///< used without a renderer
        float paddingBefore = 0;
        float paddingAfter = 0;

        engine::SceneObject* GetSceneObject() const;

        BOOST_DESCRIBE_CLASS(UniAlignerItem, (), (objectToAlign, layout, paddingBefore, paddingAfter), (), ())
    };

    engine::Ref<engine::Renderer> alignOn;
    Positions position = Positions::Left;
    bool isVertical = false;
    std::vector<UniAlignerItem> objectsToAlign;

    void Align() override;
    void AddItem(engine::Renderer* renderer, float paddingBefore, float paddingAfter, int position) override;
    void AddItem(engine::Ui2dLayout* layout, float paddingBefore, float paddingAfter, int position) override;
    std::vector<engine::SceneObject*> GetItemsList() const override;
    bool IsVertical() const override { return isVertical; }
    void Clear() override { objectsToAlign.clear(); }

    BOOST_DESCRIBE_CLASS(UniAligner, (UniAlignerBase), (alignOn, position, isVertical, objectsToAlign), (), ())

private:
    void Insert(UniAlignerItem item, int position);
};

} // namespace game
