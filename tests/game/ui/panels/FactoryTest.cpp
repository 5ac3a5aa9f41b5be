/*
 * Checks a list that makes an item from a template for each piece of data and sets the items out
 * in a grid. The fixture wires template, scroll area and spacing together, Fill rebuilds the list
 * with numbered ids, and the tests read places, content length and scroll value. A fixed number of
 * columns fills line by line and a fixed number of rows column by column, with 0 in the field that
 * is not used. Removing, destroying and refilling must keep the lookup by id in step with the
 * items.
 */
#include "game/ui/panels/Factory.h"

#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/ui/panels/FactoryClickableItem.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

// An item of fixed size, 100 by 40, that keeps its data as its id and one parameter as its suffix,
// so a test can see what it was last initialized with.
class Cell : public FactoryClickableItem, public IItem {
public:
    void Initialize(const Value& data, const ParamDict& parameters) override {
        id = data.AsText();
        suffix = parameters.GetValue("suffix").AsText();
    }
    Vector2 GetSize() const override { return {100, 40}; }
    std::string GetUniqId() const override { return id; }
    SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override {}

    std::string id;
    std::string suffix;

    BOOST_DESCRIBE_CLASS(Cell, (FactoryClickableItem), (), (), ())
};

class FactoryTest : public Ui2dFixture {
protected:
    FactoryTest() {
        app.Use<Content>().types.Add<Cell>();
        cell.Add<Cell>();
        area.scrollBar = &app.Create("bar").Add<Ui2dScrollBar>();
        list.template_ = &cell;
        list.itemsParent = &list.Object();
        list.scrollableArea = &area;
        list.cols = 3;
        list.leftPadding = 5;
        list.topPadding = 7;
        list.bottomPadding = 1;
        list.horizontalOffset = 10;
        list.verticalOffset = 20;
    }
    // The template lies outside the scene, so the fixture ends it itself.
    ~FactoryTest() override { DestroyNow(cell); }

    void Fill(int count) {
        Value::List data;
        for (int i = 0; i < count; ++i) data.emplace_back(std::to_string(i));
        // The last argument forces new items; without it a filled list keeps its items and just
        // gives them new data.
        list.CreateAll(data, {}, true);
    }

    SceneObject& cell = app.CreateOutsideScene("cell");
    Ui2dScrollArea& area = app.Create("area").Add<Ui2dScrollArea>();
    Factory& list = app.Create("list").Add<Factory>();
};

TEST_F(FactoryTest, ItemsStandInRowsOrColumns) {
    const struct {
        int cols;
        int rows;
        bool centred;
        bool halfOffsets;
        int index;
        Vector3 place;
    } cases[] = {
        {3, 0, false, false, 0, {5, -7, 0}},           {3, 0, false, false, 5, {225, -67, 0}},
        {3, 0, false, true, 5, {275, -87, 0}},         {3, 0, true, false, 6, {0, -127, 0}},
        {3, 0, true, true, 6, {-50, -147, 0}},         {3, 0, true, false, 0, {-110, -7, 0}},
        {0, 2, false, false, 5, {225, -67, 0}},        {0, 2, true, false, 0, {5, -30, 0}},
        {0, 2, true, true, 6, {5 + 50 + 330, -20, 0}},
    };
    for (const auto& [cols, rows, centred, halfOffsets, index, place] : cases) {
        list.cols = cols;
        list.rows = rows;
        list.alignItemsByCenter = centred;
        list.addItemHalfSizeXOffset = list.addItemHalfSizeYOffset = halfOffsets;
        Fill(7);
        EXPECT_EQ(list.Items()[static_cast<std::size_t>(index)]->MainTransform().LocalPosition(), place)
            << cols << " " << centred << halfOffsets << " " << index;
    }
}

TEST_F(FactoryTest, TheContentIsAsLongAsItsLines) {
    // Seven items make three lines: 7 + 3 * 40 + 2 * 20 + 1 = 168. An empty list has one gap fewer
    // than none, so 7 - 20 + 1 = -12.
    for (const auto& [count, length] : {std::pair{7, 168.0f}, {3, 48.0f}, {0, -12.0f}}) {
        Fill(count);
        EXPECT_EQ(area.ContentLength(), length) << count;
    }
    list.cols = 0;
    list.rows = 2;
    Fill(5);
    // Five items in two rows need three columns, and the length now runs across: left padding,
    // widths and gaps, with no padding added at the end.
    EXPECT_EQ(area.ContentLength(), 5 + 3 * 100 + 2 * 10);
}

TEST_F(FactoryTest, AFilledListOnlyGetsNewData) {
    Fill(2);
    const Ref<IItem> first = list.Items()[0];
    // Two items take the first two pieces of data, and "c" gets no item.
    list.CreateAll({"a", "b", "c"}, ParamDict().Add("suffix", "!"));
    EXPECT_EQ(list.Items().size(), 2u);
    EXPECT_EQ(first->GetUniqId(), "a");
    EXPECT_EQ(dynamic_cast<Cell&>(*first).suffix, "!");
    EXPECT_EQ(dynamic_cast<Cell&>(*first).ScrollableArea(), &area);

    SceneObject& empty = app.CreateOutsideScene("empty");
    // A template without an item component yields nothing and must leave the list as it was.
    EXPECT_FALSE(list.Create("x", {}, &empty));
    EXPECT_EQ(list.Items().size(), 2u);
    DestroyNow(empty);
}

TEST_F(FactoryTest, IdsFindLivingItemsOnly) {
    list.CreateAll({"one", "two", "two"});
    // When an id occurs twice, the later item is the one found.
    EXPECT_EQ(list.GetItemByUniqId("two"), list.Items()[2]);
    const Ref<IItem> removed = list.Items()[0];
    list.Remove(removed);
    EXPECT_FALSE(list.GetItemByUniqId("one"));
    // The removed item is out of the list at once but still lives until its destruction is carried
    // out.
    EXPECT_TRUE(removed);
    EXPECT_EQ(list.Items()[0]->MainTransform().LocalPosition(), Vector3(5, -7, 0)); // the gap is closed
    // This destroys an item without telling the list. The id belonged to this later "two", so the
    // lookup finds nothing although the earlier one still lives.
    Destroy(list.Items()[1]->MainTransform());
    app.Frame();
    EXPECT_FALSE(list.GetItemByUniqId("two"));
    list.DestroyAll();
    EXPECT_TRUE(list.Items().empty());
}

TEST_F(FactoryTest, ScrollsToAnItem) {
    Fill(7);
    for (const auto& [index, value] : {std::pair{3, 0.5f}, {99, 1.0f}, {-4, 0.0f}}) {
        list.ScrollToItem(index);
        EXPECT_EQ(area.scrollBar->value, value) << index;
    }
    Fill(2);
    list.ScrollToItem(1); // a single line has nowhere to go
    EXPECT_EQ(area.scrollBar->value, 0);
    area.scrollBar = nullptr;
    list.ScrollToItem(1);
    EXPECT_TRUE(app.log.Has("You want to scroll factory, but scrollableArea.scrollBar is not defined!"));
}

} // namespace
