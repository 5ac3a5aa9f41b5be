// Takes a picture of a map's scenery at the best quality, without screen or GPU:
//   level_picture TEMPLATE FILE WIDTH HEIGHT, and then one of
//     X Y Z PITCH YAW   from this place
//     METRES            from above, north up, this far from the middle to the rim
//     METRES VIEWS      a tree all around, in a row of squares this high
// "--select NAME" at the end adds the lines by which components show their settings, with that object selected.
#include <cstdio>
#include <cstdlib>

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/device/Program.h"
#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/render/Gizmos.h"
#include "engine/render/Rendering.h"
#include "game/RegisterGame.h"

using namespace engine;

namespace {

void LookDown(Camera& camera, float metres) {
    camera.isOrthographic = true;
    camera.orthographicSize = metres;
    camera.Object().SetPosition(UP * metres);
    camera.Object().SetRotation(FromEuler(90, 0, 0));
    Atmosphere::Current().isFoggy = false;
    Quality::SetShadowDistance(metres * 3);
}

/// On magenta, its foot at the lower edge. View n is that of an eye at the yaw n / views of a full turn.
void LookAround(Camera& camera, SceneObject& thing, float metres, int views) {
    for (int view = 0; view < views; ++view) {
        const Vector3 place((float(view) - float(views - 1) / 2) * metres, -metres / 2, metres);
        Content::Instantiate(thing, place, FromEuler(0, 180 - 360 * Ratio(view, views), 0));
    }
    thing.SetActive(false);
    camera.isOrthographic = true;
    camera.orthographicSize = metres / 2;
    camera.background = {1, 0, 1, 1};
}

void DrawGizmos(SceneObject& level, std::string_view selected) {
    for (HasGizmos* component : level.GetAllBelow<HasGizmos>()) {
        Gizmos gizmos;
        component->DrawGizmos(gizmos, dynamic_cast<Component&>(*component).Object().name == selected);
        gizmos.Draw();
    }
}

} // namespace

int main(int count, char** arguments) {
    const char* selected = nullptr;
    if (count > 2 && std::string_view(arguments[count - 2]) == "--select") {
        selected = arguments[count - 1];
        count -= 2;
    }
    if (count != 6 && count != 7 && count != 10) {
        std::fputs(
            "usage: level_picture TEMPLATE FILE WIDTH HEIGHT (X Y Z PITCH YAW | METRES [VIEWS]) [--select NAME]\n",
            stderr);
        return 2;
    }
    const auto number = [&](int place) { return std::strtof(arguments[place], nullptr); };
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    AppOptions options;
    options.contentFolder = "content";
    options.hasDisplay = true;
    App app(options);
    const App::Scope scope(app);
    PrintLog(app);
    game::RegisterGame(app.Use<Content>().types);
    const Template<SceneObject> level = Content::Load<SceneObject>(arguments[1]);
    if (!level) {
        std::fprintf(stderr, "no template content/%s\n", arguments[1]);
        return 1;
    }
    SceneObject& top = Content::Instantiate(level);
    Screen::SetResolution(std::atoi(arguments[3]), std::atoi(arguments[4]), false);
    Quality::SetLevel(int(Quality::NAMES.size()) - 1);

    if (count == 10) app.RunFor(12, 0.25); // smoke rises, but not over a minimap

    Camera& camera = app.Create("Camera").Add<Camera>();
    if (count == 6) {
        LookDown(camera, number(5));
    } else if (count == 7) {
        LookAround(camera, top, number(5), std::atoi(arguments[6]));
    } else {
        camera.fieldOfView = 50;
        camera.Object().SetPosition({number(5), number(6), number(7)});
        camera.Object().SetRotation(FromEuler(number(8), number(9), 0));
    }
    constexpr int SETTLING_FRAMES = 5; // plants and billboards follow the camera of earlier frames
    app.Use<Rendering>().drawsEachFrame = false;
    for (int frame = 0; frame < SETTLING_FRAMES; ++frame) app.Frame();
    if (selected) DrawGizmos(top, selected);
    app.Frame();
    if (Screen::SavePng(arguments[2])) return 0;
    std::fprintf(stderr, "can't write %s\n", arguments[2]);
    return 1;
}
