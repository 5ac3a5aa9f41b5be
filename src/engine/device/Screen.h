#pragma once
#include <boost/describe/class.hpp>
#include <string>

#include "engine/content/Asset.h"
#include "engine/core/Service.h"
#include "engine/math/Vectors.h"
#include "engine/render/Texture.h"

namespace engine {

/// The device's screen and the picture on it. Pixels count from the lower left.
class Screen : public Service {
public:
    static constexpr int NEVER_SLEEPS = -1;

    /// Of the current App; a test writes it as it likes.
    static Screen& Current();

    static int Width() { return Current().width; }
    static int Height() { return Current().height; }
    static float Dpi() { return Current().dpi; }
    static bool IsFullScreen() { return Current().isFullScreen; }
    static void SetResolution(int width, int height, bool fullScreen);

    // The picture of this frame; asked for after `EndOfFrame`. Without a display it is a plain one of the right size.
    static Asset<Texture> Copy();
    static Asset<Texture> ReadPixels(int x, int y, int width, int height);
    /// Draws the frame again, so many times as wide and high. False when the file was not written.
    static bool SavePng(const std::string& path, int factor = 1);

    Vector2 Size() const { return {width, height}; }

    /// Pixels from the window's upper left corner.
    struct Place {
        int x;
        int y;
        int width;
        int height;
    };
    /// Where a window of this size shows the picture: in its middle, as large as it fits.
    Place PlaceIn(int windowWidth, int windowHeight) const;

    int width = 1280;
    int height = 720;
    int displayWidth = 1280; ///< of the whole display, whatever the resolution is
    int displayHeight = 720;
    float dpi = 160;         ///< pixels an inch
    float largestAspect = 0; ///< width by height of the picture that a window gets at most; 0: it is always filled
    bool isFullScreen = false;
    int sleepTimeout = 60; ///< seconds without a touch until it goes dark
    bool rotatesByItself = true;

    BOOST_DESCRIBE_CLASS(Screen, (), (width, height, displayWidth, displayHeight, dpi, isFullScreen), (), ())
};

} // namespace engine
