/*
 * Sends letters through the feedback form's address and reads them back from the page that lists
 * them, or counts them in the database. Write gives the error number of the reply, 0 when the
 * letter was taken, and Page gives the text behind an address. Letters belong to the player whom
 * the last Begin started.
 */
#include <gmock/gmock.h>

#include "engine/http/Signature.h"
#include "engine/value/Json.h"
#include "server/ServerFixture.h"

using testing::HasSubstr;
using testing::Not;

namespace {

class SupportTest : public ServerFixture {
protected:
    int Write(const std::string& message, const std::string& email) {
        return Ask("/player/feedback", With({{"message", message}, {"email", email}}))["error"].AsInt();
    }
    std::string Page(const std::string& address) { return Finish(engine::Web::Get(server->Url() + address)).Text(); }
};

TEST_F(SupportTest, APlayerSeesHisOwnLettersAndNobodyElses) {
    Begin();
    EXPECT_EQ(Write("My robot limps", "a@b"), 0);
    EXPECT_THAT(Page("/public/profile/feedback?token=" + token), HasSubstr("My robot limps"));
    Begin();
    // After the second Begin, neither the current token nor an empty or absent one may bring up
    // the letter written before it.
    for (const std::string& query : {"?token=" + token, std::string("?token="), std::string()}) {
        EXPECT_THAT(Page("/public/profile/feedback" + query), Not(HasSubstr("limps"))) << query;
    }
}

TEST_F(SupportTest, ThePageShowsTheLatestTwentyLetters) {
    Begin();
    for (int i = 1; i <= 21; ++i) Write(fmt::format("Letter {}.", i), "a@b");
    const std::string page = Page("/public/profile/feedback?token=" + token);
    // The full stop matters: "Letter 1" without it would also be found in "Letter 10.".
    EXPECT_THAT(page, testing::AllOf(HasSubstr("Letter 21."), HasSubstr("Letter 2."), Not(HasSubstr("Letter 1."))));
}

TEST_F(SupportTest, ALetterThatTheFormWouldNotSendIsRefused) {
    Begin();
    for (const char* blank : {"", " \t\r\n", "⠀"}) EXPECT_EQ(Write(blank, "a@b"), 1004);
    EXPECT_EQ(Write("Hello", "nobody"), 1004);
    EXPECT_EQ(Write(std::string(301, 'x'), "a@b"), 1004);
    // This address has the sign that "nobody" lacks, so here it is the length that is refused.
    EXPECT_EQ(Write("Hello", std::string(321, '@')), 1004);
}

TEST_F(SupportTest, ALetterSentTwiceIsKeptOnce) {
    Begin();
    // Counts the rows of the whole table, whoever wrote them.
    const auto letters = [&] {
        std::size_t count = 0;
        server->ActFor(1, [&](server::Call& call) { count = call.database.Run("SELECT 1 FROM feedback").size(); });
        return count;
    };
    for (int click = 0; click < 2; ++click) EXPECT_EQ(Write("Hello", "a@b"), 0);
    EXPECT_EQ(letters(), 1U);
    // A minute later the same words count as a new letter.
    now += 60;
    Write("Hello", "a@b");
    EXPECT_EQ(letters(), 2U);
}

TEST_F(SupportTest, ABrowsersLineBreakCountsAsOneCharacter) {
    Begin();
    // These are 301 bytes, as many as the letter of x's that is refused as too long, but with the
    // break as one character they come to 300.
    EXPECT_EQ(Write(std::string(298, 'x') + "\r\ny", "a@b"), 0);
}

TEST_F(SupportTest, TheLinksOfTheAgreementLeadToTexts) {
    for (const char* path : {"/eula", "/privacy", "/en/eula", "/en/privacy"}) {
        EXPECT_THAT(Page(path), HasSubstr("<h1>Gathmor: ")) << path;
    }
}

} // namespace
