/*
 * Wraps one SDL_ttf font and gives its measures and pictures in pixels. Each font that opens holds
 * one `TTF_Init`, which its destructor gives back with `TTF_Quit`; both ends run under one mutex
 * for the whole process.
 */
#include "engine/ui2d/Ui2dFontFile.h"

#include <SDL_ttf.h>

#include <mutex>

namespace engine {

namespace {
/// The library behind all fonts is one for the process and breaks when two threads open or close fonts at once.
std::mutex& OpeningOrClosing() {
    static std::mutex mutex;
    return mutex;
}
} // namespace

struct Ui2dFontFile::Library {
    TTF_Font* font;
};

Ui2dFontFile::Ui2dFontFile(std::unique_ptr<Library> library) : library(std::move(library)) {}

std::unique_ptr<Ui2dFontFile> Ui2dFontFile::Open(const std::string& path, int size) {
    const std::lock_guard lock(OpeningOrClosing());
    if (TTF_Init() != 0) return nullptr;
    TTF_Font* font = TTF_OpenFont(path.c_str(), size);
    if (!font) {
        // SDL_ttf counts its initialisations, so a failed opening has to give back its own.
        TTF_Quit();
        return nullptr;
    }
    TTF_SetFontHinting(font, TTF_HINTING_NONE);
    // Widths are asked for one character at a time and so can't depend on a neighbour.
    TTF_SetFontKerning(font, 0);
    // The constructor is private, out of reach for `make_unique`.
    return std::unique_ptr<Ui2dFontFile>(new Ui2dFontFile(std::make_unique<Library>(Library{font})));
}

Ui2dFontFile::~Ui2dFontFile() {
    const std::lock_guard lock(OpeningOrClosing());
    // The font goes first, since the last `TTF_Quit` shuts the library down.
    TTF_CloseFont(library->font);
    TTF_Quit();
}

int Ui2dFontFile::LineHeight() const { return TTF_FontLineSkip(library->font); }

int Ui2dFontFile::Advance(char32_t character) const {
    int advance = 0;
    return TTF_GlyphMetrics32(library->font, character, nullptr, nullptr, nullptr, nullptr, &advance) == 0 ? advance
                                                                                                           : 0;
}

bool Ui2dFontFile::HasCharacter(char32_t character) const {
    return TTF_GlyphIsProvided32(library->font, character) != 0;
}

Ui2dFontFile::Painted Ui2dFontFile::Paint(char32_t character) const {
    int left = 0;
    TTF_GlyphMetrics32(library->font, character, &left, nullptr, nullptr, nullptr, nullptr);
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(library->font, character, {255, 255, 255, 255});
    // The deleter also runs for a null surface, which `SDL_FreeSurface` ignores. Only an overhang
    // to the left counts: -3 stays, 4 becomes 0.
    return {std::shared_ptr<SDL_Surface>(surface, [](SDL_Surface* painted) { SDL_FreeSurface(painted); }),
            std::min(left, 0)};
}

} // namespace engine
