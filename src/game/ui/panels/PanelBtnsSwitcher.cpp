/*
 * Switches the colliders and depth masks of registered hangar buttons and fields through static
 * calls that go to the current instance. Without an instance the calls do nothing, and a name that
 * isn't in the list is logged and then ignored. Buttons react to input through their collider,
 * while the mask is a separate object that may be absent.
 */
#include "game/ui/panels/PanelBtnsSwitcher.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "game/community/scores/ScoresController.h"

namespace game {

using namespace engine;

namespace {

template <class T>
T* Find(const std::vector<Ref<T>>& list, std::string_view name) {
    for (const auto& item : list) {
        if (item && item->Object().name == name) return item.Get();
    }
    Log::Error("PanelBtnsSwitcher: there is no '{}'", name);
    return nullptr;
}

} // namespace

void PanelBtnsSwitcher::OnDestroyed() { ReleaseInstance(); }

void PanelBtnsSwitcher::SetActiveBtn(std::string_view btnName, bool activate) {
    UIButton* button = *instance ? Find(Instance()->hangarBtnsList, btnName) : nullptr;
    if (!button) return;
    button->boxCollider->SetEnabled(activate);
    if (button->depthMask) button->depthMask->Object().SetActive(activate);
}

void PanelBtnsSwitcher::SetActiveAllBtns(bool activate) {
    if (!*instance) return;
    for (const auto& button : Instance()->hangarBtnsList) {
        if (button) button->boxCollider->SetEnabled(activate);
    }
    // The arrow's collider sits on its parent object, and the arrow is reached through
    // ScoresController instead of the list.
    if (const ScoresController* scores = ScoresController::Instance(); scores && scores->btnToggleArrow)
        scores->btnToggleArrow->Parent()->Get<BoxCollider>()->SetEnabled(activate);
}

void PanelBtnsSwitcher::SetActiveJustThisBtn(std::string_view btnName, bool activate) {
    // The order matters: the call for all buttons would overwrite the collider of the named one if
    // it came second.
    SetActiveAllBtns(!activate);
    SetActiveBtn(btnName, activate);
}

void PanelBtnsSwitcher::SetFieldVisibleThruBlackLayer(std::string_view fieldName, bool activate) {
    const UIField* field = *instance ? Find(Instance()->hangarFieldsList, fieldName) : nullptr;
    if (field) field->depthmask->Object().SetActive(activate);
}

} // namespace game
