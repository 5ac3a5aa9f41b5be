/*
 * Checks which object wins when several claim to be the single instance, and what becomes of the
 * others. One kind is null until a component exists, another creates its own object on demand, a
 * third survives scene changes, and the last hands out parent objects by group. Frames are run
 * between steps because removals and start-up take effect there.
 */
#include "game/core/scene/ComponentSingleton.h"
#include "game/core/scene/IndestructibleObject.h"
#include "game/core/scene/RootForObjectGroups.h"
#include "game/core/scene/SingletonComponent.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {
struct Wrapper : SingletonComponent<Wrapper> {};
struct Statistics : ComponentSingleton<Statistics> {
    void Init() override { ++inits; }
    int inits = 0;
};
} // namespace

class SingletonsTest : public AppFixture {};

TEST_F(SingletonsTest, TheFirstStaysUntilItsObjectGoes) {
    EXPECT_EQ(Wrapper::Instance(), nullptr);
    EXPECT_TRUE(app.log.Has("_instance dos not exist"));

    Wrapper& first = app.Create("first").Add<Wrapper>();
    // A duplicate on the winner's own object must not take that object down, whereas the one on
    // "second" costs its whole object.
    first.Object().Add<Wrapper>();
    const Ref<SceneObject> second = &app.Create("second");
    second->Add<Wrapper>();
    app.Frame();
    EXPECT_EQ(Wrapper::Instance(), &first);
    EXPECT_FALSE(second);

    Destroy(first.Object());
    app.Frame();
    EXPECT_EQ(Wrapper::Instance(), nullptr);
    // With the old instance gone, the place is free for the next component.
    Wrapper& third = app.Create("third").Add<Wrapper>();
    EXPECT_EQ(Wrapper::Instance(), &third);
}

TEST_F(SingletonsTest, FoundOrMadeWhenAskedFor) {
    Statistics& made = Statistics::instance();
    // Init runs twice on an instance made on demand, so it has to bear being repeated. The later
    // component isn't initialised at all.
    EXPECT_EQ(made.inits, 2);
    // Searching backwards from position 0 can only match at the start, which makes this a prefix
    // test.
    EXPECT_EQ(made.Object().name.rfind("Temp Instance of ", 0), 0u);
    Statistics& another = app.Create("another").Add<Statistics>();
    EXPECT_EQ(another.inits, 0);
    EXPECT_EQ(&Statistics::instance(), &made);
    EXPECT_EQ(app.log.Count("a temporary one is created."), 1);
}

TEST_F(SingletonsTest, OneIndestructibleObject) {
    const Ref<SceneObject> first = &app.Create("first");
    first->Add<IndestructibleObject>();
    // The second object arrives with the new scene while the first is carried over, so one root
    // must remain.
    app.ChangeScene([this] { app.Create("second").Add<IndestructibleObject>(); });
    app.Frame();
    app.Frame();
    EXPECT_TRUE(first);
    EXPECT_EQ(app.Roots().size(), 1u);
}

TEST_F(SingletonsTest, RootsOfObjectGroups) {
    const auto root = [](ObjectGroupType type) { return RootForObjectGroups::GetRootForObjectInObjectGroup(type); };
    EXPECT_EQ(root(ObjectGroupType::Shell), nullptr);

    auto& groups = app.Create("groups").Add<RootForObjectGroups>();
    groups.RootForObjectsOfTypeStandart = &app.Create("standart");
    groups.RootForObjectsOfTypeShell = &app.Create("shells");
    EXPECT_EQ(root(ObjectGroupType::Shell)->name, "shells");
    // No root is set for movers, so the standard one is used.
    EXPECT_EQ(root(ObjectGroupType::Mover)->name, "standart");

    SceneObject& copy = app.Create("copy");
    copy.Add<RootForObjectGroups>();
    EXPECT_FALSE(copy.IsActive());
    EXPECT_TRUE(app.log.Has("'copy'"));
    Destroy(copy);
    app.Frame();
    // Removing the rejected copy must not clear the shared reference to the first.
    EXPECT_EQ(root(ObjectGroupType::Shell)->name, "shells") << "the copy takes only itself along";
}
