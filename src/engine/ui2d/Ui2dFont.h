#pragma once
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/content/Asset.h"
#include "engine/math/Vectors.h"
#include "engine/render/Texture.h"

namespace engine {

class Ui2dFontFile;

/// A font at one size. Widths come from its file in every form of the game, so they are equal with and without a
/// window; the file is opened at the first use.
class Ui2dFont {
public:
    /// Where a character's picture stands on its texture, and beside the line's upper left corner.
    struct Picture {
        Asset<Texture> texture; ///< none: nothing to draw
        Vector2 uvFrom{};
        Vector2 uvTo{};
        Vector2 offset{}; ///< units, y downwards
        Vector2 size{};
    };

    std::string name;
    std::string file = "dejavu/DejaVuSans.ttf"; ///< below the folder of fonts
    float size = 32;                            ///< units
    float pitch = 0;                            ///< above 0: no file, every character is this wide and drawn as a box

    Ui2dFont();
    Ui2dFont(const Ui2dFont&) = delete;
    Ui2dFont& operator=(const Ui2dFont&) = delete;
    ~Ui2dFont();

    /// What texts without a font use.
    static const Asset<Ui2dFont>& Default();

    float LineHeight();
    /// From one character to the next, whatever that is.
    float Advance(char32_t character);
    bool HasCharacter(char32_t character);
    /// A missing character is a box.
    const Picture& PictureOf(char32_t character);

    BOOST_DESCRIBE_CLASS(Ui2dFont, (), (file, size, pitch), (), ())

private:
    Ui2dFontFile* Open();
    Picture Paint(char32_t character);

    std::unique_ptr<Ui2dFontFile> opened;
    bool wasOpened = false;
    std::vector<float> frequentAdvances; ///< by character; below 0: not asked for yet
    std::unordered_map<char32_t, float> advances;

    std::unordered_map<char32_t, Picture> pictures;
    Asset<Texture> page; ///< the texture being filled, row by row from the top
    int pageX = 0;
    int pageY = 0;
    int rowHeight = 0;
};

} // namespace engine
