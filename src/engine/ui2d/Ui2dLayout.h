#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/ui2d/Ui2dStretchable.h"

namespace engine {

/// A rectangle that takes what lies in it along when it is reshaped.
class Ui2dLayout : public Component, public Ui2dStretchable {
public:
    /// An object and the edges to which it holds. Between two opposite ones it is stretched: sized sprites, layouts,
    /// scroll areas and box colliders.
    struct Item {
        Ref<SceneObject> object;
        bool left = false;
        bool right = false;
        bool top = false;
        bool bottom = false;

        BOOST_DESCRIBE_CLASS(Item, (), (object, left, right, top, bottom), (), ())
    };

    Vector3 lowerLeft{}; ///< beside the object
    Vector3 upperRight{};
    std::vector<Item> items;

    Event<Ui2dLayout&> OnReshape;

    // In the world.
    Vector3 MinBounds() const;
    Vector3 MaxBounds() const;

    /// Moves the two corners.
    void Reshape(const Vector3& dMin, const Vector3& dMax, bool withChildren = true);
    void Stretch(const Vector3& dMin, const Vector3& dMax) override { Reshape(dMin, dMax); }

    BOOST_DESCRIBE_CLASS(Ui2dLayout, (Component), (lowerLeft, upperRight, items), (), ())
};

} // namespace engine
