/*
 * Lays out a column of buttons and repeats this whenever one of them reports a state change.
 * OnStarted and AddButton subscribe to the buttons through Follow, and each trigger leads to the
 * virtual Align, so a derived panel can replace the whole layout or one alignment. Buttons that
 * aren't running take no space. A request made while the panel itself isn't running is remembered
 * and carried out by OnEnabled.
 */
#include "game/ui/panels/VerticalPanel.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"

namespace game {

using namespace engine;

void VerticalPanel::OnStarted() {
    for (const auto& button : buttons) {
        if (button) Follow(*button);
    }
    Align();
}

void VerticalPanel::Follow(PanelButton& button) {
    auto& changes = button.StateChanged;
    // A button added before the panel starts is followed by AddButton and met again in OnStarted;
    // the check keeps it to one subscription.
    if (!changes.Has(On<&VerticalPanel::OnButtonStateChanged>(this)))
        changes.Add(On<&VerticalPanel::OnButtonStateChanged>(this));
}

void VerticalPanel::OnEnabled() {
    if (std::exchange(doAlignOnEnable, false)) Align();
}

void VerticalPanel::OnButtonStateChanged() { Align(); }

void VerticalPanel::AddButton(PanelButton& button, int index) {
    if (std::ranges::find(buttons, Ref(&button)) != buttons.end()) return;
    button.Object().SetParent(&Object(), Keep::Local);
    const int count = static_cast<int>(buttons.size());
    // Other indexes are clamped to the list: with three buttons, 7 appends and -5 inserts at the
    // front.
    buttons.insert(buttons.begin() + (index == -1 ? count : std::clamp(index, 0, count)), &button);
    Follow(button);
    Align();
}

bool VerticalPanel::IsReadyToAlign() {
    // Leaves a note for OnEnabled. A running panel without buttons also returns false, but has
    // nothing to catch up on.
    if (!IsRunning()) doAlignOnEnable = true;
    return IsRunning() && !buttons.empty();
}

void VerticalPanel::Align() {
    if (!IsReadyToAlign()) return;
    switch (alignBy) {
        case AlignType::Top: return AlignByTop();
        case AlignType::Center: return AlignByCenter();
        case AlignType::Bottom: return AlignByBottom();
    }
}

std::vector<VerticalPanel::PanelButton*> VerticalPanel::ShownButtons() const {
    std::vector<PanelButton*> shown;
    for (const auto& button : buttons) {
        if (button && button->IsRunning()) shown.push_back(button.Get());
    }
    return shown;
}

namespace {

/// Each at the last one's place and one height further; `direction` is -1 for downwards.
void Stack(const std::vector<VerticalPanel::PanelButton*>& buttons, float start, float space, float direction) {
    for (const auto* button : buttons) {
        const Vector3 place = button->Object().LocalPosition();
        // Keeps x but resets z to 0, whereas AlignByCenter leaves z as it was.
        button->Object().SetLocalPosition({place.x, start, 0});
        start += direction * (button->height + space);
    }
}

} // namespace

void VerticalPanel::AlignByTop() { Stack(ShownButtons(), startYPos, spaceBetweenButtons, -1); }
void VerticalPanel::AlignByBottom() { Stack(ShownButtons(), startYPos, spaceBetweenButtons, 1); }

void VerticalPanel::AlignByCenter() {
    const std::vector<PanelButton*> shown = ShownButtons();
    // The middle may fall between two buttons. With startYPos 0, heights of 40 and a gap of 10,
    // three buttons have middle 1 and sit at 50, 0 and -50; two have middle 0.5 and sit at 25 and
    // -25.
    const float middle = (static_cast<float>(shown.size()) - 1) / 2;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        Vector3 place = shown[i]->Object().LocalPosition();
        place.y = -startYPos - (static_cast<float>(i) - middle) * (shown[i]->height + spaceBetweenButtons);
        shown[i]->Object().SetLocalPosition(place);
    }
}

int VerticalPanel::GetActiveButtonsCount() const {
    // Tests IsSwitchedOn where ShownButtons tests IsRunning, so don't take this count for the
    // number of buttons laid out.
    return static_cast<int>(
        std::ranges::count_if(buttons, [](const auto& button) { return button && button->Object().IsSwitchedOn(); }));
}

} // namespace game
