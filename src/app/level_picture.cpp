// Takes a picture of a map's scenery at the best quality, without screen or GPU:
//   level_picture TEMPLATE FILE WIDTH HEIGHT X Y Z PITCH YAW   from this place
//   level_picture TEMPLATE FILE WIDTH HEIGHT METRES            from above, north up, this far from the middle to the rim
#include <cstdio>
#include <cstdlib>

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/device/Screen.h"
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

} // namespace

int main(int count, char** arguments) {
    if (count != 6 && count != 10) {
        std::fputs("usage: level_picture TEMPLATE FILE WIDTH HEIGHT (X Y Z PITCH YAW | METRES)\n", stderr);
        return 2;
    }
    const auto number = [&](int place) { return std::strtof(arguments[place], nullptr); };
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    AppOptions options;
    options.contentFolder = "content";
    options.hasDisplay = true;
    App app(options);
    const App::Scope scope(app);
    app.log.Add([](LogLevel level, std::string_view text) {
        if (level != LogLevel::Info) std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
    game::RegisterGame(app.Use<Content>().types);
    const Template<SceneObject> level = Content::Load<SceneObject>(arguments[1]);
    if (!level) {
        std::fprintf(stderr, "no template content/%s\n", arguments[1]);
        return 1;
    }
    Content::Instantiate(level);
    Screen::SetResolution(std::atoi(arguments[3]), std::atoi(arguments[4]), false);
    Quality::SetLevel(int(Quality::NAMES.size()) - 1);

    if (count != 6) app.RunFor(12, 0.25); // smoke rises, but not over a minimap

    Camera& camera = app.Create("Camera").Add<Camera>();
    if (count == 6) {
        LookDown(camera, number(5));
    } else {
        camera.fieldOfView = 50;
        camera.Object().SetPosition({number(5), number(6), number(7)});
        camera.Object().SetRotation(FromEuler(number(8), number(9), 0));
    }
    app.Frame();
    if (Screen::SavePng(arguments[2])) return 0;
    std::fprintf(stderr, "can't write %s\n", arguments[2]);
    return 1;
}
