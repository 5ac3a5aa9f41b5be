/*
 * Checks the layout of one interface layer by comparing rectangles in world space. CheckLayer
 * gathers the plates, buttons and texts that Shown finds, leaves out what a scroll area cuts off,
 * and reports each clash as a failed expectation without stopping. Only width and height count;
 * depth is ignored throughout. It looks in the current App, so the caller must have made the right
 * one current.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/core/App.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace layout_check {

using namespace engine;

// Takes the box from the object's own space to the world. The item must have a BoxCollider, which
// CheckLayer makes sure of before it calls this.
inline Bounds AreaOf(const Ui2dItem& item) {
    const auto& box = *item.Object().Get<BoxCollider>();
    return Bounds{box.Center(), box.Size() * 0.5f}.Transformed(item.Object().ToWorld());
}
// Shared edges still count as inside.
inline bool Holds(const Bounds& frame, const Bounds& inner) {
    const Vector3 min = inner.Min() - frame.Min();
    const Vector3 max = frame.Max() - inner.Max();
    return min.x >= 0 && min.y >= 0 && max.x >= 0 && max.y >= 0;
}
inline bool Overlap(const Bounds& a, const Bounds& b) {
    // The distance of the centres less both half sizes. Two boxes 10 wide whose centres are 10
    // apart have a gap of 0 and only touch; at 9 apart it is -1, and they overlap if the heights
    // do too.
    const Vector3 gap = glm::abs(a.center - b.center) - a.extents - b.extents;
    return gap.x < 0 && gap.y < 0;
}
/// Wholly or in part, by a scroll area.
inline bool IsCutOff(const SceneObject& object, const Bounds& bounds) {
    return Ui2dScrollArea::IsClippedAt(object, bounds.Min()) || Ui2dScrollArea::IsClippedAt(object, bounds.Max());
}
template <class T>
std::vector<T*> Shown(const char* layer, SceneObject* window) {
    std::vector<T*> shown = window ? window->GetAllBelow<T>() : App::Current().FindAll<T>();
    std::erase_if(shown, [&](const T* each) { return each->Object().Layer() != Layers::Number(layer); });
    return shown;
}

/// No two buttons and no two texts overlap, and each text stays on the screen and on its plate. With a `window`, which
/// covers the rest, only what is below that.
inline void CheckLayer(const char* layer, const Camera& camera, const std::string& where,
                       SceneObject* window = nullptr) {
    const Ui2dCamera::Extents seen = Ui2dCamera::ExtentsOf(camera);
    const Bounds screen = Bounds::Between({seen.xMin, seen.yMin, 0}, {seen.xMax, seen.yMax, 0});
    std::vector<Bounds> plates;
    for (Ui2dSlicedSprite* sprite : Shown<Ui2dSlicedSprite>(layer, window)) {
        if (!IsCutOff(sprite->Object(), sprite->WorldBounds())) plates.push_back(sprite->WorldBounds());
    }

    std::vector<Ui2dItem*> buttons = Shown<Ui2dItem>(layer, window);
    // The test for a collider has to come first, since AreaOf at the end uses it unchecked.
    std::erase_if(buttons, [](const Ui2dItem* item) { // what takes no touch, or lies behind the buttons
        return !item->Object().Get<BoxCollider>() || item->Object().Get<Ui2dScrollArea>() ||
               item->Object().name == "Shade" || IsCutOff(item->Object(), AreaOf(*item));
    });
    for (const Ui2dItem* button : buttons) {
        // A button is a plate as well, so a caption has to fit on the button it stands on.
        plates.push_back(AreaOf(*button));
        for (const Ui2dItem* other : buttons) {
            EXPECT_TRUE(other == button || !Overlap(AreaOf(*button), AreaOf(*other)))
                << where << ": " << button->Object().name << " and " << other->Object().name;
        }
    }
    std::vector<Ui2dTextMesh*> texts = Shown<Ui2dTextMesh>(layer, window);
    std::erase_if(
        texts, [](Ui2dTextMesh* text) { return text->text.empty() || IsCutOff(text->Object(), text->WorldBounds()); });
    // Without this, a page that shows nothing would pass every check below.
    EXPECT_FALSE(texts.empty()) << where;
    for (Ui2dTextMesh* text : texts) {
        const Bounds bounds = text->WorldBounds();
        if (text->Object().GetAbove<Ui2dScrollArea>() && !Holds(screen, bounds)) continue; // scrolled out
        EXPECT_TRUE(Holds(screen, bounds)) << where << ": " << text->text;
        for (const Bounds& plate : plates) {
            // A box without size at the text's own position tells whether the text belongs to this
            // plate. If it does, the whole text has to fit, and on plates that lie on one another
            // it has to fit each of them.
            const bool isOnIt = Holds(plate, Bounds{text->Object().Position(), {}});
            EXPECT_TRUE(!isOnIt || Holds(plate, bounds)) << where << ": " << text->text;
        }
        for (Ui2dTextMesh* other : texts) {
            EXPECT_TRUE(other == text || !Overlap(bounds, other->WorldBounds()))
                << where << ": " << text->text << " and " << other->text;
        }
    }
}

} // namespace layout_check
