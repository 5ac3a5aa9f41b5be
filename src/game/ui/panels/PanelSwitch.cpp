/*
 * Moves through the panels that are not hidden and keeps titles, arrows, companion panels and
 * dependent objects in step. Two levels of index are used: currentPanel is a place in showPanels,
 * whose entries are places in panels. A change runs BeforePanelChange, which undoes what the old
 * panel had hidden, then moves currentPanel, then runs AfterPanelChanged, which applies the new
 * panel and raises the event. Arrows, swipes and switchTo share this path through Open, while hide
 * runs the same steps without the click sound.
 */
#include "game/ui/panels/PanelSwitch.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/audio/AudioDispatcher.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

void PanelSwitch::PanelButton::SetEnabled(bool enabled) const {
    // Colours take precedence over the script, and switching the whole object on or off is the
    // last resort.
    if (useColorsForStateControl) {
        Ui2dSprite* picture = sprite ? sprite.Get() : button->Object().Get<Ui2dSprite>();
        if (picture) picture->color = enabled ? colorEnabled : colorDisabled;
    } else if (activatedScript) {
        activatedScript->SetActivated(enabled);
    } else {
        button->Object().SetActive(enabled);
    }
}

void PanelSwitch::InitPanels() {
    // Runs once, for whichever comes first: creation or a call from outside. A later run would
    // append every place a second time.
    if (std::exchange(isPanelsInit, true)) return;
    for (int i = 0; i < std::ssize(panels); ++i) {
        if (panels[static_cast<std::size_t>(i)].isHided) continue;
        // The size before the push is the place this panel is about to get. With four panels,
        // panel 1 hidden and initialPanelIndex 2, showPanels becomes {0, 2, 3} and currentPanel 1.
        // If the initial panel is itself hidden, currentPanel stays 0.
        if (i == initialPanelIndex) currentPanel = static_cast<int>(showPanels.size());
        showPanels.push_back(i);
    }
}

void PanelSwitch::OnCreated() {
    InitPanels();
    buttonNext.button->OnClick.Add(On<&PanelSwitch::Next>(this));
    buttonPrevious.button->OnClick.Add(On<&PanelSwitch::Previous>(this));
    if (areaForSwipeControl) {
        areaForSwipeControl->OnScroll.Add(On<&PanelSwitch::OnScroll>(this));
        if (areaForSwipeControl->backgroundItem) {
            areaForSwipeControl->backgroundItem->OnDown.Add(On<&PanelSwitch::OnPress>(this));
            areaForSwipeControl->backgroundItem->OnRelease.Add(On<&PanelSwitch::OnRelease>(this));
        }
        if (auto* layout = Object().Get<Ui2dLayout>()) layout->OnReshape.Add(On<&PanelSwitch::OnReshape>(this));
    }
    panelLabel->SetParameter("");
}

const PanelSwitch::PanelOpts& PanelSwitch::CurrentPanel() {
    // Other switches may ask for the current panel before this one has been created, so the list
    // is built on demand. The checked access below throws when every panel is hidden.
    InitPanels();
    return panels.at(static_cast<std::size_t>(showPanels.at(static_cast<std::size_t>(currentPanel))));
}

PanelSwitch::PanelOpts* PanelSwitch::Find(std::string_view key) {
    const auto found = std::ranges::find(panels, key, &PanelOpts::key);
    return found == panels.end() ? nullptr : &*found;
}

void PanelSwitch::Next() {
    if (currentPanel + 1 < std::ssize(showPanels)) Open(currentPanel + 1);
}

void PanelSwitch::Previous() {
    if (currentPanel > 0) Open(currentPanel - 1);
}

void PanelSwitch::Open(int place) {
    // Must run while currentPanel still names the old panel, because it looks up there what to
    // restore.
    BeforePanelChange(true);
    currentPanel = place;
    AfterPanelChanged();
}

void PanelSwitch::switchTo(std::string_view key) {
    InitPanels();
    const auto found =
        std::ranges::find_if(showPanels, [&](int panel) { return panels[static_cast<std::size_t>(panel)].key == key; });
    if (found != showPanels.end()) Open(static_cast<int>(found - showPanels.begin()));
}

void PanelSwitch::hide(std::string_view key) {
    InitPanels();
    PanelOpts* panel = Find(key);
    if (!panel || panel->isHided || showPanels.size() < 2) return;
    // Has to be read before the erase below, since IsCurrent looks the panel up through
    // showPanels.
    const bool wasCurrent = IsCurrent(*panel);
    panel->isHided = true;
    if (wasCurrent) BeforePanelChange(false);
    const auto place = std::ranges::find(showPanels, static_cast<int>(panel - panels.data()));
    // For example, with showPanels {0, 1, 2, 3} and currentPanel 2, hiding panel 0 gives {1, 2, 3}
    // and currentPanel 1, which is still panel 2.
    if (place - showPanels.begin() < currentPanel) --currentPanel; // the panel shown stays the same
    showPanels.erase(place);
    // When the current panel was the last, its predecessor takes over: {0, 1, 2} at place 2
    // becomes {0, 1} at place 1. Otherwise the successor slides into the same place.
    currentPanel = std::min(currentPanel, static_cast<int>(showPanels.size()) - 1);
    if (wasCurrent) AfterPanelChanged();
}

void PanelSwitch::SetLabelForKey(std::string_view key, const std::string& label) {
    PanelOpts* panel = Find(key);
    if (!panel) return;
    // Kept even when the panel isn't shown, because WriteTitle reads it later.
    panel->plainLabel = label;
    if (!IsCurrent(*panel)) return;
    if (auto* title = panelLabel->Object().Get<Ui2dTextMesh>()) title->SetText(label);
    if (HasCompanion() && advancedPanel.label) advancedPanel.label->SetParameter(label);
}

void PanelSwitch::SetSecondLabelForKey(std::string_view key, const std::string& label) {
    PanelOpts* panel = Find(key);
    if (!panel) return;
    panel->secondLabel = label;
    if (!IsCurrent(*panel)) return;
    panelLabel->SetParameter(label);
    if (HasCompanion() && advancedPanel.label) advancedPanel.label->SetParameter(label);
}

void PanelSwitch::BeforePanelChange(bool doPlaySound) {
    const PanelOpts& panel = CurrentPanel();
    for (const auto& object : panel.hideOnOpen) {
        // The companion stays off if another switch is hiding it at the moment.
        if (object && !(isAdvancedPanelHided && object == advancedPanel.panel)) object->SetActive(true);
    }
    for (const auto& other : panel.hideAdvancedPanelsOnOpen) {
        if (!other) continue;
        other->isAdvancedPanelHided = false;
        const auto& hidden = other->CurrentPanel().hideOnOpen;
        // The other switch's own current panel hides its companion too, so the companion stays off
        // and the title stays on.
        if (std::ranges::find(hidden, other->advancedPanel.panel) != hidden.end()) continue;
        if (other->HasCompanion()) other->advancedPanel.panel->SetActive(true);
        other->panelLabel->Object().SetActive(false);
    }
    if (doPlaySound) AudioDispatcher::PlayClip(clickSound);
}

void PanelSwitch::AfterPanelChanged() {
    const PanelOpts& panel = CurrentPanel();
    if (!panel.spriteName.empty() && advancedPanel.sprite) advancedPanel.sprite->SetSprite(panel.spriteName);
    if (panelLabel->Key() != panel.localeLabelKey) WriteTitle(panel);
    for (const auto& object : panel.hideOnOpen) {
        if (object) object->SetActive(false);
    }
    for (const auto& other : panel.hideAdvancedPanelsOnOpen) {
        if (!other) continue;
        if (other->HasCompanion()) other->advancedPanel.panel->SetActive(false);
        other->panelLabel->Object().SetActive(true);
        // Tells the other switch not to bring its companion back in its own BeforePanelChange
        // until this flag is cleared.
        other->isAdvancedPanelHided = true;
    }
    buttonNext.SetEnabled(currentPanel + 1 < std::ssize(showPanels));
    buttonPrevious.SetEnabled(currentPanel > 0);
    // Title and companion exclude each other, so this comes after the objects above have been
    // switched.
    panelLabel->Object().SetActive(!(HasCompanion() && advancedPanel.panel->IsSwitchedOn()));
    OnPanelChanged.Raise(currentPanel, panel.key);
}

void PanelSwitch::WriteTitle(const PanelOpts& panel) {
    for (const auto& label : {panelLabel, advancedPanel.label}) {
        if (!label) continue;
        label->key = panel.localeLabelKey;
        if (!panel.secondLabel.empty()) label->SetParameter(panel.secondLabel);
        auto* title = label == panelLabel ? label->Object().Get<Ui2dTextMesh>() : nullptr;
        // The plain title is written only on the switch's own label, and only without a second
        // label; the companion's label is localized in each case.
        if (title && panel.secondLabel.empty() && !panel.plainLabel.empty()) {
            title->SetText(panel.plainLabel);
        } else {
            label->LocalizeLabel();
        }
    }
}

void PanelSwitch::OnRelease() {
    // Clears the flag as it reads it, so a press without scrolling changes nothing and one swipe
    // moves at most one panel.
    if (!std::exchange(wasSwipe, false)) return;
    // Normally a value of exactly 1 means back and anything else means forward. With inverseSwipe,
    // 0 means back instead.
    if (areaForSwipeControl->Value() != (inverseSwipe ? 0 : 1)) {
        Next();
    } else {
        Previous();
    }
}

// Makes the content one unit longer than the view, so there is something to scroll whatever the
// new size is.
void PanelSwitch::OnReshape() { areaForSwipeControl->SetContentLength(areaForSwipeControl->VisibleLength() + 1); }

} // namespace game
