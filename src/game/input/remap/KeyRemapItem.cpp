/*
 * Shows one binding row and catches the key press that changes it. Initialize takes the row's data
 * and draws it; a button click goes through StartWaiting, which marks the row as waiting, and
 * OnLateFrame then polls until a key, Escape or the timeout ends the wait. An accepted key goes to
 * the parent page, which alters the map, while a given-up wait merely redraws. UpdateElements
 * derives labels and highlights from the waiting state, so a change of that state shows only after
 * a redraw.
 */
#include "game/input/remap/KeyRemapItem.h"

#include "engine/core/Time.h"
#include "engine/input/DeviceInput.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/input/KeyText.h"
#include "game/input/remap/UserRemapKeyboard.h"
#include "game/localization/Localizer.h"
#include "game/ui/state/IActivated.h"
#include "game/ui/tweens/TweenBlink.h"

namespace game {

using namespace engine;

std::string KeyRemapItem::Data::Name() const {
    std::string name = InputAction.name;
    if (InputAction.kind == engine::InputAction::Kind::Axis) {
        const bool isNegative = AxisContribution == engine::AxisContribution::Negative;
        name = isNegative ? InputAction.negativeName : InputAction.positiveName;
    }
    std::erase(name, ' ');
    return name;
}

const InputMap::Element* KeyRemapItem::Data::GetButtonActionElementMap(ButtonType btnType) const {
    // The button's value is a place in the bindings: General is 0, Alternative is 1. A row with a
    // single binding has null for Alternative, and Remap then creates a second one.
    const auto place = static_cast<std::size_t>(btnType);
    return place < ActionElementMaps.size() ? &ActionElementMaps[place] : nullptr;
}

void KeyRemapItem::Initialize(const Value& rowData, const ParamDict& parameters) {
    data = rowData.TryGet<Data>().value();
    parentPanel = parameters.GetValue("parentPanel").TryGet<Ref<UserRemapKeyboard>>().value();
    Object().name = data.Name();
    UpdateElements();
}

Vector2 KeyRemapItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

std::string KeyRemapItem::GetUniqId() const {
    return fmt::format("{}{}", data.Index, data.AxisContribution == AxisContribution::Negative ? "-" : "");
}

std::string KeyRemapItem::TextOf(Data::ButtonType btnType) const {
    if (isRemapInProcess && btnType == remapBtnType) return "_";
    const InputMap::Element* binding = data.GetButtonActionElementMap(btnType);
    const Key key = binding ? binding->key : Key::None;
    return key == Key::None ? Localizer::GetText("lblEmpty") : KeyText(DeviceInput::KeyLabel(key));
}

void KeyRemapItem::UpdateElements() {
    actionName->SetText(Localizer::ContainsKey(data.LocKey()) ? Localizer::GetText(data.LocKey()) : data.Name());
    lblGeneralText->SetText(TextOf(Data::ButtonType::General));
    lblAlternativeText->SetText(TextOf(Data::ButtonType::Alternative));
    if (commonActivator) commonActivator->SetActivated(isRemapInProcess);
    MiscTools::SetActiveActivatedObjectsCollection(itemsActivators, false);
    // Stopped before the target is replaced; for an idle row this also ends the blinking.
    tweener->Stop();
    if (!isRemapInProcess) return;
    tweener->objectsToAnimate = {&remapUiitem->Object()};
    tweener->Play();
    if (const auto place = static_cast<std::size_t>(remapBtnType); place < itemsActivators.size()) {
        itemsActivators[place]->SetActivated(true);
    }
}

void KeyRemapItem::StartWaiting(Data::ButtonType btnType, Ui2dItem& btn) {
    // One wait at a time on the page, this row included; otherwise several rows would take the
    // same key press.
    if (parentPanel->IsAnyItemRemapInProcess()) return;
    remapBtnType = btnType;
    remapUiitem = &btn;
    clickTime = Time::RealNow();
    isRemapInProcess = true;
    UpdateElements();
}

void KeyRemapItem::OnLateFrame() {
    if (!isRemapInProcess) return;
    const std::vector<Key> keys = DeviceInput::KeysDown();
    // Giving up is judged before the keys, so Escape can't be bound. A click at 100 s expires at
    // 105 s.
    const bool isGivenUp = Time::RealNow() - clickTime >= ASSIGMENT_TIMEOUT || DeviceInput::KeyDown(Key::Escape);
    if (!isGivenUp && keys.empty()) return;
    // Cleared before both branches, because a redraw reads it and would show "_" again.
    isRemapInProcess = false;
    if (isGivenUp) {
        UpdateElements();
    } else {
        parentPanel->Remap(data, remapBtnType, keys.front());
    }
}

} // namespace game
