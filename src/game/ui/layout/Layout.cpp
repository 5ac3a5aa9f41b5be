/*
 * Lets a row or column follow its reference: subclasses turn their own item lists into Items in
 * Align and hand them to AlignItems, which measures them in the world and passes them to
 * PlaceInLine. The same Align runs on start, on enabling, at the end of that frame and on a
 * language change.
 */
#include "game/ui/layout/Layout.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/layout/PlaceInLine.h"

namespace game {

using namespace engine;

void Layout::OnEnabled() {
    constexpr int AFTER_THE_LABELS = 4;
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&Layout::OnLanguageChange>(this), AFTER_THE_LABELS);
    Align();
    Start(AlignAtEndOfFrame());
}

void Layout::OnDisabled() { Dispatcher::Unsubscribe(EventId::OnLanguageChange, On<&Layout::OnLanguageChange>(this)); }

void Layout::OnLanguageChange() { Align(); }

Routine Layout::AlignAtEndOfFrame() {
    co_yield EndOfFrame;
    Align();
}

void Layout::AlignItems(const std::vector<Item>& items, int axis, float fraction) {
    if (!alignOn) {
        Log::Error("Missing Reference 'alignOn' on object {}", MiscTools::GetFullTransformName(&Object()));
        return;
    }
    // Zeroed before any bounds are read, since moving this object also moves the items below it.
    Vector3 own = Object().LocalPosition();
    own[axis] = 0;
    Object().SetLocalPosition(own);
    std::vector<LineItem> line;
    for (const Item& item : items) {
        // A skipped item takes no room, its paddings included.
        if (!item.renderer || !item.renderer->Object().IsActive()) continue;
        line.push_back({&item.renderer->Object(), item.renderer->WorldBounds(), item.before, item.after});
    }
    PlaceInLine(line, axis, alignOn->WorldBounds(), fraction);
}

} // namespace game
