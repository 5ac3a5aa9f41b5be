/*
 * Compares what Redact returns with whole expected texts, so a stray space fails as much as a
 * value left readable. Secrets turn into *** in JSON as in query strings, at any depth shown here,
 * and text in neither form comes back as its byte count.
 */
#include "engine/text/Redact.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(RedactTest, BlanksSecretsOnly) {
    // The near misses count as much as the hits: localizationKey and tokens hold the words key and
    // token, yet their values must stay readable.
    const std::pair<const char*, const char*> rows[] = {
        {"", ""},
        {R"({"ok":1.0, "list":[1,"a"]})", R"({"ok":1.0, "list":[1,"a"]})"},
        {R"({"token" : "abc", "time":5})", R"({"token":"***", "time":5})"},
        {R"({"authToken":{"a":["}",1]},"x":[{"X-SIGNATURE":12}]})",
         R"({"authToken":"***","x":[{"X-SIGNATURE":"***"}]})"},
        {R"({"Password":"a\"b,c","session_key":"k","androidSdkKey":"k"})",
         R"({"Password":"***","session_key":"***","androidSdkKey":"***"})"},
        {R"({"localizationKey":"lblToken","tokens":3})", R"({"localizationKey":"lblToken","tokens":3})"},
        {R"({"payload":"{\"receipt\":\"r\"}","url":"https://a/b?access_token=x"})", R"({"payload":"***","url":"***"})"},
        {"nick=Ann&token=abc&password=&requestNum=5", "nick=Ann&token=***&password=***&requestNum=5"},
        {"https://host/login?auth%5Fkey=abc&id=5#top", "https://host/login?auth%5Fkey=***&id=5#top"},
        {"params=app_id%3D1session_key%3Dabc&v=1", "params=***&v=1"},
        // Not understood: cut, too deep, or plain text.
        {R"({"token":"abc)", "(13 bytes)"},
        {"the token is abc", "(16 bytes)"},
        {"\"abc\"", "(5 bytes)"},
        {"Zm8=", "(4 bytes)"},
        {"Zg==", "(4 bytes)"},
    };
    for (const auto& [text, expected] : rows) EXPECT_EQ(Redact(text), expected);
    // Nesting this deep must end in the byte count rather than in an exhausted stack.
    EXPECT_EQ(Redact(std::string(100'000, '[')), "(100000 bytes)");
}

} // namespace
} // namespace engine
