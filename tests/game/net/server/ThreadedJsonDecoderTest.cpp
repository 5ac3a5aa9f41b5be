/*
 * Decodes JSON on another thread and runs frames until the callback has answered, for good text,
 * for broken text and again after a change of scene.
 */
#include "game/net/server/ThreadedJsonDecoder.h"

#include "support/AppFixture.h"

using namespace engine;

using ThreadedJsonDecoderTest = AppFixture;

TEST_F(ThreadedJsonDecoderTest, AnswersOnTheGamesThread) {
    Value data;
    std::string error;
    int answers = 0;
    const auto decode = [&](const char* json) {
        // Remembered so that the loop below waits for this answer and not an earlier one.
        const int before = answers;
        Http::ThreadedJsonDecoder::Decode(
            json, With(&Http::ThreadedJsonDecoder::Instance(), [&](const Value& read, const std::string& fault) {
                data = read;
                error = fault;
                ++answers;
            }));
        while (answers == before) app.Frame(); // as long as the other thread takes
    };
    decode(R"({"a": [1, 2]})");
    EXPECT_EQ(data["a"][1], Value(2));
    EXPECT_EQ(error, "");
    decode("{broken");
    EXPECT_TRUE(data.IsNone());
    EXPECT_NE(error, "");

    app.ChangeScene([] {});
    app.Frame();
    decode("7");
    EXPECT_EQ(data, Value(7));
    // The new scene is empty, so the single root is the decoder's object: it neither vanished nor
    // doubled.
    EXPECT_EQ(app.Roots().size(), 1u);
}
