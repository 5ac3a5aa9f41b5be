#pragma once
#include <memory>
#include <string>

struct SDL_Surface;

namespace engine {

/// An open font file. All sizes are its pixels.
class Ui2dFontFile {
public:
    /// Null when the file can't be read.
    static std::unique_ptr<Ui2dFontFile> Open(const std::string& path, int size);
    Ui2dFontFile(const Ui2dFontFile&) = delete;
    Ui2dFontFile& operator=(const Ui2dFontFile&) = delete;
    ~Ui2dFontFile();

    int LineHeight() const;
    int Advance(char32_t character) const; ///< of the box that stands for a missing one, too
    bool HasCharacter(char32_t character) const;

    struct Painted {
        std::shared_ptr<SDL_Surface> surface; ///< white, 32 bits a pixel; its top is that of the line; may be none
        int left = 0;                         ///< where it begins beside the place of the character
    };
    Painted Paint(char32_t character) const;

private:
    struct Library; ///< its side
    explicit Ui2dFontFile(std::unique_ptr<Library> library);

    std::unique_ptr<Library> library;
};

} // namespace engine
