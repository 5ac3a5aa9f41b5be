#include "engine/display/Display.h"

#include <SDL.h>

#include "engine/device/Screen.h"
#include "engine/display/Canvas.h"
#include "engine/display/Painter.h"
#include "engine/render/Rendering.h"

namespace engine {

namespace {

constexpr int SMOOTH = 4; ///< samples a pixel

/// Smooth edges cost three times as much where the processor draws: too much for a game, fine for a picture.
int SamplesOfFrames(const std::string& renderer) { return renderer.find("llvmpipe") == std::string::npos ? SMOOTH : 0; }

} // namespace

struct Display::Parts {
    ~Parts() {
        painter.reset();
        canvas.reset();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    /// Several Apps may have a window each.
    void Select() const { SDL_GL_MakeCurrent(window, context); }

    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::unique_ptr<Painter> painter;
    std::unique_ptr<Canvas> canvas;
    int samples = 0;
    int width = 0; ///< of the window, as both it and the Screen last had it
    int height = 0;
    bool isFullScreen = false;
};

Display::Display(std::unique_ptr<Parts> parts) : parts(std::move(parts)) {}
Display::~Display() = default;

std::unique_ptr<Display> Display::Open() {
    const auto fail = [] {
        Log::Error("no display: {}", SDL_GetError());
        return nullptr;
    };
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return fail();
    }
    auto parts = std::make_unique<Parts>();
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    const Screen& screen = Screen::Current();
    parts->width = screen.width;
    parts->height = screen.height;
    parts->window = SDL_CreateWindow("Gathmor", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, screen.width,
                                     screen.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    if (parts->window) parts->context = SDL_GL_CreateContext(parts->window);
    if (!parts->context) return fail();
    SDL_GL_SetSwapInterval(1);
    parts->painter = std::make_unique<Painter>();
    const std::string renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    parts->samples = SamplesOfFrames(renderer);
    Log::Info("display: {}, {}", SDL_GetCurrentVideoDriver(), renderer);
    return std::unique_ptr<Display>(new Display(std::move(parts)));
}

bool Display::IsOnDesktop() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

void Display::ReadWindow() {
    Screen& screen = Screen::Current();
    if (screen.isFullScreen != parts->isFullScreen) {
        parts->isFullScreen = screen.isFullScreen;
        SDL_SetWindowFullscreen(parts->window, screen.isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }
    if (!screen.isFullScreen) {
        int width = 0;
        int height = 0;
        SDL_GetWindowSize(parts->window, &width, &height);
        if (screen.width != parts->width || screen.height != parts->height) {
            SDL_SetWindowSize(parts->window, screen.width, screen.height);
        } else if (width > 0 && height > 0) {
            screen.width = width;
            screen.height = height;
        }
        parts->width = screen.width;
        parts->height = screen.height;
    }

    // Touches, mouse and keys stay in the queue for the input.
    SDL_PumpEvents();
    SDL_Event event;
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_QUIT, SDL_WINDOWEVENT) > 0) {
        if (event.type == SDL_QUIT) App::Current().Quit();
        if (event.type != SDL_WINDOWEVENT) continue;
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) App::Current().SetFocus(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) App::Current().SetFocus(false);
    }
}

void Display::StartFrame() {
    parts->Select();
    const Screen& screen = Screen::Current();
    auto& canvas = parts->canvas;
    if (!canvas || canvas->width != screen.width || canvas->height != screen.height) {
        canvas = std::make_unique<Canvas>(screen.width, screen.height, parts->samples);
    }
    canvas->Bind();
    parts->painter->Counts() = {};
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Display::Draw(const Camera& camera) {
    parts->Select(); // a notice may have read another App's picture
    parts->canvas->Bind();
    parts->painter->Draw(camera, App::Current().Use<Rendering>(), parts->canvas->width, parts->canvas->height);
}

void Display::Show() {
    int width = 0;
    int height = 0;
    SDL_GL_GetDrawableSize(parts->window, &width, &height);
    parts->canvas->ShowOnWindow(width, height);
    SDL_GL_SwapWindow(parts->window);
    parts->painter->DropUnused();
}

DrawCounts Display::Counts() const { return parts->painter->Counts(); }

Texture Display::Picture() const {
    parts->Select();
    return parts->canvas ? parts->canvas->Read() : Texture(1, 1, Texture::Format::RGB24);
}

Texture Display::Paint(int width, int height) {
    parts->Select();
    const Canvas canvas(width, height, SMOOTH);
    canvas.Bind();
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const Camera* camera : Camera::All()) {
        parts->painter->Draw(*camera, App::Current().Use<Rendering>(), width, height);
    }
    return canvas.Read();
}

} // namespace engine
