/*
 * Lets the player log in to a game account, register one or recover its password. A click first
 * checks that the needed fields are filled, then sends a request, and isWaiting holds back a
 * second one until the answer. Answers are bound to the HTTP manager, not to the page, and what
 * they lead to waits until the hangar is ready and no battle is being entered. A login then
 * restarts the device's game, a registration shows a message, and a refusal shows the server's
 * error.
 */
#include "game/social/pages/GameAccount.h"

#include "engine/device/Device.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/social/SocialSettings.h"
#include "game/ui/MessageBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

using namespace engine;

namespace {

/// Points at the field when it is not, and awaits its text.
bool IsFilledIn(Ui2dTextInput& field, const Ref<TweenBase>& tween) {
    if (!field.text.empty()) return true;
    if (tween) tween->Play();
    field.AwaitTyping();
    return false;
}

/// A battle that he has begun meanwhile is fought to its end.
Task<> ActInHangar(Callback<> act) {
    while (!HangarController::IsReady() || HangarController::Instance()->IsEnteringBattle()) co_yield NextFrame;
    // Reached without any wait if the hangar is ready and no battle is being entered.
    act();
}

void ShowRefusal(const Http::Response& reply) {
    if (!reply.IsRefusal()) return; // the server was not reached: the client tells
    // The error is copied out of the reply, because the message may be shown many frames later.
    StartTask(ActInHangar(With(&Http::Manager::Instance(), [error = reply.ServerError()] {
        MessageBox::Show(MessageBox::Type::Info, Http::Manager::LocalizeServerErrCode(error));
    })));
}

/// The device opens the new account from now on, and all that is shown is the former one's.
void TakeAccount(bool success, const Http::Response& reply) {
    if (!success) return ShowRefusal(reply);
    StartTask(ActInHangar([] { Device::Restart(); }));
}

void ConfirmRegistration(bool success, const Http::Response& reply) {
    if (!success) return ShowRefusal(reply);
    StartTask(ActInHangar([] {
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("successfulRegistrationMessage"), [] {
            // Checked when the message is answered, as the pager may be gone by then.
            if (GUIPager::HasInstance()) GUIPager::ToMainMenu();
        });
    }));
}

} // namespace

void GameAccount::OnCreated() {
    SetTitle();
    Dispatcher::Subscribe(EventId::PageChanged, On<&GameAccount::OnPageChanged>(this));
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&GameAccount::SetTitle>(this));
    for (const auto& button : {btnLogin, btnRegister, btnPassRecovery}) button->SetActivated(true);
}

void GameAccount::SetTitle() {
    // Before the texts are loaded the title is left alone; OnLanguageChange calls this again.
    if (Localizer::Loaded()) lblGameAccountTitle->SetText(Localizer::GetText("lblGameAccountTitle"));
}

void GameAccount::OnPageChanged() {
    // Without a known address the field keeps what the player has typed.
    if (GUIPager::ActivePageName() != PAGE_NAME || ProfileInfo::PlayerEmail->empty()) return;
    email->SetText(*ProfileInfo::PlayerEmail);
}

void GameAccount::OnLoginClick() {
    // Both fields are checked before the return, so that both are pointed at when both are empty.
    const bool hasPassword = IsFilledIn(*password, passTween);
    const bool hasEmail = IsFilledIn(*email, emailTween); // is awaited first
    if (!hasEmail || !hasPassword) return;
    // A profile that has no address yet is not left for another account without a question.
    if (!ProfileInfo::PlayerEmail->empty()) return LogIn();
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("msgAccountWithoutEmail"),
                     With(this, [this](MessageBox::Answer answer) {
                         if (answer == MessageBox::Answer::Yes) LogIn();
                     }));
}

void GameAccount::LogIn() {
    // The network is logged out before the request is sent, whatever the server then answers.
    if (const auto service = SocialSettings::GetSocialService()) service->Logout();
    if (!std::exchange(isWaiting, true)) Http::Manager::Login(email->text, password->text, Answered(TakeAccount));
}

Callback<bool, const Http::Response&> GameAccount::Answered(void (*act)(bool, const Http::Response&)) {
    return With(&Http::Manager::Instance(),
                [page = Ref<GameAccount>(this), act](bool success, const Http::Response& reply) {
                    // Cleared on success and failure alike, before act runs, so a refused player
                    // can try again. If the page is gone, only act is left to do.
                    if (page) page->isWaiting = false;
                    act(success, reply);
                });
}

void GameAccount::OnRegisterClick() {
    // The field is checked first: with an empty one isWaiting must stay false, as no answer would
    // come to clear it.
    if (IsFilledIn(*email, emailTween) && !std::exchange(isWaiting, true))
        Http::Manager::Register(email->text, Answered(ConfirmRegistration));
}

void GameAccount::OnPassRecoveryClick() { Http::Manager::OpenURL(Http::Manager::ROUTE_RESETPASSWORD); }

bool GameAccount::IsEmailValid() const {
    // The search starts at the second byte, so something must stand before the '@', and the next
    // line wants something after it: "a@b" passes, "@b" and "a@" don't.
    const std::size_t at = email->text.find('@', 1);
    return at != std::string::npos && at + 1 < email->text.size();
}

bool GameAccount::IsPassValid() const {
    const std::size_t length = Length(password->text);
    // Both ends count: lengths 4 and 20 pass, 3 and 21 don't. A text of nothing but line breaks
    // fails at any length.
    return length >= 4 && length <= 20 && password->text.find_first_not_of('\n') != std::string::npos;
}

} // namespace game
