// A player's own figures, his letters to the support, and the way back into an account whose password is lost.
#include "rules/TextLengths.h"
#include "server/PasswordReset.h"
#include "server/PlayerCard.h"
#include "server/Support.h"
#include "server/economy/PlayerLevel.h"
#include "server/web/WebPages.h"

namespace server {

using engine::Value;

namespace {

void ShowProfile(Call& call, const std::string& /*name*/) {
    // Replaces the whole reply, so it has to come before the fields that are added below.
    call.reply = PlayerCard(call, call.account);
    call.reply["level"] = PlayerLevel(call);
    call.reply["vehicles"] = static_cast<int>(call.Profile("Tanks").AsTable().size());
    call.reply["gold"] = call.Profile("Gold");
    call.reply["silver"] = call.Profile("Silver");
}

void ShowFeedback(Call& call, const std::string& /*name*/) {
    call.reply["letters"] = SupportLetters(call.database, call.account);
    call.reply["longestMessage"] = rules::MAX_MESSAGE_LENGTH;
    call.reply["longestEmail"] = rules::MAX_EMAIL_LENGTH;
    // After a refused letter the form holds what he typed, even an address he left empty. On a
    // first visit the field is absent and the account's own address is offered.
    call.reply["typedEmail"] = call.form.Find("email") ? call.Field("email") : call.account.email;
    call.reply["typedMessage"] = call.Field("message");
}

} // namespace

// A page without a fourth entry takes no posted form; AnswerWebPage refuses one with 405. The page
// for a lost password shows no values of its own and works through its form alone.
std::vector<WebPage> AccountPages() {
    return {
        {"/public/profile/", "profile", ShowProfile},
        {"/public/profile/feedback", "feedback", ShowFeedback, TakeFeedback},
        {"/public/resetPassword/", "resetPassword", [](Call&, const std::string&) {}, MailNewPassword},
    };
}

} // namespace server
