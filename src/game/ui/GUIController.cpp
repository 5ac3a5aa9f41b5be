/*
 * Keeps a table from object names to click handlers in the one live instance, and moves scroll
 * areas step by step. Listeners can be added only while that instance exists; without it the calls
 * do nothing.
 */
#include "game/ui/GUIController.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/core/HelpTools.h"

namespace game {

using namespace engine;

void GUIController::OnCreated() {
    if (!ClaimInstance()) return;
}

void GUIController::OnDestroyed() { ReleaseInstance(); }

void GUIController::ListenButtonClick(const std::string& name, const ButtonHandler& handler) {
    if (*instance) (*instance)->buttonClicks[name].Add(handler);
}

void GUIController::RemoveButtonClickListener(const std::string& name, const ButtonHandler& handler) {
    if (*instance) (*instance)->buttonClicks[name].Remove(handler);
}

void GUIController::ButtonClick(Ui2dItem& item) {
    if (!*instance) return;
    // A copy, so the handlers get a valid name even if one of them destroys the item.
    const std::string name = item.Object().name;
    const auto found = (*instance)->buttonClicks.find(name);
    if (found != (*instance)->buttonClicks.end()) found->second.Raise(name);
}

float GUIController::ScrollPanel(Ui2dScrollArea& panel, float scrollValue) {
    constexpr float SPEED = 0.7f; ///< of the whole way in a second
    constexpr float JUMP = 2;
    if (scrollValue < 0) return scrollValue;
    const bool isJump = scrollValue >= JUMP;
    const float target = isJump ? scrollValue - JUMP : scrollValue;
    panel.SetValue(isJump ? target : MoveTowards(panel.Value(), target, SPEED * Time::Delta()));
    return HelpTools::Approximately(panel.Value(), target, 0.000001f) ? -1 : target;
}

} // namespace game
