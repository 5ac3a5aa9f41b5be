/*
 * Puts an object at its configured local position and switches it on or off. Once the localization
 * has loaded it is put in place and hidden; GUIPager later moves it back when its page is
 * announced.
 */
#include "game/hangar/pages/ShowHideGUIPage.h"

#include "engine/core/SceneObject.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void ShowHideGUIPage::OnCreated() {
    Dispatcher::Subscribe(EventId::AfterLocalizationLoad, On<&ShowHideGUIPage::DisActivateWindow>(this));
}

void ShowHideGUIPage::DisActivateWindow() {
    MoveToDefaultPosition();
    Hide();
}

void ShowHideGUIPage::MoveToDefaultPosition() { Object().SetLocalPosition(defaultPagePosition); }

void ShowHideGUIPage::MoveToDefaultPositionAndShow() {
    MoveToDefaultPosition();
    Object().SetActive(true);
}

void ShowHideGUIPage::Hide() { Object().SetActive(false); }

} // namespace game
