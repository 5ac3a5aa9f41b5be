// Takes a picture of a map's scenery at the best quality, without screen or GPU: level_picture --help
#include <cstdlib>

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/device/CommandLine.h"
#include "engine/device/Program.h"
#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/render/Gizmos.h"
#include "engine/render/Rendering.h"
#include "game/RegisterGame.h"
#include "game/world/quality/MaterialSwitcherAuto.h"

using namespace engine;

namespace {

constexpr const char* HELP =
    R"(usage: level_picture TEMPLATE FILE WIDTH HEIGHT (X Y Z PITCH YAW | METRES [VIEWS]) [--select NAME]
  X Y Z PITCH YAW  from this place
  METRES           from above, north up, this far from the middle to the rim
  METRES VIEWS     a tree all around, in a row of squares this high
  --select NAME    adds the lines by which components show their settings, with that object selected
)";

void LookDown(Camera& camera, float metres) {
    camera.isOrthographic = true;
    // Half the height of the picture, hence the distance from the middle to the upper and lower
    // rim.
    camera.orthographicSize = metres;
    camera.Object().SetPosition(UP * metres);
    camera.Object().SetRotation(FromEuler(90, 0, 0));
    Atmosphere::Current().isFoggy = false;
    // The camera hangs this many metres up and the rim is farther from it than the middle, so the
    // shadows must reach well beyond that height.
    Quality::SetShadowDistance(metres * 3);
}

/// On magenta, its foot at the lower edge. View n is that of an eye at the yaw n / views of a full turn.
void LookAround(Camera& camera, SceneObject& thing, float metres, int views) {
    for (int view = 0; view < views; ++view) {
        // Centres the row before the camera: three views of 4 metres stand at x = -4, 0 and 4.
        // Half the picture's height is metres / 2, which puts the foot at the lower edge.
        const Vector3 place((float(view) - float(views - 1) / 2) * metres, -metres / 2, metres);
        Content::Instantiate(thing, place, FromEuler(0, 180 - 360 * Ratio(view, views), 0));
    }
    // The copies are what the picture shows; the original would stand among them.
    thing.SetActive(false);
    camera.isOrthographic = true;
    camera.orthographicSize = metres / 2;
    camera.background = {1, 0, 1, 1};
}

void DrawGizmos(SceneObject& level, std::string_view selected) {
    for (HasGizmos* component : level.GetAllBelow<HasGizmos>()) {
        Gizmos gizmos;
        // The interface alone doesn't lead to an object, so each HasGizmos must also be a
        // Component; otherwise this cast throws.
        component->DrawGizmos(gizmos, dynamic_cast<Component&>(*component).Object().name == selected);
        gizmos.Draw();
    }
}

// Builds the level in an App of its own, sets the best quality, places the camera, lets some
// frames pass and saves the picture. The number of words alone chooses the view: 5 look down, 6
// look around and 9 stand at a given place.
int Draw(CommandLine& line) {
    const auto selected = line.Text("--select");
    std::vector<std::string> words;
    while (auto word = line.Word()) words.push_back(std::move(*word));
    line.End();
    // Four words are common to all views. METRES makes 5, VIEWS makes 6, and a place with its two
    // angles makes 9.
    if (words.size() != 5 && words.size() != 6 && words.size() != 9)
        throw CommandLine::Bad("too few or too many words");
    const auto number = [&](std::size_t place) { return std::strtof(words[place].c_str(), nullptr); };

    // Has to precede the App, since SDL reads it when its video starts.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    AppOptions options;
    options.contentFolder = "content";
    options.hasDisplay = true;
    App app(options);
    const App::Scope scope(app);
    PrintLog(app);
    game::RegisterGame(app.Use<Content>().types);
    const Template<SceneObject> level = Content::Load<SceneObject>(words[0]);
    if (!level) throw std::runtime_error("no template content/" + words[0]);
    SceneObject& top = Content::Instantiate(level);
    Screen::SetResolution(std::atoi(words[2].c_str()), std::atoi(words[3].c_str()), false);
    // The names run from the lowest level to the best, so the last index is the best.
    Quality::SetLevel(int(Quality::NAMES.size()) - 1);
    for (const auto* switcher : top.GetAllBelow<game::MaterialSwitcherAuto>()) // it follows the player's settings
        game::MaterialSwitcher::Apply(switcher->settings, game::GraphicsLevel::ultraQuality, switcher->Object());

    // 48 frames of a quarter second, which only the view from a given place needs.
    if (words.size() == 9) app.RunFor(12, 0.25); // smoke rises, but not over a minimap

    Camera& camera = app.Create("Camera").Add<Camera>();
    if (words.size() == 5) {
        LookDown(camera, number(4));
    } else if (words.size() == 6) {
        LookAround(camera, top, number(4), std::atoi(words[5].c_str()));
    } else {
        camera.fieldOfView = 50;
        camera.Object().SetPosition({number(4), number(5), number(6)});
        camera.Object().SetRotation(FromEuler(number(7), number(8), 0));
    }
    constexpr int SETTLING_FRAMES = 5; // plants and billboards follow the camera of earlier frames
    // The settling frames serve the scene's components and need not be drawn.
    app.Use<Rendering>().drawsEachFrame = false;
    for (int frame = 0; frame < SETTLING_FRAMES; ++frame) app.Frame();
    // Added after the settling, right before the last frame, so that the lines belong to the state
    // that is saved.
    if (selected) DrawGizmos(top, *selected);
    app.Frame();
    if (!Screen::SavePng(words[1])) throw std::runtime_error("can't write " + words[1]);
    return 0;
}

} // namespace

int main(int count, char** arguments) { return CommandLine::Main(count, arguments, HELP, Draw); }
