/*
 * Writes small content files and loads them as components, to check how each kind of field is read
 * from JSON and what a wrong value reports. Reading relies on the types that the fixture's
 * constructor registers, so that has to happen before the first load. A faulty field adds one
 * error and keeps its default, while the component still loads.
 */
#include "ContentFixture.h"
#include "Parts.h"

using namespace engine;

namespace {

class Fields : public ContentFixture {
protected:
    Fields() { RegisterParts(content.types); }
};

TEST_F(Fields, EveryKindIsRead) {
    // A plain value in place of the braces fills the component's one field, here the text.
    Write("shells/Rocket", R"({ "Label": "Whoosh" })");
    // Names itself as the next table, which the loader has to resolve without going round for
    // ever.
    Write("tables/Speeds", R"({ "SpeedTable": { "speeds": { "Small": 4, "Big": 2.5 }, "next": "Speeds" } })");
    Write("tables/Badger", R"({
        "Gun": {
            "heat": 0.25, "rounds": 7, "isLoaded": true, "size": "Medium",
            "recoil": [9, 8], "turn": [0, 90, 0], "color": "#FF000080", "targets": ["Terrain", "Water"],
            "spread": [[0, 1], [10, 3]], "limit": 2,
            "ammo": [{ "name": "shell", "count": 3, "muzzles": ["End", "."] }, {}],
            "table": { "Small": [1, 2], "Big": [] },
            "template": "text", // a word of C++
            "label": "End", "bar": "End", "muzzle": "/Turret/End",
            "shell": "shells/Rocket", "speeds": "Speeds", "part": "Speeds:fast",
        },
        "/Turret/End": { "Label": {}, "HealthBar": 0.5, "at": [0, 1] },
    })");
    const Gun& gun = *Content::Load<Gun>("tables/Badger");
    EXPECT_EQ(content.Errors(), std::vector<std::string>{});
    EXPECT_EQ(gun.heat, 0.25f);
    EXPECT_EQ(gun.rounds, 7);
    EXPECT_TRUE(gun.isLoaded);
    EXPECT_EQ(gun.size, Size::Medium);
    // Only two numbers are given, so the third keeps its default of 3.
    EXPECT_EQ(gun.recoil, glm::vec3(9, 8, 3));
    // 90 degrees about y turn the z axis onto x.
    EXPECT_NEAR((gun.turn * glm::vec3(0, 0, 1)).x, 1, 1e-6);
    EXPECT_EQ(gun.color, Color(1, 0, 0, 128 / 255.0f));
    EXPECT_EQ(gun.targets, Layers::Mask({"Terrain", "Water"}));
    EXPECT_EQ(gun.spread(10), 3);
    EXPECT_EQ(gun.limit, 2.0f);
    ASSERT_EQ(gun.ammo.size(), 2u);
    EXPECT_EQ(gun.ammo[0].count, 3);
    EXPECT_EQ(gun.ammo[0].muzzles[0]->name, "End");
    // A dot stands for the object that holds the component; the top object is named after its
    // file.
    EXPECT_EQ(gun.ammo[0].muzzles[1]->name, "Badger");
    EXPECT_EQ(gun.table, (std::map<Size, std::vector<int>>{{Size::Small, {1, 2}}, {Size::Big, {}}}));
    EXPECT_EQ(gun.template_, "text");
    // Bar is no component: the reference finds the HealthBar by the interface it implements.
    EXPECT_EQ(gun.bar->Progress(), 0.5f);
    EXPECT_EQ(gun.muzzle->LocalPosition(), glm::vec3(0, 1, 0));
    EXPECT_EQ(gun.shell->text, "Whoosh");
    EXPECT_EQ(gun.speeds->speeds.at(Size::Big), 2.5f);
    EXPECT_EQ(gun.speeds->next, gun.speeds);
    // The table's name is not a described field; it comes from the file.
    EXPECT_EQ(gun.speeds->name, "Speeds");
    // "Speeds:fast" is split at the colon into the asset and a part of it.
    EXPECT_EQ(gun.part.asset, gun.speeds);
    EXPECT_EQ(gun.part.part, "fast");
}

TEST_F(Fields, AWrongValueIsNamedAndLeavesTheDefault) {
    const std::pair<const char*, const char*> cases[]{
        {R"("heat": "hot")", R"(Gun.heat: a number is expected, not "hot")"},
        {R"("rounds": 1.5)", "Gun.rounds: a whole number is expected, not 1.5"},
        {R"("isLoaded": 1)", "Gun.isLoaded: true or false is expected, not 1"},
        {R"("size": "Medum")", R"(Gun.size: no value "Medum"; did you mean "Medium"?)"},
        {R"("recoil": [1, 2, 3, 4])", "Gun.recoil: a list of up to 3 numbers is expected, not [1,2,3,4]"},
        {R"("color": "red")",
         R"(Gun.color: a colour like "#FFE14D" or a list of up to 4 numbers is expected, not "red")"},
        {R"("targets": ["Watr"])", R"(Gun.targets[0]: no layer "Watr"; did you mean "Water"?)"},
        {R"("spread": [[1]])", "Gun.spread[0]: a key of 2 or 4 numbers is expected, not [1]"},
        {R"("ammo": [{}, { "cout": 1 }])", R"(Gun.ammo[1]: no field "cout"; did you mean "count"?)"},
        {R"("table": { "Bigg": [] })", R"(Gun.table: no key "Bigg"; did you mean "Big"?)"},
        {R"("table": { "Big": [true] })", "Gun.table.Big[0]: a whole number is expected, not true"},
        {R"("label": "Tet")", R"(Gun.label: no object "Tet"; did you mean "Text"?)"},
        {R"("bar": "Text")", R"(Gun.bar: "Text" has no Bar)"},
        {R"("shell": "a/Nothing")", R"(Gun.shell: no file "a/Nothing")"},
        {R"("shell": "Speeds")", R"(Gun.shell: "Speeds" is no template)"},
        {R"("shell": "Empty")", R"(Gun.shell: the top of "Empty" has no Label)"},
        {R"("speeds": "Empty")", R"(Gun.speeds: "Empty" is no SpeedTable)"},
        {R"("speeds": "Speed")", R"(Gun.speeds: no file "Speed"; did you mean "Speeds"?)"},
        {R"("heet": 1)", R"(Gun: no field "heet"; did you mean "heat"?)"},
    };
    // Neighbours in the same folder, which the cases can name without a path.
    Write("a/Empty", "{}");
    Write("a/Speeds", R"({ "SpeedTable": {} })");
    int number = 0;
    for (const auto& [field, error] : cases) {
        const std::string name = fmt::format("a/Case{}", ++number);
        // Doubled braces are how fmt writes a single one. The field lands on the third line, which
        // the error must name.
        Write(name, fmt::format("{{\n  \"Gun\": {{\n    {}\n  }},\n  \"/Text\": {{ \"Label\": {{}} }},\n}}", field));
        const Template<Gun> gun = Content::Load<Gun>(name);
        ASSERT_FALSE(content.Errors().empty()) << field;
        EXPECT_EQ(content.Errors().back(), fmt::format("content/{}.json:3: {}", name, error));
        // The errors of earlier cases stay in the list, so the fifth case must bring it to exactly
        // five.
        EXPECT_EQ(content.Errors().size(), static_cast<std::size_t>(number)) << field;
        // Holds even for the case that writes 1.5 as rounds.
        EXPECT_EQ(gun->rounds, 10);
        EXPECT_FALSE(gun->label);
    }
}

TEST_F(Fields, DescribedFieldsCopyAComponent) {
    SceneObject& object = app.Create("object");
    Gun& gun = object.Add<Gun>();
    gun.rounds = 3;
    gun.muzzle = &object;
    Gun& copy = app.Create("other").Add<Gun>();
    content.types.CopyFields(gun, copy);
    EXPECT_EQ(copy.rounds, 3);
    // The reference is copied as it is: it still points to the first object, not to the one that
    // holds the copy.
    EXPECT_EQ(copy.muzzle, &object);
}

} // namespace
