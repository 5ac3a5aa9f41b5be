/*
 * Stores property values by name and checks them against the shader in use. Every setter asks
 * `MayWrite` first, which refuses a name that the shader lacks. Numbers and colours are read from
 * the material's own table, then from the shader's defaults, then from a fixed value; matrices,
 * textures and lists skip the shader. Values stay in their tables when the shader is changed.
 */
#include "engine/render/Material.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"

namespace engine {
namespace {

template <class T>
const T* Look(const Material::Table<T>& table, std::string_view property) {
    // The tables compare without a fixed key type, so a `string_view` is looked up without
    // building a string. The pointer leads into the table and lasts as long as the entry.
    const auto found = table.find(property);
    return found == table.end() ? nullptr : &found->second;
}

template <class T>
T& Entry(Material::Table<T>& table, std::string_view property) {
    const auto found = table.find(property);
    // A string is built only for a new entry, which starts with the default value of its type.
    return found != table.end() ? found->second : table[std::string(property)];
}

} // namespace

Material::Material(std::string name, Asset<Shader> shader) : name(std::move(name)), shader(std::move(shader)) {}

Asset<Material> Material::Copy() const { return std::make_shared<Material>(*this); }

void Material::CopyPropertiesFrom(const Material& other) {
    if (&other == this) return;
    // The assignment below replaces every member, the name included, so it is put aside. The set
    // of refused names is taken over too.
    std::string ownName = std::move(name);
    *this = other;
    name = std::move(ownName);
}

// A material without a shader still has properties and a queue: those of the standard one.
const Shader& Material::UsedShader() const { return shader ? *shader : Shader::Standard(); }
int Material::RenderQueue() const { return renderQueue < 0 ? UsedShader().renderQueue : renderQueue; }
bool Material::HasProperty(std::string_view property) const { return UsedShader().Has(property); }

bool Material::MayWrite(std::string_view property) {
    if (HasProperty(property)) return true;
    // `emplace` tells whether the name is new, so a write repeated each frame is logged once. The
    // shader is asked before this, so a refused name can be written after a change to a shader
    // that has it.
    if (refused.emplace(property).second) {
        Log::Warning("material {}: shader {} has no property {}", name, UsedShader().name, property);
    }
    return false;
}

Color Material::GetColor(std::string_view property) const {
    // A property that the shader lacks reads as clear even if the table still holds a value for
    // it.
    if (!HasProperty(property)) return Colors::CLEAR;
    if (const Color* color = Look(colors, property)) return *color;
    const Color* standard = Look(UsedShader().colors, property);
    return standard ? *standard : Colors::WHITE;
}
Color Material::Tint() const {
    Color tint = Colors::WHITE;
    for (const char* property : {"_Color", "_TintColor"}) {
        // The check matters: a missing property reads as clear and would turn the whole product to
        // zero. A `_Color` alpha of 0.5 with an `_Opacity` of 0.5 gives 0.25.
        if (HasProperty(property)) tint *= GetColor(property);
    }
    if (HasProperty("_Opacity")) tint.a *= GetFloat("_Opacity");
    return tint;
}
float Material::GetFloat(std::string_view property) const {
    if (!HasProperty(property)) return 0;
    if (const float* number = Look(floats, property)) return *number;
    const float* standard = Look(UsedShader().numbers, property);
    return standard ? *standard : 0;
}
// Whole numbers share the table of floats, so they are exact only up to 16777216 in size.
int Material::GetInt(std::string_view property) const { return Nearest(GetFloat(property)); }
Matrix4 Material::GetMatrix(std::string_view property) const {
    // The shader isn't asked here; what was never set reads as the identity.
    const Matrix4* matrix = Look(matrices, property);
    return matrix ? *matrix : Matrix4(1);
}
Material::TextureUse Material::GetTextureUse(std::string_view property) const {
    const TextureUse* use = Look(textures, property);
    // Without an entry there is no texture, an offset of 0 and a scale of 1, which leaves texture
    // coordinates as they are.
    return use ? *use : TextureUse{};
}
std::vector<float> Material::GetFloats(std::string_view property) const {
    const auto* list = Look(floatLists, property);
    return list ? *list : std::vector<float>{};
}
std::vector<Vector4> Material::GetVectors(std::string_view property) const {
    const auto* list = Look(vectorLists, property);
    return list ? *list : std::vector<Vector4>{};
}

void Material::SetFloat(std::string_view property, float value) {
    if (MayWrite(property)) Entry(floats, property) = value;
}
void Material::SetInt(std::string_view property, int value) { SetFloat(property, static_cast<float>(value)); }
void Material::SetColor(std::string_view property, const Color& value) {
    if (MayWrite(property)) Entry(colors, property) = value;
}
void Material::SetMatrix(std::string_view property, const Matrix4& value) {
    if (MayWrite(property)) Entry(matrices, property) = value;
}
void Material::SetTexture(std::string_view property, const Asset<Texture>& value) {
    // Only the texture changes: offset and scale of an existing entry are kept, and the three
    // setters can be called in any order.
    if (MayWrite(property)) Entry(textures, property).texture = value;
}
void Material::SetTextureOffset(std::string_view property, const Vector2& value) {
    if (MayWrite(property)) Entry(textures, property).offset = value;
}
void Material::SetTextureScale(std::string_view property, const Vector2& value) {
    if (MayWrite(property)) Entry(textures, property).scale = value;
}
void Material::SetFloats(std::string_view property, std::vector<float> values) {
    if (MayWrite(property)) Entry(floatLists, property) = std::move(values);
}
void Material::SetVectors(std::string_view property, std::vector<Vector4> values) {
    if (MayWrite(property)) Entry(vectorLists, property) = std::move(values);
}

void Material::SetKeyword(std::string_view keyword, bool isOn) {
    // Keeps a keyword from being listed twice. Keywords are not checked against the shader.
    if (isOn == HasKeyword(keyword)) return;
    if (isOn) {
        keywords.emplace_back(keyword);
    } else {
        std::erase(keywords, keyword);
    }
}
bool Material::HasKeyword(std::string_view keyword) const {
    return std::find(keywords.begin(), keywords.end(), keyword) != keywords.end();
}

} // namespace engine
