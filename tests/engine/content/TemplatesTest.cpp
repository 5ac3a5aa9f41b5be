/*
 * Writes small JSON templates into test content, loads them with Content::Load, copies them with
 * Content::Instantiate and compares the living objects and the error list with what the text says.
 * The fixture provides a button and a page built from it, which many tests extend or copy. A
 * recurring theme is what a name inside a template refers to: its own tree, a variant's changes,
 * another file or an object outside. The tests share the fixture's content and app, so errors add
 * up within one test.
 */
#include "ContentFixture.h"
#include "Parts.h"
#include "engine/content/Prototype.h"

using namespace engine;

namespace {

class Templates : public ContentFixture {
protected:
    // The part types are registered before the first file is written. "caption" names the child
    // object whose Label it shall hold, and the scale, layer and tag belong to the button's root.
    Templates() {
        RegisterParts(content.types);
        Write("ui/Button", R"({
            "scale": 2, "layer": "2D", "tag": "button",
            "Button": { "caption": "Label" },
            "/Label": { "Label": "push", "at": [1, 2] },
            "/Glow": { "active": false, "Label:back": "glow" },
        })");
        // btnOk changes only parts of the extended button, so its child Label keeps its place but
        // shows "OK" instead of "push". btnNo uses the short form, in which a bare text for
        // "Button" sets its click.
        Write("ui/Page", R"({
            "Page": { "title": "Title" },
            "/Title": { "Label": "Hello" },
            "/btnOk": { "extends": "Button", "at": [0, -1], "Button": { "click": "Page.OnButton" }, "/Label": { "Label": "OK" } },
            "/btnNo": { "extends": "Button", "Button": "Page.Close" },
        })");
    }

    // Compares the whole list, so a missing, additional or reordered error fails too. An empty
    // list means that loading was silent.
    void ExpectErrors(const std::vector<std::string>& expected) const { EXPECT_EQ(content.Errors(), expected); }
};

// Each copy must refer to its own parts. A title or click that still pointed into the template or
// into the other copy would fail here, since both pages go through the same checks.
TEST_F(Templates, AnInstanceRefersToItself) {
    const Template<Page> original = Content::Load<Page>("ui/Page");
    SceneObject& parent = app.Create("parent");
    Page& first = Content::Instantiate(original, &parent);
    Page& second = Content::Instantiate(original);
    ExpectErrors({});
    EXPECT_EQ(first.Object().Parent(), &parent);
    for (Page* page : {&first, &second}) {
        EXPECT_TRUE(page->WasCreated());
        EXPECT_EQ(page->title, page->Object().Child("Title")->Get<Label>());
        const SceneObject& ok = *page->Object().Child("btnOk");
        EXPECT_EQ(ok.LocalPosition(), glm::vec3(0, -1, 0));
        EXPECT_EQ(ok.LocalScale(), glm::vec3(2));
        EXPECT_EQ(ok.tag, "button");
        // The layer is written only on the button's root in ui/Button, so this shows that it
        // reaches the children too.
        EXPECT_EQ(ok.Child("Label")->Layer(), Layers::Number("2D"));
        EXPECT_FALSE(ok.Child("Glow")->IsActive());
        EXPECT_EQ(ok.Get<Button>()->caption->text, "OK");
        EXPECT_EQ(ok.Get<Button>()->caption, ok.Child("Label")->Get<Label>());
        // The handlers were given as text, "Page.OnButton" and "Page.Close". Calling them must
        // reach this very page, which records the button in lastItem and then its closing in
        // isClosed.
        ok.Get<Button>()->click(*ok.Get<Button>());
        EXPECT_EQ(page->lastItem, ok.Get<Button>());
        page->Object().Child("btnNo")->Get<Button>()->click();
        EXPECT_TRUE(page->isClosed);
    }
    EXPECT_FALSE(original->isClosed);
    // The two roots are "parent" and the second page; the first page hangs under "parent".
    EXPECT_EQ(app.Roots().size(), 2u) << "the sleeping copy is no part of the scene";
}

// When a living object is copied, references into its own tree move to the copy, while references
// to objects outside stay as they are. Values changed since loading, such as the title's text and
// the enabled state, are copied too.
TEST_F(Templates, ALivingObjectIsCopiedWithWhatItRefersTo) {
    Page& page = Content::Instantiate(Content::Load<Page>("ui/Page"));
    page.title->text = "changed";
    SceneObject& outside = app.Create("outside");
    Button& button = *page.Object().Child("btnNo")->Get<Button>();
    // This Label lies outside the page, so the copied button must share it instead of getting one
    // of its own.
    button.caption = &outside.Add<Label>();
    button.SetEnabled(false);
    Page& copy = Content::Instantiate(page, &outside);
    EXPECT_EQ(copy.title->text, "changed");
    EXPECT_NE(copy.title, page.title);
    const Button& copied = *copy.Object().Child("btnNo")->Get<Button>();
    EXPECT_EQ(copied.caption, outside.Get<Label>());
    EXPECT_EQ(copied.click.target, &copy);
    EXPECT_FALSE(copied.IsEnabled());
}

TEST_F(Templates, AVariantWritesOnlyDifferences) {
    Write("robots/Badger", R"({
        "Gun": { "rounds": 5, "heat": 0.1, "table": { "Small": [1], "Big": [2] }, "ammo": [{ "name": "a" }, { "name": "b" }],
                 "label": "Sight", "muzzle": "Hand" },
        "/Body/Hand": { "Label": "hand", "Label:tip": "tip" },
        "/Body/Sight": { "Label": "sight" },
        "/Head": { "Gun": { "label": "Sight" } },
    })");
    // Single values replace the inherited ones and the others stay, so rounds becomes 6 and heat
    // remains 0.1. The table is merged by key: Small keeps [1] and Big becomes [3]. The ammo list
    // is replaced as a whole, leaving one entry. "class" turns the Gun into a LaserGun without
    // losing its values, null removes a part, and "+" adds one. "/Hand" reaches /Body/Hand without
    // the full path.
    Write("robots/Heron", R"({
        "extends": "Badger",
        "Gun": { "class": "LaserGun", "focus": 2, "rounds": 6, "table": { "Big": [3] }, "ammo": [{ "name": "c" }] },
        "/Hand": { "Label": null, "+Label:new": "new", "+/Flag": {} },
        "+/Hand/Claw": { "/Nail": {} },
        "/Sight": null,
        "/Head": { "Gun": { "muzzle": "Nail" } },
    })");
    const Template<LaserGun> heron = Content::Load<LaserGun>("robots/Heron");
    ExpectErrors({});
    LaserGun& gun = Content::Instantiate(heron);
    EXPECT_EQ(gun.heat, 0.1f);
    EXPECT_EQ(gun.focus, 2);
    EXPECT_EQ(gun.rounds, 6);
    EXPECT_EQ(gun.table, (std::map<Size, std::vector<int>>{{Size::Small, {1}}, {Size::Big, {3}}}));
    ASSERT_EQ(gun.ammo.size(), 1u);
    EXPECT_EQ(gun.ammo[0].name, "c");
    EXPECT_FALSE(gun.label) << "its target was removed";
    const SceneObject& hand = *gun.Object().Child("Body/Hand");
    EXPECT_EQ(gun.muzzle, &hand);
    // The unlabelled Label "hand" was removed, so the first one left is "tip"; with the added
    // "new" there are two.
    EXPECT_EQ(hand.Get<Label>()->text, "tip");
    EXPECT_EQ(hand.GetAll<Label>().size(), 2u);
    EXPECT_TRUE(hand.Child("Flag"));
    // "Nail" is written at Head but lies below Hand in an object that the variant adds, so names
    // are looked up in the finished tree.
    EXPECT_EQ(gun.Object().Child("Head")->Get<Gun>()->muzzle, hand.Child("Claw/Nail"));
}

// A plain name does not look inside a child that extends another template; a path through that
// child does. The root's "Label" is therefore not found, although several buttons below contain
// one, while "btnOk/Label" and "One/btnOk" are. "Mine" is found by its plain name because this
// file itself adds it to One.
TEST_F(Templates, TheInsideOfAnExtendedChildIsFoundOnlyThroughIt) {
    Write("ui/Shop", R"({
        "Button": { "caption": "Label" },
        "/One": { "extends": "Page", "+/Mine": { "Label": "mine" } },
        "/Row": { "Button": { "caption": "btnOk/Label" }, "/btnOk": { "extends": "Button" } },
        "/Last": { "Button": { "caption": "Mine" }, "Gun": { "muzzle": "One/btnOk" } },
    })");
    const Template<Button> shop = Content::Load<Button>("ui/Shop");
    ExpectErrors({R"(content/ui/Shop.json:2: Button.caption: no object "Label")"});
    Button& button = Content::Instantiate(shop);
    EXPECT_EQ(button.Object().Child("Row")->Get<Button>()->caption->text, "push");
    EXPECT_EQ(button.Object().Child("Last")->Get<Button>()->caption->text, "mine");
    EXPECT_TRUE(button.Object().Child("Last")->Get<Gun>()->muzzle);
}

TEST_F(Templates, FaultsAreNamedAndTheRestLoads) {
    // Each pair is the body of a file and the first error it must give. The position matters for
    // the fourth entry, which extends "Case4" and so must be written to ui/Case4 to extend itself.
    const std::pair<const char*, const char*> cases[]{
        {R"("Gnu": {})", R"(no component "Gnu"; did you mean "Gun"?)"},
        {R"("SpeedTable": {}, "Gun": 5, "/A": 5)", R"(no component "SpeedTable")"},
        {R"("extends": "Buton")", R"(extends: no file "Buton"; did you mean "Button"?)"},
        {R"("extends": "Case4")", R"(extends: "ui/Case4" extends itself)"},
        {R"("extends": "Button", "/Lable": {})",
         R"(the extended template has no "Lable"; did you mean "Label"? ("+/Lable" adds it))"},
        {R"("extends": "Button", "Gun": {})", R"(the extended template has no "Gun" ("+Gun" adds it))"},
        {R"("extends": "Button", "+Button": {})", R"(+Button: it is there already; a label tells a further one apart)"},
        {R"("/A": { "/Icon": {} }, "/B": { "/Icon": {} }, "Gun": { "muzzle": "Icon" })",
         R"(Gun.muzzle: "Icon" can be /A/Icon or /B/Icon)"},
        {R"("/A/B": { "Page": {} })", R"(/A/B Page: "title" is needed)"},
        {R"("LaserGun": { "focus": -1 })", R"(LaserGun: the focus lies behind the gun)"},
        {R"("Button": "Page.Close")", R"(Button: no Page here)"},
        {R"("Button": "Page.Quite")", R"(Button: no Page here)"},
        {R"("Button": "Button.Push")", R"(Button: Button has no operation "Push")"},
        {"\"/A\": {}, \"/A\": {},\n", R"(the key "/A" twice)"},
        {R"("at": "here")", R"(at: a list of up to 3 numbers is expected, not "here")"},
        {R"("layer": "3D")", R"(layer: no layer "3D"; did you mean "2D"?)"},
        {R"("/A/": {})", "/A/: an object needs a name"},
        {R"("/A": 1)", "/A: a table is expected, not 1"},
    };
    int number = 0;
    for (const auto& [text, error] : cases) {
        const std::string name = fmt::format("ui/Case{}", ++number);
        // Errors of earlier cases remain in the list, so the first new one stands at this index. A
        // case may cause more than one; only the first is compared.
        const std::size_t before = content.Errors().size();
        Write(name, fmt::format("{{\n{}\n}}", text));
        Content::Load<SceneObject>(name);
        // Stops the test if nothing was reported, since the next line would read past the end of
        // the list.
        ASSERT_GT(content.Errors().size(), before) << text;
        EXPECT_EQ(content.Errors()[before], fmt::format("content/{}.json:2: {}", name, error));
        EXPECT_TRUE(app.log.Has(content.Errors()[before]));
    }
}

// A file whose name begins with "_" may leave the needed title open, other files may not, even if
// they are extended themselves. The fault is reported once, at the file where it arises: a/More
// and a/LessToo build on faulty files and add no errors. a/Other is complete again because it
// names a new title.
TEST_F(Templates, ANeededFieldMayStayOpenOnlyWhereItIsExtended) {
    Write("a/_Page", R"({ "Page": {} })");
    Write("a/Full", R"({ "extends": "_Page", "+/Title": { "Label": {} }, "Page": { "title": "Title" } })");
    Write("a/Open", R"({ "extends": "_Page" })");
    Write("a/More", R"({ "/Inner": { "extends": "Open" } })");
    Write("a/_Less", R"({ "extends": "Full", "/Title": null })");
    Write("a/Less", R"({ "extends": "_Less" })");
    Write("a/LessToo", R"({ "extends": "Less" })");
    Write("a/Other", R"({ "extends": "_Less", "+/Name": { "Label": {} }, "Page": { "title": "Name" } })");
    content.LoadEverything();
    ExpectErrors({R"(content/a/Less.json:1: Page: "title" is needed, but its target was removed)",
                  R"(content/a/Open.json:1: Page: "title" is needed)"});
}

TEST_F(Templates, TenThousandLevelsAreOneError) {
    std::string deep;
    for (int i = 0; i < 10'000; ++i) deep += "{ \"/A\":\n";
    Write("ui/Deep", deep + "{}" + std::string(10'000, '}'));
    EXPECT_FALSE(Content::Load<SceneObject>("ui/Deep"));
    ASSERT_EQ(content.Errors().size(), 1u);
    EXPECT_EQ(content.Errors()[0], "content/ui/Deep.json:65: too deep");
}

// A circle of references is allowed, unlike a circle of "extends". Two inherits the shell "Two"
// from One, so its own shell refers to itself.
TEST_F(Templates, TemplatesMayReferToEachOther) {
    Write("a/One", R"({ "Label": "one", "Gun": { "shell": "Two" } })");
    Write("a/Two", R"({ "extends": "One", "Label": "two", "Gun": { "rounds": 1 } })");
    const Template<Gun> one = Content::Load<Gun>("a/One");
    ExpectErrors({});
    EXPECT_EQ(one->shell->text, "two");
    EXPECT_EQ(one->shell->Object().Get<Gun>()->shell, one->shell);
}

TEST_F(Templates, BuiltInContentIsFoundFromEverywhereAndUsesNothingOutside) {
    Write("resources/ui/Frame", R"({ "Gun": { "shell": "gathmor/Shell" } })");
    Write("gathmor/Shell", R"({ "Label": {} })");
    // "ui/Frame" is found under resources, and "Shell" one folder up, as gathmor/Shell. Frame's
    // own forbidden reference is reported while Cell loads, but Cell replaces it and gets its
    // shell.
    Write("gathmor/shop/Cell", R"({ "extends": "ui/Frame", "Gun": { "shell": "Shell" } })");
    EXPECT_TRUE(Content::Load<Gun>("gathmor/shop/Cell")->shell);
    ExpectErrors({R"(content/resources/ui/Frame.json:1: Gun.shell: built-in content can't use "gathmor/Shell", )"
                  "which comes with a bundle"});
    EXPECT_TRUE(Content::Load<Gun>("ui/Frame"));
    EXPECT_EQ(content.FilesUsedBy("gathmor/shop/Cell"), (std::set<std::string>{"gathmor/Shell", "resources/ui/Frame"}));
}

TEST_F(Templates, ShownTextLoadsAsTheSame) {
    Write("a/Speeds", R"({ "SpeedTable": {} })");
    // Brings together many kinds of values: vectors, nested lists, tables in lists, references
    // with labels, other files, and ".:b" for the component labelled b on the object itself.
    Write("a/Big", R"({
        "extends": "ui/Page",
        "+Gun": { "turn": [10, 200, 30], "color": [2, 1, 0.5], "label": "btnOk/Glow:back", "bar": "Top", "shell": "ui/Button2",
                  "speeds": "Speeds", "spread": [[0, 1], [2, 3]], "ammo": [{ "muzzles": ["Title"] }], "limit": 0.1 },
        "+/Top": { "HealthBar": {}, "rotation": [0, 33.3, 0], "Label": "a", "Label:b": "b", "Button": { "caption": ".:b" } },
    })");
    Write("ui/Button2", R"({ "Label": {} })");
    const std::string text = Content::Show("a/Big");
    ExpectErrors({});
    Write("a/Again", text);
    // Loading the shown text and showing it again must give the same text, so nothing is lost or
    // changed on the way.
    EXPECT_EQ(Content::Show("a/Again"), text);
    ExpectErrors({});
    // References are shown as paths from the root: ".:b" on Top becomes "/Top:b", and the Page on
    // the root itself becomes "/:Page".
    EXPECT_NE(text.find("    \"caption\": \"/Top:b\",\n"), std::string::npos) << text;
    EXPECT_NE(text.find("      \"click\": \"/:Page.OnButton\",\n"), std::string::npos) << text;
}

// Removing the bundle empties a template handle that is still held and makes loading fail, but
// instances made before live on, here through a further frame.
TEST_F(Templates, ARemovedBundleLeavesNoTemplate) {
    const Template<Page> page = Content::Load<Page>("ui/Page");
    SceneObject& instance = Content::Instantiate(page).Object();
    content.RemoveBundle("ui", true);
    EXPECT_FALSE(page);
    EXPECT_FALSE(Content::Load<Page>("ui/Page"));
    app.Frame();
    EXPECT_TRUE(instance.Child("Title"));
}

} // namespace
