#include "engine/display/Display.h"

#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/device/Screen.h"
#include "engine/display/Canvas.h"
#include "engine/display/FramePace.h"
#include "engine/display/Painter.h"
#include "engine/render/Rendering.h"

namespace engine {

namespace {

/// For each pixel, by quality level: what smooth edges cost most cards most.
constexpr std::array<int, Quality::NAMES.size()> SAMPLES{0, 2, 4, 4};

int MostSamples() {
    GLint most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    return most > 1 ? std::min(most, SAMPLES.back()) : 0;
}

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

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
    /// Smooth edges cost three times as much where the processor draws: too much for a game, fine for a picture.
    int SamplesOfFrames() const { return isDrawnByProcessor ? 0 : std::min(SAMPLES[Quality::Level()], mostSamples); }
    bool HasFocus() const { return (SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS) != 0; }
    int RefreshRate() const {
        SDL_DisplayMode mode{};
        SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode);
        return mode.refresh_rate;
    }

    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::unique_ptr<Painter> painter;
    std::unique_ptr<Canvas> canvas;
    FramePace pace;
    int mostSamples = 0;
    bool isDrawnByProcessor = false;
    bool isDrawing = true; ///< this frame gets a picture
    int width = 0;         ///< of the window, as both it and the Screen last had it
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
    if (!parts->window) return fail();
    parts->context = SDL_GL_CreateContext(parts->window);
    if (!parts->context) {
        Log::Info("display: {}", SDL_GetError());
        Log::Error("this graphics card lacks OpenGL 3.3; \"LIBGL_ALWAYS_SOFTWARE=1 ./play.sh\" draws without it");
        return nullptr;
    }
    SDL_GL_SetSwapInterval(1);
    parts->painter = std::make_unique<Painter>();
    const std::string renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    parts->isDrawnByProcessor = renderer.find("llvmpipe") != std::string::npos;
    parts->mostSamples = MostSamples();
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
    parts->isDrawing = !IsOnDesktop() || parts->pace.WantsPicture(Now(), parts->HasFocus());
    if (!parts->isDrawing) return;
    parts->Select();
    const Screen& screen = Screen::Current();
    const int samples = parts->SamplesOfFrames();
    auto& canvas = parts->canvas;
    if (!canvas || canvas->width != screen.width || canvas->height != screen.height || canvas->samples != samples) {
        canvas.reset(); // two would need twice the memory
        canvas = std::make_unique<Canvas>(screen.width, screen.height, samples);
    }
    canvas->Bind();
    parts->painter->Counts() = {};
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Display::Draw(const Camera& camera) {
    if (!parts->isDrawing) return;
    parts->Select(); // a notice may have read another App's picture
    parts->painter->Draw(camera, App::Current().Use<Rendering>(), *parts->canvas);
}

void Display::Show() {
    if (parts->isDrawing) {
        const double start = Now();
        int width = 0;
        int height = 0;
        SDL_GL_GetDrawableSize(parts->window, &width, &height);
        parts->canvas->ShowOnWindow(width, height);
        SDL_GL_SwapWindow(parts->window);
        parts->pace.NotePicture(start, Now());
        parts->painter->DropUnused();
    }
    if (!IsOnDesktop()) return;
    std::this_thread::sleep_for(std::chrono::duration<double>(parts->pace.Rest(Now(), parts->RefreshRate())));
}

void Display::UploadAgain() { parts->painter->UploadAgain(); }

DrawCounts Display::Counts() const { return parts->painter->Counts(); }

Texture Display::Picture() const {
    parts->Select();
    return parts->canvas ? parts->canvas->Read() : Texture(1, 1, Texture::Format::RGB24);
}

Texture Display::Paint(int width, int height) {
    parts->Select();
    const Canvas canvas(width, height, parts->mostSamples);
    canvas.Bind();
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const Camera* camera : Camera::All()) {
        parts->painter->Draw(*camera, App::Current().Use<Rendering>(), canvas);
    }
    return canvas.Read();
}

} // namespace engine
