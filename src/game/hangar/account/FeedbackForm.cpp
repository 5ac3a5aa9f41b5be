/*
 * Takes a message and an address for the answer, checks both and posts them for the player. The
 * checks run from the message to the address and stop at the first failure with a message box, so
 * nothing is sent until both pass. The outcome of the request is only logged.
 */
#include "game/hangar/account/FeedbackForm.h"

#include "engine/ui2d/Ui2dTextInput.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"
#include "rules/TextLengths.h"

namespace game {

using namespace engine;

void FeedbackForm::OnCreated() {
    ClaimInstance();
    messageTextInput->maxLength = rules::MAX_MESSAGE_LENGTH;
    emailTextInput->maxLength = rules::MAX_EMAIL_LENGTH;
}

void FeedbackForm::Show() { GUIPager::SetActivePage("FeedbackForm"); }

void FeedbackForm::Close() { GUIPager::Back(); }

void FeedbackForm::Report() {
    const auto refuse = [](const char* key) { MessageBox::Show(MessageBox::Type::Info, Localizer::GetText(key)); };
    if (messageTextInput->text.empty()) return refuse("FeedbackMessageValidationError");
    // Only an at sign is asked for: "a@b" passes, while an empty field is refused.
    if (emailTextInput->text.find('@') == std::string::npos) {
        // Puts the player back into the field that has to be corrected; the empty message above is
        // only reported.
        emailTextInput->AwaitTyping();
        return refuse("EmailValidationError");
    }

    const auto request = Http::Manager::CreateRequest("/player/feedback");
    request->Form.Add("message", messageTextInput->text);
    request->Form.Add("email", emailTextInput->text);
    Http::Manager::StartForPlayer(
        request, [] { Log::Info("Feedback successfully submitted to the server."); },
        [](const Http::Response& response) {
            Log::Warning("Feedback's submission request failed with error: {}", response.error());
        });
}

} // namespace game
