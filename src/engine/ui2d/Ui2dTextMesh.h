#pragma once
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

    void SetText(std::string newText);
    void SetFont(Asset<Ui2dFont> newFont);
    void SetScale(const Vector3& newScale);

    Event<Ui2dTextMesh&> OnTextChange;
    Event<Ui2dTextMesh&> OnFontChange;
    Event<Ui2dTextMesh&> OnScaleChange;

    Ui2dFont& UsedFont() const { return font ? *font : *Ui2dFont::Default(); }
    /// How large any text would be here, shown or not: advances × scale, without kerning.
    Bounds EstimateBounds(std::string_view anyText) const;

    Bounds LocalBounds() override { return EstimateBounds(text); }
    void Draw(DrawList& list) override;

    BOOST_DESCRIBE_CLASS(Ui2dTextMesh, (Renderer),
                         (text, font, scale, color, anchor, wrapWidth, characterLimit, inlineStyling), (), ())

private:
    Ui2dLetters Letters(std::string_view anyText) const;
};

} // namespace engine
