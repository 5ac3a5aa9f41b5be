/*
 * Requests go out to the page by name and its answers come back later through callbacks, which
 * store the parsed value before they raise a flag; the login routine polls such flags.
 */
#include "game/social/web/PageUserService.h"

#include "engine/ports/WebPage.h"

namespace game {

using namespace engine;

void PageUserService::GetAppParameters() { WebPage::Call("GetAppParameters"); }

void PageUserService::GetProfileInfo() { WebPage::Call("GetProfileInfo"); }

void PageUserService::GetFriendsAppUsers() {
    // Lowered before the call, so that the wait in LogIn ends on the new answer and not on an
    // earlier one.
    friendsLoaded = false;
    WebPage::Call("GetFriendsAppUsers");
}

void PageUserService::GetFriendsCallback(const std::string& text) {
    friends = Parsed(text);
    friendsLoaded = true;
}

void PageUserService::TakeAppParameters(const std::string& text) {
    appParams = Parsed(text);
    appParametersLoaded = true;
}

Routine PageUserService::LogIn(Wait pause) {
    while (!appParametersLoaded || !profileLoaded) co_yield pause;
    GetFriendsAppUsers();
    while (!friendsLoaded) co_yield NextFrame;
    LoginSucceed.Raise(*this);
}

} // namespace game
