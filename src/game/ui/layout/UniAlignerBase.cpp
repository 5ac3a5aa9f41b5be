/*
 * Keeps an aligner up to date by calling the subclass's Align whenever an item reports a change.
 * OnStarted subscribes to the items listed at that time, then aligns once; labels are also watched
 * for text, font and scale.
 */
#include "game/ui/layout/UniAlignerBase.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/ui/state/StateEventSender.h"

namespace game {

using namespace engine;

void UniAlignerBase::OnEnabled() { Align(); }

void UniAlignerBase::OnStarted() {
    for (SceneObject* object : GetItemsList()) {
        AddPanelButtonSubscription(*object);
        auto* label = object->Get<Ui2dTextMesh>();
        if (!label) continue;
        for (auto* change : {&label->OnTextChange, &label->OnFontChange, &label->OnScaleChange}) {
            change->Add(On<&UniAlignerBase::OnItemChanged>(this));
        }
    }
    Align();
}

void UniAlignerBase::AddPanelButtonSubscription(SceneObject& object) {
    auto& changes = object.GetOrAdd<StateEventSender>().StateChanged;
    // An item added before the start gets here twice, from being added and from OnStarted.
    if (!changes.Has(On<&UniAlignerBase::OnItemChanged>(this))) changes.Add(On<&UniAlignerBase::OnItemChanged>(this));
}

void UniAlignerBase::OnItemChanged() { Align(); }

} // namespace game
