#pragma once
#include <optional>

#include "engine/core/Event.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dLetters.h"
#include "engine/ui2d/Ui2dPoint.h"

namespace engine {

/// A text label. Every change counts at once; there is nothing to commit.
class Ui2dTextMesh : public Renderer {
public:
    // Written by their setters, which tell the listeners of a change.
    std::string text;
    Asset<Ui2dFont> font; ///< none: the default one
    Vector3 scale{1};

    Color color = Colors::WHITE;
    Ui2dPoint anchor = Ui2dPoint::MiddleCenter; ///< also aligns the lines
    float wrapWidth = 0;                        ///< interface units, whatever the scale; 0: none
    int characterLimit = 0;                     ///< further ones are not shown; 0: none
    bool inlineStyling = false;                 ///< "^C" and RRGGBBAA colours what follows
    float fitWidth = 0;                         ///< interface units; a wider text is made smaller; 0: none
    Color outline = Colors::CLEAR;              ///< of a thin rim that keeps it readable on any ground

    void SetText(std::string newText);
    void SetFont(Asset<Ui2dFont> newFont);
    void SetScale(const Vector3& newScale);

    Event<Ui2dTextMesh&> OnTextChange;
    Event<Ui2dTextMesh&> OnFontChange;
    Event<Ui2dTextMesh&> OnScaleChange;

    Ui2dFont& UsedFont() const { return font ? *font : *Ui2dFont::Default(); }
    /// How large any text would be here, shown or not: advances × scale, without kerning.
    Bounds EstimateBounds(std::string_view anyText) const;

    Bounds LocalBounds() override { return BoundsOf(ShownLetters()); }
    void Draw(DrawList& list) override;

    BOOST_DESCRIBE_CLASS(Ui2dTextMesh, (Renderer),
                         (text, font, scale, color, anchor, wrapWidth, characterLimit, inlineStyling, fitWidth,
                          outline),
                         (), ())

private:
    /// The letters of the text, and all that they were made from.
    struct Typeset {
        std::string text;
        Asset<Ui2dFont> font;
        Ui2dLetters::Options options;
        Ui2dLetters letters;
    };

    Ui2dLetters::Options LetterOptions() const;
    /// Made anew only after a change: every camera asks for the bounds in every frame.
    const Ui2dLetters& ShownLetters();
    Vector2 ScaleOf(const Ui2dLetters& letters) const;
    Bounds BoundsOf(const Ui2dLetters& letters) const;
    /// Moved by `shift` interface units. A `rim` colour replaces those of the letters.
    void DrawLetters(DrawList& list, const Vector2& shift, const std::optional<Color>& rim);

    std::optional<Typeset> typeset;
};

} // namespace engine
