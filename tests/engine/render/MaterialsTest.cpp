#include "engine/render/MeshRenderer.h"
#include "support/AppFixture.h"

namespace engine {
namespace {

class MaterialsTest : public AppFixture {
protected:
    static Asset<Material> Make(const std::string& name) { return std::make_shared<Material>(name); }

    MeshRenderer& renderer = app.Create("Hull").Add<MeshRenderer>();
    MeshRenderer& other = app.Create("Wreck").Add<MeshRenderer>();
};

TEST_F(MaterialsTest, OwnCopiesAreMadeOnceAndLeaveSharedOnesAlone) {
    const Asset<Material> hull = Make("Hull_max");
    renderer.SetSharedMaterials({hull, nullptr, hull});
    other.SetSharedMaterials({hull});

    const Renderer::MaterialList own = renderer.Materials();
    ASSERT_EQ(own.size(), 3u);
    EXPECT_EQ(own[0]->name, "Hull_max (Instance)");
    EXPECT_FALSE(own[1]);
    EXPECT_FALSE(own[0] == own[2]);
    EXPECT_EQ(renderer.Materials(), own);
    EXPECT_EQ(renderer.SharedMaterials(), own);

    own[0]->SetMainColor(Colors::RED);
    EXPECT_EQ(hull->MainColor(), Colors::WHITE);
    EXPECT_EQ(other.SharedMaterial(), hull);
}

TEST_F(MaterialsTest, GivenMaterialsAreKeptAsOwn) {
    const Asset<Material> pooled = Make("Hull (shared)");
    renderer.SetMaterials({pooled});
    other.SetMaterials({pooled});
    EXPECT_EQ(renderer.Material(), pooled);
    EXPECT_EQ(other.Materials()[0], pooled);

    // One slot given, the other still shared.
    const Asset<Material> authored = Make("Glass");
    renderer.SetSharedMaterials({authored, authored});
    renderer.SetMaterial(pooled);
    EXPECT_EQ(renderer.Materials()[0], pooled);
    EXPECT_EQ(renderer.Materials()[1]->name, "Glass (Instance)");

    // Shared again: copied again, name and all.
    renderer.SetSharedMaterials({renderer.Materials()[1]});
    EXPECT_EQ(renderer.Material()->name, "Glass (Instance) (Instance)");
}

TEST_F(MaterialsTest, OnlyListedPropertiesExist) {
    Shader camouflage;
    camouflage.name = "Camouflage";
    camouflage.properties = {"_Color", "_MaskTex", "_Speed"};
    camouflage.defaults = {{"_Speed", Color(2.5f, 0, 0, 0)}};
    Shader::Add(std::make_shared<Shader>(camouflage));
    EXPECT_FALSE(Shader::Find("camouflage"));

    Material material("Hull", Shader::Find("Camouflage"));
    EXPECT_TRUE(material.HasProperty("_MaskTex"));
    EXPECT_FALSE(material.HasProperty("_MainTex"));
    EXPECT_EQ(material.GetFloat("_Speed"), 2.5f);
    EXPECT_EQ(material.GetInt("_Speed"), 2);
    material.SetInt("_Speed", 4);
    material.SetTextureScale("_MaskTex", {4, 4});
    EXPECT_EQ(material.GetFloat("_Speed"), 4);
    EXPECT_EQ(material.GetTextureUse("_MaskTex").scale, Vector2(4, 4));

    for (int i = 0; i < 3; ++i) material.SetMainTexture(std::make_shared<Texture>(1, 1));
    EXPECT_FALSE(material.MainTexture());
    EXPECT_EQ(app.log.Count("_MainTex"), 1);
}

TEST_F(MaterialsTest, PropertiesAreCopiedWithoutTheName) {
    Material worn("Hull_min");
    worn.SetMainColor(Colors::GREEN);
    worn.keywords.insert("WIND");
    Material material("Hull (Instance)");
    material.CopyPropertiesFrom(worn);
    material.CopyPropertiesFrom(material);
    EXPECT_EQ(material.name, "Hull (Instance)");
    EXPECT_EQ(material.MainColor(), Colors::GREEN);
    EXPECT_EQ(material.keywords.count("WIND"), 1u);
}

} // namespace
} // namespace engine
