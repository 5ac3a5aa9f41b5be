/*
 * Checks how handlers, events and callbacks behave when objects change or vanish under them, and
 * that several Apps can run in threads of their own. Listeners write down each number they hear,
 * so the tests can tell who was called and how often.
 */
#include <thread>

#include "support/AppFixture.h"

using namespace engine;

namespace {

class Base : public Component {
public:
    virtual void Hear(int number) { heard.push_back(number); }
    std::vector<int> heard;
};
class Listener : public Base {
public:
    void Hear(int number) override {
        // Noted before "then" runs, so a call counts even if "then" throws.
        heard.push_back(number);
        if (then) then();
    }
    void HearAnything() { heard.push_back(0); }
    std::function<void()> then;
};

using Events = AppFixture;

TEST_F(Events, HandlersAreEqualWhenTheSameFunctionRuns) {
    Listener& listener = app.Create("a").Add<Listener>();
    Base& base = listener;
    const Handler<int> byClass = On<&Listener::Hear>(&listener);
    const Handler<int> byBase = On<&Base::Hear>(&base);
    const Handler<int> other = On<&Listener::Hear>(&app.Create("b").Add<Listener>());
    const Handler<int> anything = On<&Listener::HearAnything>(&listener);
    // Hear is virtual, so both handlers run the same override on the same object, though they were
    // made from different classes.
    EXPECT_EQ(byClass, byBase);
    EXPECT_FALSE(byClass == other);
    EXPECT_FALSE(byClass == anything);
    byBase(7);
    EXPECT_EQ(listener.heard, std::vector<int>{7});
}

TEST_F(Events, TheListMayChangeWhileItIsRaised) {
    Event<int> event;
    auto add = [&](const char* name) -> Listener& {
        Listener& listener = app.Create(name).Add<Listener>();
        event.Add(On<&Listener::Hear>(&listener));
        return listener;
    };
    Listener& first = add("first");
    Listener& second = add("second");
    Listener& third = add("third");
    Listener* added = nullptr;
    // The first handler removes itself and the second, destroys the third's object, adds a new one
    // and throws. The same raise must skip the removed ones and still reach the new one.
    first.then = [&] {
        event.Remove(On<&Listener::Hear>(&first));
        event.Remove(On<&Listener::Hear>(&second));
        DestroyNow(third.Object());
        added = &add("added");
        throw std::runtime_error("handler broke");
    };
    event.Raise(1);
    EXPECT_EQ(first.heard.size(), 1u);
    EXPECT_TRUE(second.heard.empty());
    EXPECT_EQ(added->heard, std::vector<int>{1});
    EXPECT_TRUE(app.log.Has("handler broke"));
    event.Raise(2);
    EXPECT_EQ(first.heard.size(), 1u);
    EXPECT_EQ(added->heard, (std::vector<int>{1, 2}));
}

TEST_F(Events, ACallbackIsSkippedWhenItsObjectIsGone) {
    SceneObject& object = app.Create("page");
    Listener& listener = object.Add<Listener>();
    int told = 0;
    const Callback<int> tethered = With(&listener, [&](int number) { told += number; });
    const Callback<int> bound = On<&Listener::Hear>(&listener);
    const Callback<int> plain = [](int) {};
    tethered(1);
    bound(1);
    EXPECT_TRUE(plain);
    DestroyNow(object);
    // The listener is gone, so neither callback may run; told stays at 1.
    tethered(1);
    bound(1);
    EXPECT_EQ(told, 1);
    // A lambda with captures must be tied to an object through With; one without captures, like
    // "plain", needs none.
    static_assert(!std::is_constructible_v<Callback<int>, decltype([&](int number) { told += number; })>);
}

TEST(Apps, FourRunSideBySide) {
    static PerApp<std::vector<int>> numbers(std::vector<int>{1});
    std::vector<std::thread> threads;
    for (int number = 0; number < 4; ++number) {
        threads.emplace_back([number] {
            App app;
            App::Scope scope(app);
            Listener& listener = app.Create("listener").Add<Listener>();
            listener.Every(0, 0, On<&Listener::HearAnything>(&listener));
            for (int i = 0; i < 1000; ++i) {
                app.Frame();
                numbers->push_back(number);
            }
            EXPECT_EQ(listener.heard.size(), 1000u);
            // Each App starts with its own {1}. That first element is skipped, or the thread with
            // number 1 would count 1001.
            EXPECT_EQ(std::count(numbers->begin() + 1, numbers->end(), number), 1000);
        });
    }
    for (auto& thread : threads) thread.join();
}

} // namespace
