#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/math/Colors.h"
#include "engine/math/Matrices.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"

namespace engine {

/// How a surface looks: a shader and the values of its properties. Only the properties that the shader lists exist; a
/// write to another one is ignored with one log line. What was never written reads as the shader's default.
class Material {
public:
    template <class T>
    using Table = std::map<std::string, T, std::less<>>;
    struct TextureUse {
        Asset<Texture> texture;
        Vector2 offset{0};
        Vector2 scale{1};

        BOOST_DESCRIBE_CLASS(TextureUse, (), (texture, offset, scale), (), ())
    };

    std::string name;
    Asset<Shader> shader; ///< none: the standard one
    int renderQueue = -1; ///< below 0: that of the shader
    bool isInstanced = false;
    bool isAnimated = false; ///< by an effect that holds it: a renderer never puts a copy in its place
    std::vector<std::string> keywords;

    Material() = default;
    explicit Material(std::string name, Asset<Shader> shader = {});
    Asset<Material> Copy() const;
    /// All but the name.
    void CopyPropertiesFrom(const Material& other);

    bool HasProperty(std::string_view property) const;
    float GetFloat(std::string_view property) const;
    int GetInt(std::string_view property) const;
    Color GetColor(std::string_view property) const;
    Vector4 GetVector(std::string_view property) const { return GetColor(property); }
    Matrix4 GetMatrix(std::string_view property) const;
    TextureUse GetTextureUse(std::string_view property) const;
    Asset<Texture> GetTexture(std::string_view property) const { return GetTextureUse(property).texture; }
    std::vector<float> GetFloats(std::string_view property) const;
    std::vector<Vector4> GetVectors(std::string_view property) const;

    void SetFloat(std::string_view property, float value);
    void SetInt(std::string_view property, int value);
    void SetColor(std::string_view property, const Color& value);
    void SetVector(std::string_view property, const Vector4& value) { SetColor(property, value); }
    void SetMatrix(std::string_view property, const Matrix4& value);
    void SetTexture(std::string_view property, const Asset<Texture>& value);
    void SetTextureOffset(std::string_view property, const Vector2& value);
    void SetTextureScale(std::string_view property, const Vector2& value);
    void SetFloats(std::string_view property, std::vector<float> values);
    void SetVectors(std::string_view property, std::vector<Vector4> values);

    void SetKeyword(std::string_view keyword, bool isOn);
    bool HasKeyword(std::string_view keyword) const;

    Color MainColor() const { return GetColor("_Color"); }
    void SetMainColor(const Color& color) { SetColor("_Color", color); }
    /// The product of those that it has of `_Color`, `_TintColor` and, for the alpha, `_Opacity`.
    Color Tint() const;
    Asset<Texture> MainTexture() const { return GetTexture("_MainTex"); }
    void SetMainTexture(const Asset<Texture>& texture) { SetTexture("_MainTex", texture); }

    int RenderQueue() const;
    const Shader& UsedShader() const;

    // What was set, by property.
    Table<float> floats;
    Table<Color> colors; ///< vectors too
    Table<Matrix4> matrices;
    Table<TextureUse> textures;
    Table<std::vector<float>> floatLists;
    Table<std::vector<Vector4>> vectorLists;

    BOOST_DESCRIBE_CLASS(Material, (), (shader, renderQueue, keywords, floats, colors, textures), (), ())

private:
    bool MayWrite(std::string_view property);

    std::set<std::string, std::less<>> refused; ///< logged already
};

} // namespace engine
