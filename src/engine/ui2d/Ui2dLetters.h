#pragma once
#include <string_view>
#include <vector>

#include "engine/math/Colors.h"
#include "engine/ui2d/Ui2dFont.h"

namespace engine {

/// A text as it is drawn: colour codes taken out, characters measured, broken into lines.
class Ui2dLetters {
public:
    struct Options {
        float wrapWidth = 0;        ///< 0: lines end only where the text says so
        int characterLimit = 0;     ///< 0: none
        bool inlineStyling = false; ///< "^C" and RRGGBBAA colours what follows

        bool operator==(const Options&) const = default;
    };
    struct Letter {
        char32_t character;
        float advance;
        Color color;
    };
    struct Line {
        std::size_t begin;
        std::size_t end;
        float width;
    };

    Ui2dLetters(std::string_view text, Ui2dFont& font, const Options& options);

    /// Of the widest line, and of all lines.
    Vector2 Size() const;

    std::vector<Letter> letters;
    std::vector<Line> lines;

private:
    void AddLine(std::size_t begin, std::size_t end, bool isWrapped);
    void AddLastLine(std::size_t begin, std::size_t end, bool hasLineBefore);
    void BreakLines(float wrapWidth);
    bool MayEndBehind(std::size_t i) const;

    float lineHeight;
};

} // namespace engine
