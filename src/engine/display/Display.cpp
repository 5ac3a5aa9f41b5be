/*
 * Owns an SDL window with an OpenGL 3.3 context and brings the cameras' pictures to it. StartFrame
 * decides whether a frame gets a picture and prepares the canvas, Draw passes a camera to the
 * Painter, and Show copies the canvas to the window and rests. Draw and Show go by the `isDrawing`
 * that StartFrame left, so the order matters. `pictureSize` tells a size that the game wrote into
 * Screen from one that came from the window.
 */
#include "engine/display/Display.h"

#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/device/Screen.h"
#include "engine/display/Canvas.h"
#include "engine/display/FramePace.h"
#include "engine/display/Painter.h"
#include "engine/math/Numbers.h"
#include "engine/render/Rendering.h"

namespace engine {

namespace {

/// For each pixel, by quality level: what smooth edges cost most cards most.
constexpr std::array<int, Quality::NAMES.size()> SAMPLES{0, 2, 4, 4};

// 0 stands for no smoothing, also where the card offers just one sample; otherwise the largest
// entry of SAMPLES is the limit.
int MostSamples() {
    GLint most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    return most > 1 ? std::min(most, SAMPLES.back()) : 0;
}

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

} // namespace

struct Display::Parts {
    // The painter and the canvas go first, because their graphics objects need the context, and
    // the context goes before its window. This also cleans up when Open gives up halfway, hence
    // the checks for null.
    ~Parts() {
        painter.reset();
        canvas.reset();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        // SDL counts the starts of a subsystem, so this ends only the one that Open made, and
        // another App's window lives on.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    /// Several Apps may have a window each.
    void Select() const { SDL_GL_MakeCurrent(window, context); }
    /// Smooth edges cost three times as much where the processor draws: too much for a game, fine for a picture.
    int SamplesOfFrames() const { return isDrawnByProcessor ? 0 : std::min(SAMPLES[Quality::Level()], mostSamples); }
    bool HasFocus() const { return (SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS) != 0; }
    int RefreshRate() const {
        // If SDL can't tell the mode, the rate stays 0, and FramePace::Rest then uses its own
        // fastest rate.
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
    bool isDrawing = true;     ///< this frame gets a picture
    bool cameIntoView = false; ///< perhaps beside another window, which keeps the focus
    Vector2 pictureSize{};     ///< as `Screen` was left
    bool isFullScreen = false;
    bool suitsDesktop = false;
};

Display::Display(std::unique_ptr<Parts> parts) : parts(std::move(parts)) {}
Display::~Display() = default;

std::unique_ptr<Display> Display::Open() {
    const auto fail = [] {
        Log::Error("no display: {}", SDL_GetError());
        return nullptr;
    };
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1"); // the input method shows what it composes
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        // The second try needs no desktop: pictures can still be drawn for files. IsOnDesktop
        // recognizes this driver by its name.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return fail();
    }
    // Made only after the video subsystem has started, since its destructor ends that subsystem.
    auto parts = std::make_unique<Parts>();
    // SDL reads these attributes when it makes the window and the context, so they must be set
    // before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    const Screen& screen = Screen::Current();
    parts->pictureSize = screen.Size();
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
    // Comes after the context, which SDL makes current as it creates it.
    parts->painter = std::make_unique<Painter>();
    const std::string renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    // This is the name of Mesa's software renderer; SamplesOfFrames then turns smoothing off for
    // frames.
    parts->isDrawnByProcessor = renderer.find("llvmpipe") != std::string::npos;
    parts->mostSamples = MostSamples();
    Log::Info("display: {}, {}", SDL_GetCurrentVideoDriver(), renderer);
    return std::unique_ptr<Display>(new Display(std::move(parts)));
}

bool Display::IsOnDesktop() {
    // Null until a video driver has started, which counts as no desktop.
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

void Display::SuitDesktop() {
    if (std::exchange(parts->suitsDesktop, true)) return; // it goes on with another App, as the player has left it
    constexpr float SHARE = 2 / 3.0f;
    SDL_Rect space; // beside the panels
    if (!IsOnDesktop() || SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(parts->window), &space) != 0) return;
    int top = 0;
    int left = 0;
    int bottom = 0;
    int right = 0;
    SDL_PumpEvents(); // only now it knows its borders
    SDL_GetWindowBordersSize(parts->window, &top, &left, &bottom, &right);
    // From here on this is the room for the window's content, without its borders.
    space = {space.x + left, space.y + top, space.w - left - right, space.h - top - bottom};

    const Screen& screen = Screen::Current();
    const float largest = std::min(Ratio(space.w, screen.width), Ratio(space.h, screen.height));
    // Two thirds of the largest fit, but not below the picture's own size unless the room is
    // smaller. For a 1280x720 picture, room of 3840x2100 gives 1.94, so 2489x1400; room of
    // 1000x700 gives 0.78, so 1000 wide.
    const float factor = std::min(std::max(largest * SHARE, 1.0f), largest);
    const int width = Nearest(static_cast<float>(screen.width) * factor);
    const int height = Nearest(static_cast<float>(screen.height) * factor);
    SDL_SetWindowSize(parts->window, width, height);
    SDL_SetWindowPosition(parts->window, space.x + (space.w - width) / 2, space.y + (space.h - height) / 2);
    // Screen takes the new size at once; otherwise ReadWindow would have an outdated one to
    // compare with.
    FollowWindow();
}

void Display::FollowWindow() {
    Screen& screen = Screen::Current();
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(parts->window, &width, &height);
    if (width > 0 && height > 0) {
        // Limits the picture, not the window: with a largest aspect of 2, a window of 3000x1000
        // gets a picture of 2000x1000, and Canvas fills the sides with black.
        const int widest = screen.largestAspect > 0 ? Floor(double(height) * screen.largestAspect) : width;
        screen.width = std::clamp(width, 1, std::max(widest, 1));
        screen.height = height;
    }
    // Noted after each look at the window, so a later difference can only come from a write into
    // Screen.
    parts->pictureSize = screen.Size();
}

void Display::ReadWindow() {
    Screen& screen = Screen::Current();
    if (screen.isFullScreen != parts->isFullScreen) {
        parts->isFullScreen = screen.isFullScreen;
        SDL_SetWindowFullscreen(parts->window, screen.isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }
    // Must come before FollowWindow, which would overwrite the size the game asked for with the
    // window's old one.
    if (screen.Size() != parts->pictureSize) SDL_SetWindowSize(parts->window, screen.width, screen.height);

    // Touches, mouse and keys stay in the queue for the input.
    SDL_PumpEvents();
    FollowWindow();
    SDL_Event event;
    // Takes out all types of events between these two, so some are neither; the check below drops
    // them before `event.window` is read.
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_QUIT, SDL_WINDOWEVENT) > 0) {
        if (event.type == SDL_QUIT) App::Current().Quit();
        if (event.type != SDL_WINDOWEVENT) continue;
        switch (event.window.event) {
            case SDL_WINDOWEVENT_FOCUS_GAINED: App::Current().SetFocus(true); break;
            case SDL_WINDOWEVENT_FOCUS_LOST: App::Current().SetFocus(false); break;
            case SDL_WINDOWEVENT_SHOWN:
            case SDL_WINDOWEVENT_EXPOSED:
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_ENTER: parts->cameIntoView = true; break;
            default: break;
        }
    }
}

void Display::StartFrame() {
    // The exchange stands first so that the flag is cleared even when the window has the focus.
    const bool isInView = std::exchange(parts->cameIntoView, false) || parts->HasFocus();
    // Without a desktop each frame is drawn, as the pace is only about windows that can be hidden.
    parts->isDrawing = !IsOnDesktop() || parts->pace.WantsPicture(Now(), isInView);
    if (!parts->isDrawing) return;
    parts->Select();
    const Screen& screen = Screen::Current();
    const int samples = parts->SamplesOfFrames();
    auto& canvas = parts->canvas;
    // A new size or quality level needs new storage; otherwise the canvas serves frame after
    // frame.
    if (!canvas || canvas->width != screen.width || canvas->height != screen.height || canvas->samples != samples) {
        canvas.reset(); // two would need twice the memory
        canvas = std::make_unique<Canvas>(screen.width, screen.height, samples);
    }
    canvas->Bind();
    // Reset only when a picture is drawn, so a skipped frame leaves the last counts readable.
    parts->painter->Counts() = {};
    // Clearing obeys the scissor, which could leave part of the old picture.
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
        // The time covers the copy and the swap, where a desktop holds up a hidden window. Two in
        // a row above 0.2 s make FramePace treat it as hidden.
        parts->pace.NotePicture(start, Now());
        parts->painter->DropUnused();
    }
    if (!IsOnDesktop()) return;
    // Also reached when no picture was drawn: nothing else here would hold back a hidden window's
    // game.
    std::this_thread::sleep_for(std::chrono::duration<double>(parts->pace.Rest(Now(), parts->RefreshRate())));
}

void Display::UploadAgain() { parts->painter->UploadAgain(); }

DrawCounts Display::Counts() const { return parts->painter->Counts(); }

Texture Display::Picture() const {
    parts->Select();
    // Before the first drawn frame there is no canvas, so a single pixel stands in.
    return parts->canvas ? parts->canvas->Read() : Texture(1, 1, Texture::Format::RGB24);
}

Texture Display::Paint(int width, int height) {
    parts->Select();
    // A canvas of its own leaves the frame's picture as it is. It takes the most samples whatever
    // the quality level, since one picture may take longer than a frame.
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
