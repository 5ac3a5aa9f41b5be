#pragma once
#include "engine/display/Gl.h"
#include "engine/render/Texture.h"

namespace engine {

/// A picture on the graphics device. The window only shows it, so that it can be read at any
/// time and has any size.
class Canvas {
public:
    /// Several samples for each pixel smooth the edges.
    Canvas(int width, int height, int samples);
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;
    ~Canvas();

    void Bind() const { glBindFramebuffer(GL_FRAMEBUFFER, drawn.frame); }
    /// In its middle, on black.
    void ShowOnWindow(int windowWidth, int windowHeight) const;
    Texture Read() const;

    const int width;
    const int height;
    const int samples;

private:
    struct Layers {
        GLuint frame = 0;
        GLuint color = 0;
        GLuint depth = 0;
    };
    Layers Make(int samplesOfEach, bool hasDepth) const;

    /// Makes what was drawn so far, with one sample for each pixel, the source of copies.
    void BindForReading() const;

    Layers drawn;
    Layers finished; ///< none where `drawn` has one sample
};

} // namespace engine
