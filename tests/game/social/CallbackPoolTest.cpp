/*
 * Hands out numbered callbacks and feeds the pool the JSON answers that name them. An answer finds
 * its callback by id and runs its action; a disposable callback takes one answer, a permanent one
 * any number. The pool is a single shared instance, so each test that uses it calls initialize
 * first. CallbackProcessor is tested beside it: other threads queue actions, and its frame runs
 * them.
 */
#include "game/social/CallbackPool.h"

#include <thread>

#include "game/social/CallbackProcessor.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class CallbackPoolTest : public AppFixture {
protected:
    struct Page : Component {
        void OnAnswer(const Value& answer, CallbackPool::Callback&) { answers.push_back(answer.AsText()); }
        std::vector<std::string> answers;
    };

    // The doubled braces come out single, so id 5 gives {"id":5,"object":"ok"}.
    void Answer(std::int64_t id) { pool.callbackHandler(fmt::format(R"({{"id":{},"object":"ok"}})", id)); }

    CallbackPool& pool = CallbackPool::instance();
    Page& page = app.Create("page").Add<Page>();
};

TEST_F(CallbackPoolTest, AnswersReachTheirHolder) {
    pool.initialize();
    auto& once = pool.getCallback(CallbackType::DISPOSABLE);
    auto& always = pool.getCallback(CallbackType::PERMANENT);
    once.action = On<&Page::OnAnswer>(&page);
    always.action = On<&Page::OnAnswer>(&page);
    for (int i = 0; i < 2; ++i) {
        Answer(once.id);
        Answer(always.id);
    }
    // Two rounds reach the permanent callback twice and the disposable one once: 2 + 1 = 3. The
    // fourth answer only leaves the line in the log.
    EXPECT_EQ(page.answers.size(), 3u);
    EXPECT_TRUE(app.log.Has(fmt::format("callback {} is empty", once.id)));

    pool.setMailruEventId(fmt::format(R"({{"callbackId":{},"mailruEventId":7}})", always.id));
    EXPECT_EQ(always.mailruEventId, 7);
    // Empty, cut off, of the wrong shape, with a text as id and with an id nobody has: none may
    // throw or reach the page.
    for (const char* nonsense : {"", "{", "[]", "{\"id\":\"x\"}", "{\"id\":99}"}) pool.callbackHandler(nonsense);
    EXPECT_EQ(page.answers.size(), 3u);
}

TEST_F(CallbackPoolTest, GrowsWithAWarningAndForgets) {
    pool.initPoolSize = 0;
    pool.initialize();
    EXPECT_TRUE(app.log.Has("pool size must be greater than 0"));
    pool.initPoolSize = 5;
    pool.initialize();
    for (int i = 0; i < 9; ++i) pool.getCallback(CallbackType::PERMANENT).action = On<&Page::OnAnswer>(&page);
    EXPECT_FALSE(app.log.Has("total amount of callback is"));
    // The tenth callback is twice the initial size of 5, and only now does the log mention the
    // total.
    const std::int64_t last = pool.getCallback(CallbackType::PERMANENT).id;
    EXPECT_TRUE(app.log.Has("total amount of callback is 10"));

    pool.initialize();
    Answer(0);
    EXPECT_TRUE(page.answers.empty());
    // Ids go on after a new initialize instead of starting over, so a late answer to an old id
    // cannot reach a new holder.
    EXPECT_EQ(pool.getCallback(CallbackType::DISPOSABLE).id, last + 1);
}

TEST_F(CallbackPoolTest, ActionsOfOtherThreads) {
    std::string heard;
    const auto queue = CallbackProcessor::GetQueue();
    std::thread([&] { queue->QueueCallback([&] { heard += "a"; }); }).join(); // before there is a processor
    app.Create("processor").Add<CallbackProcessor>();
    queue->QueueCallback([&] {
        heard += "b";
        // Queued while the queue is being run, so it waits for the next frame: "ab" first, then
        // "abc".
        queue->QueueCallback([&] { heard += "c"; });
    });
    app.Frame();
    EXPECT_EQ(heard, "ab");
    app.Frame();
    EXPECT_EQ(heard, "abc");
}

TEST_F(CallbackPoolTest, ACallbackThatThePoolForgotIsNotHandedOutAgain) {
    pool.initPoolSize = 1;
    pool.initialize();
    auto& callback = pool.getCallback(CallbackType::DISPOSABLE);
    const std::int64_t forgotten = callback.id;
    // The pool is emptied in the middle of answering this very callback. Once the action returns,
    // the disposable callback must not find its way back into the pool.
    callback.action = With(&page, [this] { pool.initialize(); });
    Answer(forgotten);
    // Asks twice, since a pool of size 1 could hand out its fresh callback first and the forgotten
    // one next.
    for (int i = 0; i < 2; ++i) EXPECT_NE(pool.getCallback(CallbackType::DISPOSABLE).id, forgotten);
}
