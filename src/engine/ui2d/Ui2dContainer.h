#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/math/Vectors.h"

namespace engine {

class Ui2dLayout;

/// Stacks items of known size, downwards or to the right, and tells the scroll area above how long they are.
class Ui2dContainer : public Component {
public:
    float spacing = 0;
    bool isVertical = true;

    Event<Ui2dContainer&> OnChanged; ///< after each `Refresh`

    /// Below this object, before the item at `index`; -1: at the end. The object stands at the item's upper left.
    void Add(SceneObject& object, const Vector2& size, int index = -1);
    /// A layout has its own size and place for the object in it.
    void Add(Ui2dLayout& layout, int index = -1);
    /// Takes it out of the stack, without destroying it.
    void Remove(const SceneObject& object);
    /// Places all items that still exist. Inactive ones take no room.
    void Refresh();

    int Count() const { return static_cast<int>(items.size()); }
    SceneObject* ItemAt(int index) const;
    float Length() const { return length; }

    BOOST_DESCRIBE_CLASS(Ui2dContainer, (Component), (spacing, isVertical), (), ())

private:
    struct Item {
        Ref<SceneObject> object;
        Ref<Ui2dLayout> layout;
        Vector2 size;
    };
    void Insert(Item item, int index);

    std::vector<Item> items;
    float length = 0;
};

} // namespace engine
