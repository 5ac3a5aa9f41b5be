#include "engine/ui2d/Ui2dTextMesh.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/render/DrawList.h"

namespace engine {

void Ui2dTextMesh::SetText(std::string newText) {
    if (newText == text) return;
    text = std::move(newText);
    OnTextChange.Raise(*this);
}

void Ui2dTextMesh::SetFont(Asset<Ui2dFont> newFont) {
    if (newFont == font) return;
    font = std::move(newFont);
    OnFontChange.Raise(*this);
}

void Ui2dTextMesh::SetScale(const Vector3& newScale) {
    if (newScale == scale) return;
    scale = newScale;
    OnScaleChange.Raise(*this);
}

Ui2dLetters Ui2dTextMesh::Letters(std::string_view anyText) const {
    return {anyText, UsedFont(), {Ratio(wrapWidth, std::abs(scale.x)), characterLimit, inlineStyling}};
}

Bounds Ui2dTextMesh::EstimateBounds(std::string_view anyText) const {
    const Vector2 size = Letters(anyText).Size() * Vector2(scale);
    return {Vector3((0.5f - FractionOf(anchor)) * size, 0), Vector3(glm::abs(size) * 0.5f, 0)};
}

void Ui2dTextMesh::Draw(DrawList& list) {
    Ui2dFont& usedFont = UsedFont();
    const Ui2dLetters drawn = Letters(text);
    const Vector2 fraction = FractionOf(anchor);
    const float lineHeight = usedFont.LineHeight();
    const Matrix4& toWorld = Object().ToWorld();
    float top = drawn.Size().y * (1 - fraction.y);
    for (const Ui2dLetters::Line& line : drawn.lines) {
        float x = -line.width * fraction.x;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const Ui2dLetters::Letter& letter = drawn.letters[i];
            const Ui2dFont::Picture& picture = usedFont.PictureOf(letter.character);
            if (picture.size != Vector2{}) {
                const Vector2 from(x + picture.offset.x, top - picture.offset.y - picture.size.y);
                const Vector2 to = from + picture.size;
                Quad& quad = list.quads.emplace_back();
                const auto place = [&](float px, float py) {
                    return TransformPoint(toWorld, Vector3(Vector2(px, py) * Vector2(scale), 0));
                };
                quad.corners = {place(from.x, from.y), place(to.x, from.y), place(to.x, to.y), place(from.x, to.y)};
                quad.uvs = {picture.uvFrom, Vector2(picture.uvTo.x, picture.uvFrom.y), picture.uvTo,
                            Vector2(picture.uvFrom.x, picture.uvTo.y)};
                quad.texture = picture.texture;
                quad.color = color * letter.color;
            }
            x += letter.advance;
        }
        top -= lineHeight;
    }
}

} // namespace engine
