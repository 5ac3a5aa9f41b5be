/*
 * Typesets a text and draws it as one quad per visible letter. `ShownLetters` keeps the laid-out
 * letters in units before scale; `ScaleOf` then adds the scale and the shrinking to `fitWidth`,
 * for bounds and drawing alike, so that both agree. The setters raise their events only on a real
 * change, which lets a listener set the same value again without a loop.
 */
#include "engine/ui2d/Ui2dTextMesh.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/render/DrawList.h"
#include "engine/ui2d/Ui2dScrollArea.h"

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

Ui2dLetters::Options Ui2dTextMesh::LetterOptions() const {
    // Letters are laid out before scale: a wrap width of 200 at scale 2 breaks lines at 100.
    return {Ratio(wrapWidth, std::abs(scale.x)), characterLimit, inlineStyling};
}

const Ui2dLetters& Ui2dTextMesh::ShownLetters() {
    const Ui2dLetters::Options options = LetterOptions();
    // Compares every input instead of relying on the setters, because the fields are public and
    // may be written directly.
    if (!typeset || typeset->text != text || typeset->font != font || typeset->options != options) {
        typeset = Typeset{text, font, options, {text, UsedFont(), options}};
    }
    return typeset->letters;
}

Vector2 Ui2dTextMesh::ScaleOf(const Ui2dLetters& letters) const {
    const float width = fitWidth > 0 ? letters.Size().x * std::abs(scale.x) : 0;
    // Letters 200 wide at scale 2 take 400; a `fitWidth` of 300 gives 0.75 and so scale 1.5. Both
    // axes shrink, which keeps the proportions.
    return Vector2(scale) * (width > fitWidth && width > 0 ? fitWidth / width : 1);
}

Bounds Ui2dTextMesh::BoundsOf(const Ui2dLetters& letters) const {
    const Vector2 size = letters.Size() * ScaleOf(letters);
    return {Vector3((0.5f - FractionOf(anchor)) * size, 0), Vector3(glm::abs(size) * 0.5f, 0)};
}

Bounds Ui2dTextMesh::EstimateBounds(std::string_view anyText) const {
    // Builds letters of its own, so the stored ones of the shown text stay as they are.
    return BoundsOf({anyText, UsedFont(), LetterOptions()});
}

void Ui2dTextMesh::Draw(DrawList& list) {
    const std::size_t first = list.quads.size();
    if (outline.a > 0) {
        const Color rim{Vector3(outline), outline.a * std::min(color.a * color.a, 1.0f)}; // fades before its letters
        // Four copies, each one unit off diagonally, go into the list before the letters, which
        // then cover their middle.
        for (const Vector2& shift : {Vector2(-1, -1), Vector2(1, -1), Vector2(-1, 1), Vector2(1, 1)}) {
            DrawLetters(list, shift, rim);
        }
    }
    DrawLetters(list, {}, std::nullopt);
    Ui2dScrollArea::Clip(Object(), list.quads, first);
}

void Ui2dTextMesh::DrawLetters(DrawList& list, const Vector2& shift, const std::optional<Color>& rim) {
    Ui2dFont& usedFont = UsedFont();
    const Ui2dLetters& drawn = ShownLetters();
    const Vector2 usedScale = ScaleOf(drawn);
    const Vector2 fraction = FractionOf(anchor);
    const float lineHeight = usedFont.LineHeight();
    const Matrix4& toWorld = Object().ToWorld();
    // Upper edge of the first line, seen from the anchor: a text 60 high anchored in the middle
    // starts at 30 and goes down line by line.
    float top = drawn.Size().y * (1 - fraction.y);
    for (const Ui2dLetters::Line& line : drawn.lines) {
        // Each line is aligned by its own width: anchored at the right, one of 80 starts at -80.
        float x = -line.width * fraction.x;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const Ui2dLetters::Letter& letter = drawn.letters[i];
            const Ui2dFont::Picture& picture = usedFont.PictureOf(letter.character);
            if (picture.size != Vector2{}) {
                // The picture's offset counts down from the top of the line: top 30, offset 4 and
                // height 10 give 16 to 26.
                const Vector2 from(x + picture.offset.x, top - picture.offset.y - picture.size.y);
                const Vector2 to = from + picture.size;
                Quad& quad = list.quads.emplace_back();
                const auto place = [&](float px, float py) {
                    // The shift is added after scaling, so the rim stays equally thick at any text
                    // size.
                    return TransformPoint(toWorld, Vector3(Vector2(px, py) * usedScale + shift, 0));
                };
                quad.corners = {place(from.x, from.y), place(to.x, from.y), place(to.x, to.y), place(from.x, to.y)};
                quad.uvs = {picture.uvFrom, Vector2(picture.uvTo.x, picture.uvFrom.y), picture.uvTo,
                            Vector2(picture.uvFrom.x, picture.uvTo.y)};
                quad.texture = picture.texture;
                quad.color = rim.value_or(color * letter.color);
            }
            // Outside the check above, so a character without a picture still takes its room.
            x += letter.advance;
        }
        top -= lineHeight;
    }
}

} // namespace engine
