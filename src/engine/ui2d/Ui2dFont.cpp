/*
 * Measures characters and paints them onto shared texture pages, for one font at one size. Widths
 * and pictures both go through `Open`, which loads the file at the first use, and both are kept by
 * character, so the file is asked once for each. Pixels of the file become units on the way out.
 * Characters from the East Asian range upwards that the file lacks take width and picture from a
 * second font of the same size, so the two agree.
 */
#include "engine/ui2d/Ui2dFont.h"

#include <SDL_surface.h>

#include <map>

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "engine/storage/Folder.h"
#include "engine/ui2d/Ui2dFontFile.h"

namespace engine {

namespace {
constexpr float PIXELS_PER_UNIT = 2; ///< of the font file for each unit: texts stay sharp on fine screens
constexpr char32_t FREQUENT = 0x500; ///< Latin, Greek and Cyrillic lie below
constexpr int PAGE_SIZE = 1024;
constexpr float MISSING_FILE_PITCH = 0.5f; ///< of the size
constexpr const char* FALLBACK_FILE = "wqy/wqy-microhei.ttc";

/// The font that draws a character which `font` lacks, or null: players write their names in any script.
Ui2dFont* FallbackFor(Ui2dFont& font, char32_t character) {
    constexpr char32_t FIRST_EAST_ASIAN = 0x2E80;
    // The fallback font comes through here too when it is asked for a width or a picture; the
    // comparison of files keeps it from seeking a fallback of its own. A font without a file
    // claims to have every character, so it stays with its fixed pitch.
    if (character < FIRST_EAST_ASIAN || font.file == FALLBACK_FILE || font.HasCharacter(character)) return nullptr;
    static PerApp<std::map<float, std::shared_ptr<Ui2dFont>>> bySize;
    std::shared_ptr<Ui2dFont>& fallback = (*bySize)[font.size];
    if (!fallback) {
        fallback = std::make_shared<Ui2dFont>();
        fallback->file = FALLBACK_FILE;
        fallback->size = font.size;
    }
    return fallback->HasCharacter(character) ? fallback.get() : nullptr;
}

} // namespace

Ui2dFont::Ui2dFont() = default;
Ui2dFont::~Ui2dFont() = default;

const Asset<Ui2dFont>& Ui2dFont::Default() {
    static PerApp<Asset<Ui2dFont>> font;
    if (!*font) *font = std::make_shared<Ui2dFont>();
    return *font;
}

/// Null for a font without a file. One that can't be read is logged once and gets a fixed pitch.
Ui2dFontFile* Ui2dFont::Open() {
    if (pitch > 0 || wasOpened) return opened.get();
    // Set before the attempt, so that a file that fails is neither tried nor logged again.
    wasOpened = true;
    const std::string path = Folder(App::Current().options.fontFolder).PathOf(file);
    if (!path.empty()) opened = Ui2dFontFile::Open(path, Nearest(size * PIXELS_PER_UNIT));
    if (!opened) {
        Log::Error("Can't open the font '{}'", file);
        // From now on the font acts like one that was given a pitch: at size 32 each character is
        // 16 units wide.
        pitch = size * MISSING_FILE_PITCH;
    }
    return opened.get();
}

float Ui2dFont::LineHeight() {
    const Ui2dFontFile* font = Open();
    return font ? static_cast<float>(font->LineHeight()) / PIXELS_PER_UNIT : size;
}

float Ui2dFont::Advance(char32_t character) {
    const Ui2dFontFile* font = Open();
    if (!font) return pitch;
    if (frequentAdvances.empty()) frequentAdvances.assign(FREQUENT, -1);
    // A flat table serves the frequent characters, a map the rest. The mark is below 0 because 0
    // is a valid width. The reference survives the call to the fallback, which fills the tables of
    // another object.
    float& advance =
        character < FREQUENT ? frequentAdvances[character] : advances.try_emplace(character, -1).first->second;
    if (advance < 0) {
        Ui2dFont* fallback = FallbackFor(*this, character);
        advance =
            fallback ? fallback->Advance(character) : static_cast<float>(font->Advance(character)) / PIXELS_PER_UNIT;
    }
    return advance;
}

bool Ui2dFont::HasCharacter(char32_t character) {
    const Ui2dFontFile* font = Open();
    return !font || font->HasCharacter(character);
}

const Ui2dFont::Picture& Ui2dFont::PictureOf(char32_t character) {
    // References into this map stay valid while it grows, so a returned picture isn't moved by
    // later ones.
    const auto [found, isNew] = pictures.try_emplace(character);
    if (isNew) found->second = Paint(character);
    return found->second;
}

Ui2dFont::Picture Ui2dFont::Paint(char32_t character) {
    const Ui2dFontFile* font = Open();
    if (!font) {
        if (character == ' ') return {};
        // A margin of a tenth on each side: pitch 16 and size 32 give a box of 12.8 by 25.6 at
        // (1.6, 3.2).
        return {nullptr, {}, {}, Vector2(pitch, size) * 0.1f, Vector2(pitch, size) * 0.8f};
    }
    if (Ui2dFont* fallback = FallbackFor(*this, character)) return fallback->PictureOf(character);
    const Ui2dFontFile::Painted painted = font->Paint(character);
    if (!painted.surface) return {};
    // Cut to the page, as a larger picture would fit on no new page either.
    const int width = std::min(painted.surface->w, PAGE_SIZE);
    const int height = std::min(painted.surface->h, PAGE_SIZE);
    // A picture of width 40 at pageX 1000 would end at 1040, so it opens a new row below the
    // tallest picture of this one. This has to come before the test for a full page, which needs
    // the new pageY.
    if (pageX + width > PAGE_SIZE) {
        pageX = 0;
        pageY += std::exchange(rowHeight, 0);
    }
    if (!page || pageY + height > PAGE_SIZE) {
        // The full page lives on through the pictures that share it.
        page = std::make_shared<Texture>(PAGE_SIZE, PAGE_SIZE);
        page->wrap = Texture::Wrap::Clamp;
        pageX = pageY = rowHeight = 0;
    }
    const auto* pixels = static_cast<const std::uint8_t*>(painted.surface->pixels);
    for (int y = 0; y < height; ++y) {
        // Rows are found by the surface's pitch, which can be more than width times four bytes.
        const auto* row = reinterpret_cast<const std::uint32_t*>(pixels + y * painted.surface->pitch);
        for (int x = 0; x < width; ++x)
            page->Set(pageX + x, PAGE_SIZE - 1 - pageY - y, {255, 255, 255, static_cast<std::uint8_t>(row[x] >> 24)});
    }
    page->Apply();
    // The page counts y from below, the surface from above. A first picture of 32 by 64 pixels
    // gets uvs from (0, 0.9375) to (0.03125, 1) and is 16 by 32 units large. Taken before pageX
    // moves on.
    const Vector2 corner(pageX, PAGE_SIZE - pageY);
    const Vector2 extent(width, height);
    pageX += width + 1; // a gap, so that neighbours don't bleed into each other
    rowHeight = std::max(rowHeight, height + 1);
    return {page,
            (corner - Vector2(0, extent.y)) / float(PAGE_SIZE),
            (corner + Vector2(extent.x, 0)) / float(PAGE_SIZE),
            {static_cast<float>(painted.left) / PIXELS_PER_UNIT, 0},
            extent / PIXELS_PER_UNIT};
}

} // namespace engine
