/*
 * Holds a picture in framebuffers of its own, apart from the window. Cameras draw into `drawn`;
 * where that has several samples, BindForReading first resolves it into `finished`, and both
 * ShowOnWindow and Read copy from there. All of it needs the OpenGL context that was current when
 * the canvas was made, its destruction too.
 */
#include "engine/display/Canvas.h"

#include "engine/device/Screen.h"

namespace engine {

// Make reads `width` and `height`, so these must stay declared before the layers. Without several
// samples `finished` keeps zeros, which tells BindForReading that there is nothing to resolve.
Canvas::Canvas(int width, int height, int samples)
    : width(width),
      height(height),
      samples(samples),
      drawn(Make(samples, true)),
      finished(samples > 0 ? Make(0, false) : Layers()) {}

Canvas::~Canvas() {
    // OpenGL ignores the name 0, so a missing depth buffer or an unused `finished` needs no check.
    for (const Layers& layers : {drawn, finished}) {
        glDeleteFramebuffers(1, &layers.frame);
        glDeleteRenderbuffers(1, &layers.color);
        glDeleteRenderbuffers(1, &layers.depth);
    }
}

Canvas::Layers Canvas::Make(int samplesOfEach, bool hasDepth) const {
    Layers layers;
    glGenFramebuffers(1, &layers.frame);
    glBindFramebuffer(GL_FRAMEBUFFER, layers.frame);
    const auto add = [&](GLuint& buffer, GLenum format, GLenum place) {
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        // With 0 samples this is ordinary storage, so one call serves both kinds of layers.
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samplesOfEach, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
    };
    add(layers.color, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    if (hasDepth) add(layers.depth, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
    return layers;
}

void Canvas::BindForReading() const {
    glDisable(GL_SCISSOR_TEST); // it would cut the copy too
    glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn.frame);
    if (!finished.frame) return;
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, finished.frame);
    // OpenGL resolves samples only between rectangles of one size and can't read pixels from a
    // multisampled frame. Any scaling therefore waits for a second copy.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, finished.frame);
}

void Canvas::ShowOnWindow(int windowWidth, int windowHeight) const {
    BindForReading();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const Screen::Place place = Screen::Current().PlaceIn(windowWidth, windowHeight);
    // PlaceIn counts from the top, OpenGL from the bottom. With a window height of 1201 and a
    // picture height of 1080, y is 60 and the bottom is 61.
    const int bottom = windowHeight - place.y - place.height;
    // At equal size the pixels go over unchanged; smoothing is for a scaled picture.
    const GLenum filter = place.width == width && place.height == height ? GL_NEAREST : GL_LINEAR;
    glBlitFramebuffer(0, 0, width, height, place.x, bottom, place.x + place.width, bottom + place.height,
                      GL_COLOR_BUFFER_BIT, filter);

    // The bars come last: over a window that was just cleared, the software renderer copies a picture before it is
    // done.
    const int right = place.x + place.width;
    const int top = bottom + place.height;
    glClearColor(0, 0, 0, 1);
    glEnable(GL_SCISSOR_TEST);
    for (const auto& [x, y, barWidth, barHeight] : {std::array{0, 0, place.x, windowHeight},
                                                    {right, 0, windowWidth - right, windowHeight},
                                                    {0, 0, windowWidth, bottom},
                                                    {0, top, windowWidth, windowHeight - top}}) {
        // Where the picture reaches the window's edge, the bar has no extent.
        if (barWidth <= 0 || barHeight <= 0) continue;
        glScissor(x, y, barWidth, barHeight);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glDisable(GL_SCISSOR_TEST);
}

Texture Canvas::Read() const {
    std::vector<Texture::Pixel> pixels(std::size_t(width) * height);
    BindForReading();
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    Texture picture(width, height, Texture::Format::RGB24);
    picture.SetPixels(pixels);
    return picture;
}

} // namespace engine
