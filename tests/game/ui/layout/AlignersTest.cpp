/*
 * Checks how rows, columns and panels place their items against a reference sprite, a start height
 * or the bottom of the screen. A test builds boxes of known size, lists them in an aligner,
 * triggers it by a call, an event, a frame or a change to an item, and compares the resulting
 * edges. The expected numbers follow from sizes and the spaces around the items. Items are listed
 * apart from the scene hierarchy, so the order in the list decides their places and not their
 * order as children.
 */
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/boot/Loading.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/layout/UniAligner.h"
#include "game/ui/layout/VerticalExpander.h"
#include "game/ui/layout/VerticalLayout.h"
#include "game/ui/panels/Factory.h"
#include "game/ui/panels/ScrollableVerticalPanel.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;
using Places = std::vector<float>;

namespace {

class AlignersTest : public Ui2dFixture {
protected:
    // OnLanguageChange is sent through this object, so it stands before a test creates its
    // layouts.
    AlignersTest() { app.Create("Dispatcher").Add<Dispatcher>(); }

    Ui2dSlicedSprite& Box(const Vector2& size, SceneObject* parent = nullptr) {
        auto& sprite = app.Create("box", parent).Add<Ui2dSlicedSprite>();
        sprite.dimensions = size;
        return sprite;
    }
    /// 200 wide from x = 100, 100 high from y = 400.
    Ui2dSlicedSprite& Reference() {
        Ui2dSlicedSprite& reference = Box({200, 100});
        // The position is the centre of the box: 200 - 200 / 2 = 100 and 450 - 100 / 2 = 400.
        reference.Object().SetLocalPosition({200, 450, 0});
        return reference;
    }
    template <class... Item>
    static Places Lefts(Item&... item) {
        return {item.WorldBounds().Min().x...};
    }
};

TEST_F(AlignersTest, ARowStandsAtEitherEndOrInTheMiddle) {
    const std::pair<UniAligner::Positions, Places> cases[] = {{UniAligner::Positions::Left, {105, 170}},
                                                              {UniAligner::Positions::Center, {150, 215}},
                                                              {UniAligner::Positions::Right, {195, 260}}};
    auto& row = app.Create("row").Add<UniAligner>();
    row.alignOn = &Reference();
    Ui2dSlicedSprite& wide = Box({50, 20}, &row.Object());
    Ui2dSlicedSprite& narrow = Box({30, 20}, &row.Object());
    row.AddItem(&narrow, 5, 10, -1);
    // The last argument is the place in the list: -1 appends and 0 inserts at the front, so the
    // wide box stands first although it is added second.
    row.AddItem(&wide, 5, 10, 0);
    // With 5 before and 10 behind each box the group is 65 + 45 = 110 wide. It starts at 100 on
    // the left, at 100 + (200 - 110) / 2 = 145 in the middle and at 300 - 110 = 190 on the right.
    // The first box stands 5 further in, and the second 65 after the first.
    for (const auto& [position, places] : cases) {
        row.position = position;
        row.Align();
        EXPECT_EQ(Lefts(wide, narrow), places) << NameOf(position);
    }
}

TEST_F(AlignersTest, AColumnIsFilledDownwardsAndTakesLayoutsToo) {
    auto& column = app.Create("column").Add<UniAligner>();
    column.alignOn = &Reference();
    column.isVertical = true;
    Ui2dSlicedSprite& top = Box({10, 40}, &column.Object());
    auto& below = app.Create("layout", &column.Object()).Add<Ui2dLayout>();
    below.upperRight = {10, 30, 0};
    column.AddItem(&top, 4, 1, -1);
    column.AddItem(&below, 2, 0, -1);
    // The column starts at the reference's top, 500. The box begins 4 lower at 496 and ends at
    // 456; 1 behind it and 2 before the layout put the layout's top at 453.
    column.Align();
    EXPECT_EQ(top.WorldBounds().Max().y, 496);
    EXPECT_EQ(below.MaxBounds().y, 453);
    // In a column, Right stands for the lower end: the layout has no space behind it, so its
    // bottom meets the reference's bottom at 400.
    column.position = UniAligner::Positions::Right;
    column.Align();
    EXPECT_EQ(below.MinBounds().y, 400);
}

TEST_F(AlignersTest, ARowFollowsItsItems) {
    auto& row = app.Create("row").Add<UniAligner>();
    row.alignOn = &Reference();
    Ui2dTextMesh& label = AddLabel("four");
    Ui2dSlicedSprite& coin = Box({20, 20});
    label.Object().SetParent(&row.Object());
    coin.Object().SetParent(&row.Object());
    row.objectsToAlign = {{&label, nullptr, 0, 5}, {&coin, nullptr, 0, 0}};
    app.Frame();
    // The four letters measure 40 and the label has 5 behind it, so the coin stands at 100 + 40 +
    // 5 = 145.
    EXPECT_EQ(Lefts(label, coin), (Places{100, 145}));
    // New text moves the coin at once, without a frame: six letters make 60 + 5. Hiding the label
    // also drops the space behind it, so the coin goes to 100.
    label.SetText("sixsix");
    EXPECT_EQ(Lefts(label, coin), (Places{100, 165}));
    label.Object().SetActive(false);
    EXPECT_EQ(Lefts(coin), (Places{100}));
    label.Object().SetActive(true);
    EXPECT_EQ(Lefts(coin), (Places{165}));

    // What was in the row once no longer calls it after its end.
    row.Clear();
    // Both items leave the row's object first, so that they outlive it and can change afterwards.
    coin.Object().SetParent(nullptr);
    label.Object().SetParent(nullptr);
    DestroyNow(row.Object());
    coin.Object().SetActive(false);
    label.SetText("ten");
    // The shortened word matches both "Error" and "error".
    EXPECT_EQ(app.log.Count("rror"), 0);
}

TEST_F(AlignersTest, WithoutAReferenceNothingMoves) {
    auto& row = app.Create("row", &app.Create("Panel")).Add<UniAligner>();
    row.Object().SetLocalPosition({7, 0, 0});
    row.Align();
    EXPECT_TRUE(app.log.Has("Missing Reference 'alignOn' on object Panel/row"));
    EXPECT_EQ(row.Object().LocalPosition().x, 7);
}

TEST_F(AlignersTest, PlainRowsAndColumns) {
    auto& row = app.Create("row").Add<HorizontalLayout>();
    row.alignOn = &Reference();
    Ui2dSlicedSprite& one = Box({50, 20}, &row.Object());
    Ui2dSlicedSprite& two = Box({30, 20}, &row.Object());
    row.objectsToAlign = {{&one, 5, 10}, {&two, 5, 10}};
    row.position = HorizontalLayout::HorizontalPositions::Right;
    // The event alone has to align the row. The group is again 110 wide and ends at 300, which
    // gives 195 and 260.
    Dispatcher::Send(EventId::OnLanguageChange);
    EXPECT_EQ(Lefts(one, two), (Places{195, 260}));

    auto& column = app.Create("column").Add<VerticalLayout>();
    Ui2dSlicedSprite& reference = Box({10, 10});
    reference.Object().SetLocalPosition({0, -5, 0});
    column.alignOn = &reference;
    Ui2dSlicedSprite& first = Box({10, 10}, &column.Object());
    Ui2dSlicedSprite& last = Box({10, 10}, &column.Object());
    // Here the first number is the space below an item and the second the space above it. From the
    // reference's top at 0 the first box spans -1 to -11; 2 below it and 1 above the next put the
    // last one at -14 to -24.
    column.objectsToAlign = {{&first, 2, 1}, {&last, 2, 1}};
    column.Align();
    EXPECT_EQ(last.WorldBounds().Min().y, -24);
    EXPECT_EQ(first.WorldBounds().Min().y, -11);
    EXPECT_EQ(first.WorldBounds().Max().y, -1);
}

TEST_F(AlignersTest, LongPanelsReachDownToTheBarAtTheBottomOfTheScreen) {
    cameraObject.Add<Loading>(); // names the camera of the scene
    Ui2dSlicedSprite& bar = Box({1280, 60});
    auto& layout = app.Create("layout").Add<Ui2dLayout>();
    layout.lowerLeft = {0, 100, 0};
    layout.upperRight = {200, 600, 0};
    auto& expander = layout.Object().Add<VerticalExpander>();
    expander.mainLayout = &layout;
    expander.bottomSpriteRenderer = &bar;
    auto& list = app.Create("list").Add<Factory>();
    list.mainLayout = &layout;
    list.bottomSpriteRenderer = &bar;
    // The view keeps its width of 1280. At 16:9 it is 720 high and starts at 0; at 4:3 it is 960
    // high, and half of the extra 240 lies below, hence -120.
    for (const auto& [aspect, bottom] : {std::pair{16.0f / 9, 0.0f}, {4.0f / 3, -120.0f}}) {
        camera.EngineCamera().SetAspect(aspect);
        // The bar is 60 high and placed by its centre, so 30 above the bottom makes it rest on the
        // screen's edge and end at bottom + 60.
        bar.Object().SetLocalPosition({640, bottom + 30, 0});
        expander.manualBottomOffset = 0;
        expander.VerticalAlign();
        EXPECT_NEAR(layout.MinBounds().y, bottom + 60, 1e-3);
        // A manual offset replaces the bar as the limit and counts from the screen's edge, so 25
        // gives bottom + 25 and not bottom + 85.
        expander.manualBottomOffset = 25;
        expander.VerticalAlign();
        EXPECT_NEAR(layout.MinBounds().y, bottom + 25, 1e-3);
        // The list must return the layout to the bar's upper edge from where the expander left it,
        // without moving the top at 600.
        list.OnStarted();
        EXPECT_NEAR(layout.MinBounds().y, bottom + 60, 1e-3);
        EXPECT_EQ(layout.MaxBounds().y, 600);
    }
}

// Adds panels whose buttons are 50 high, so that neighbours stand 60 apart with the panel's
// default gap of 10.
class PanelTest : public AlignersTest {
protected:
    template <class Panel>
    Panel& MakePanel(std::initializer_list<int> priorities) {
        // The buttons are made and listed while the panel sleeps, so it wakes with a complete
        // list.
        SceneObject& object = app.CreateAsleep("panel");
        auto& panel = object.Add<Panel>();
        for (const int priority : priorities) {
            auto& button = app.Create("button", &object).template Add<VerticalPanel::PanelButton>();
            button.height = 50;
            button.priority = priority;
            panel.buttons.push_back(&button);
        }
        app.Wake(object);
        return panel;
    }
    static Places Heights(const VerticalPanel& panel) {
        Places heights;
        for (const auto& button : panel.buttons) heights.push_back(button->Object().LocalPosition().y);
        return heights;
    }
};

TEST_F(PanelTest, AColumnOfButtonsClosesItsGaps) {
    const std::tuple<VerticalPanel::AlignType, Places, Places> cases[] = {
        {VerticalPanel::AlignType::Top, {20, -40, -100}, {20, -40}},
        {VerticalPanel::AlignType::Center, {40, -20, -80}, {10, -50}},
        {VerticalPanel::AlignType::Bottom, {20, 80, 140}, {20, 80}},
    };
    // Top counts down from 20 in steps of 60, and Bottom counts up from 20. Center keeps the
    // middle of the column at -20: three buttons stand at 40, -20 and -80, two at 10 and -50.
    for (const auto& [align, all, withoutTheSecond] : cases) {
        auto& panel = MakePanel<VerticalPanel>({0, 0, 0});
        panel.startYPos = 20;
        panel.alignBy = align;
        app.Frame();
        EXPECT_EQ(Heights(panel), all) << NameOf(align);
        // Hiding a button closes its gap at once, without a frame. It keeps its entry in the list,
        // which is why the third button is still read at index 2.
        panel.buttons[1]->Object().SetActive(false);
        EXPECT_EQ(Heights(panel)[0], withoutTheSecond[0]) << NameOf(align);
        EXPECT_EQ(Heights(panel)[2], withoutTheSecond[1]) << NameOf(align);
        EXPECT_EQ(panel.GetActiveButtonsCount(), 2);
    }
}

TEST_F(PanelTest, AHiddenColumnAlignsWhenItIsShown) {
    auto& panel = MakePanel<VerticalPanel>({0, 0});
    app.Frame();
    panel.Object().SetActive(false);
    panel.startYPos = 100;
    // While the panel is hidden Align moves nothing, and the button stays at 0; the new start
    // height takes effect when the panel is shown.
    panel.Align();
    EXPECT_EQ(Heights(panel)[0], 0);
    panel.Object().SetActive(true);
    EXPECT_EQ(Heights(panel)[0], 100);
}

TEST_F(PanelTest, AScrolledColumnSortsItsButtonsAndTellsItsLength) {
    auto& panel = MakePanel<ScrollableVerticalPanel>({3, 1, 2});
    auto& area = app.Create("area").Add<Ui2dScrollArea>();
    panel.scrollableArea = &area;
    panel.startYPos = 20;
    panel.endOffset = 30;
    app.Frame();
    // This panel counts the start height downwards, so 20 becomes -20. Its content is 20 + 3 * 50
    // + 2 * 10 + 30 = 220 long, from the start over buttons and gaps to the end offset.
    EXPECT_EQ(Heights(panel), (Places{-20, -80, -140}));
    EXPECT_EQ(area.ContentLength(), 220);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(panel.buttons[static_cast<std::size_t>(i)]->priority, i + 1);
}

TEST_F(AlignersTest, AnItemBelowAnotherOneMovesOnlyOnce) {
    auto& row = app.Create("row").Add<UniAligner>();
    row.alignOn = &Reference();
    row.position = UniAligner::Positions::Left;
    Ui2dSlicedSprite& label = Box({50, 20}, &row.Object());
    Ui2dSlicedSprite& coin = Box({30, 20}, &label.Object());
    row.AddItem(&label, 0, 0, -1);
    row.AddItem(&coin, 0, 0, -1);
    // The coin hangs below the label and is carried along when the label moves. Its own move has
    // to allow for that, or it would be shifted twice and miss 100 + 50 = 150.
    row.Align();
    EXPECT_EQ(Lefts(label, coin), (Places{100, 150}));
}

} // namespace
