/*
 * Keeps the size at which the game draws, works out where a window shows that picture, and gets
 * pictures back from the display. SetResolution only writes fields: Display::ReadWindow later
 * finds that they differ from what it left and resizes the window. ReadPixels copies from the
 * finished picture, while SavePng has the cameras painted anew at a larger size.
 */
#include "engine/device/Screen.h"

#include "engine/display/Display.h"
#include "engine/math/Numbers.h"
#include "engine/render/Rendering.h"
#include "engine/storage/FileWriter.h"

namespace engine {
namespace {

constexpr int LONGEST_SIDE = 16384;

Display* CurrentDisplay() { return App::Current().Use<Rendering>().GetDisplay(); }

} // namespace

Screen& Screen::Current() { return App::Current().Use<Screen>(); }

void Screen::SetResolution(int width, int height, bool fullScreen) {
    Screen& screen = Current();
    screen.width = std::clamp(width, 1, LONGEST_SIDE);
    screen.height = std::clamp(height, 1, LONGEST_SIDE);
    screen.isFullScreen = fullScreen;
}

// The smaller ratio wins, so the whole picture fits. 1280x720 in a window of 1920x1200 gets the
// factor 1.5: 1920x1080 at (0, 60).
Screen::Place Screen::PlaceIn(int windowWidth, int windowHeight) const {
    const float factor = std::min(Ratio(windowWidth, width), Ratio(windowHeight, height));
    const int shownWidth = Nearest(static_cast<float>(width) * factor);
    const int shownHeight = Nearest(static_cast<float>(height) * factor);
    return {(windowWidth - shownWidth) / 2, (windowHeight - shownHeight) / 2, shownWidth, shownHeight};
}

Asset<Texture> Screen::Copy() { return ReadPixels(0, 0, Width(), Height()); }

Asset<Texture> Screen::ReadPixels(int x, int y, int width, int height) {
    auto picture = std::make_shared<Texture>(std::min(width, LONGEST_SIDE), std::min(height, LONGEST_SIDE),
                                             Texture::Format::RGB24);
    if (const Display* display = CurrentDisplay()) {
        const Texture shown = display->Picture();
        picture->Copy(shown, x, y, width, height, 0, 0);
    }
    return picture;
}

bool Screen::SavePng(const std::string& path, int factor) {
    // Keeps the longer side within LONGEST_SIDE: at a width of 1280 the division gives 12, so a
    // factor of 20 becomes 12, and 0 becomes 1.
    const int times = std::clamp(factor, 1, LONGEST_SIDE / std::max(Width(), Height()));
    Display* display = CurrentDisplay();
    const Texture picture = display ? display->Paint(Width() * times, Height() * times)
                                    : Texture(Width() * times, Height() * times, Texture::Format::RGB24);
    const std::string bytes = picture.EncodePng();
    FileWriter file(path);
    // The file is finished only after a successful write.
    return !bytes.empty() && file.Write(bytes) && file.Finish();
}

} // namespace engine
