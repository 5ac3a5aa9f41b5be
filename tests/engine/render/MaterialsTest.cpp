/*
 * Checks which materials a renderer shares and which it owns, what a material takes over from its
 * shader, and how both are read from content files. Shared materials are copied when a renderer is
 * first asked for its own, and from then on the copies stand in their place. Two renderers with
 * the same shared material show that a change to one does not reach the other.
 */
#include "engine/RegisterEngine.h"
#include "engine/content/ContentFixture.h"
#include "engine/render/MeshRenderer.h"

namespace engine {
namespace {

class MaterialsTest : public ContentFixture {
protected:
    // Content can only build types it knows by name, so the engine's own are registered before a
    // test loads files.
    MaterialsTest() { RegisterEngine(content.types); }
    static Asset<Material> Make(const std::string& name) { return std::make_shared<Material>(name); }

    MeshRenderer& renderer = app.Create("Hull").Add<MeshRenderer>();
    MeshRenderer& other = app.Create("Wreck").Add<MeshRenderer>();
};

TEST_F(MaterialsTest, OwnCopiesAreMadeOnceAndLeaveSharedOnesAlone) {
    const Asset<Material> hull = Make("Hull_max");
    // The same material in two slots and an empty slot between them: each filled slot gets a copy
    // of its own, and the empty one stays empty so that the numbering holds.
    renderer.SetSharedMaterials({hull, nullptr, hull});
    other.SetSharedMaterials({hull});

    const Renderer::MaterialList own = renderer.Materials();
    ASSERT_EQ(own.size(), 3u);
    EXPECT_EQ(own[0]->name, "Hull_max (Instance)");
    EXPECT_FALSE(own[1]);
    EXPECT_FALSE(own[0] == own[2]);
    // A second call must return the same copies. New ones would lose what callers have set on the
    // first.
    EXPECT_EQ(renderer.Materials(), own);
    EXPECT_EQ(renderer.SharedMaterials(), own);

    own[0]->SetMainColor(Colors::RED);
    EXPECT_EQ(hull->MainColor(), Colors::WHITE);
    EXPECT_EQ(other.SharedMaterial(), hull);
}

TEST_F(MaterialsTest, GivenMaterialsAreKeptAsOwn) {
    const Asset<Material> pooled = Make("Hull (shared)");
    // Materials given as a renderer's own are taken as they are, without a copy, so two renderers
    // can hold the same one on purpose.
    renderer.SetMaterials({pooled});
    other.SetMaterials({pooled});
    EXPECT_EQ(renderer.Material(), pooled);
    EXPECT_EQ(other.Materials()[0], pooled);

    // One slot given, the other still shared.
    const Asset<Material> authored = Make("Glass");
    renderer.SetSharedMaterials({authored, authored});
    // Replaces the first slot only. The second is still shared and is copied when Materials() is
    // next called, which the name shows.
    renderer.SetMaterial(pooled);
    EXPECT_EQ(renderer.Materials()[0], pooled);
    EXPECT_EQ(renderer.Materials()[1]->name, "Glass (Instance)");

    // Shared again: copied again, name and all.
    renderer.SetSharedMaterials({renderer.Materials()[1]});
    EXPECT_EQ(renderer.Material()->name, "Glass (Instance) (Instance)");
}

TEST_F(MaterialsTest, OnlyListedPropertiesExist) {
    Write("resources/shaders/Camouflage", R"({ "Shader": {
        "properties": ["_Color", "_MaskTex", "_Speed"], "numbers": { "_Speed": 2.5 },
    } })");
    // Names are matched with their case, so the lower-case one finds nothing.
    EXPECT_FALSE(Shader::Find("camouflage"));

    Material material("Hull", Shader::Find("Camouflage"));
    EXPECT_TRUE(material.HasProperty("_MaskTex"));
    EXPECT_FALSE(material.HasProperty("_MainTex"));
    EXPECT_EQ(material.GetFloat("_Speed"), 2.5f);
    // Numbers are kept in one place for both kinds of access: 2.5 reads as 2 when a whole number
    // is wanted, and the 4 set below as an int is read back as a float.
    EXPECT_EQ(material.GetInt("_Speed"), 2);
    material.SetInt("_Speed", 4);
    material.SetTextureScale("_MaskTex", {4, 4});
    EXPECT_EQ(material.GetFloat("_Speed"), 4);
    EXPECT_EQ(material.GetTextureUse("_MaskTex").scale, Vector2(4, 4));

    // The shader does not list _MainTex, so the texture is not kept. Three tries may leave only
    // one line in the log, or a call in each frame would flood it.
    for (int i = 0; i < 3; ++i) material.SetMainTexture(std::make_shared<Texture>(1, 1));
    EXPECT_FALSE(material.MainTexture());
    EXPECT_EQ(app.log.Count("_MainTex"), 1);
}

TEST_F(MaterialsTest, PropertiesAreCopiedWithoutTheName) {
    Material worn("Hull_min");
    worn.SetMainColor(Colors::GREEN);
    worn.SetKeyword("WIND", true);
    Material material("Hull (Instance)");
    material.CopyPropertiesFrom(worn);
    // Copying from itself must change nothing; clearing the own properties before reading the
    // source would lose them all here.
    material.CopyPropertiesFrom(material);
    EXPECT_EQ(material.name, "Hull (Instance)");
    EXPECT_EQ(material.MainColor(), Colors::GREEN);
    EXPECT_TRUE(material.HasKeyword("WIND"));
    material.SetKeyword("WIND", false);
    EXPECT_FALSE(material.HasKeyword("WIND"));
}

TEST_F(MaterialsTest, AreWrittenInContentWithTheirPictures) {
    Write("robots/spots", Texture(4, 2).EncodePng(), "png");
    // The texture is named without its folder and is found beside the material, as are the mesh
    // and the material that the robot names below.
    Write("robots/Armor", R"({ "Material": {
        "colors": { "_Color": "#FF0000" }, "textures": { "_MainTex": { "texture": "spots", "scale": [2, 2] } },
    } })");
    Write("robots/Leg", R"({ "Mesh": { "shape": "Capsule", "bounds": { "extents": [0.3, 1, 0.3] } } })");
    Write("robots/Badger", R"({ "MeshRenderer": { "mesh": "Leg", "materials": ["Armor", null] } })");

    const MeshRenderer& badger = Content::Instantiate(Content::Load<MeshRenderer>("robots/Badger"));
    ASSERT_EQ(content.Errors(), std::vector<std::string>{});
    // The null in the file counts as a slot, so the list has two entries.
    ASSERT_EQ(badger.SharedMaterials().size(), 2u);
    const Asset<Material> armor = badger.SharedMaterial();
    EXPECT_EQ(armor->name, "Armor");
    EXPECT_EQ(armor->MainColor(), Colors::RED);
    EXPECT_EQ(armor->MainTexture()->name, "spots");
    EXPECT_EQ(armor->MainTexture()->Width(), 4);
    EXPECT_EQ(badger.mesh->shape, Shape::Capsule);
}

} // namespace
} // namespace engine
