/*
 * Makes the test ground known to the engine and opens it as the scene of the current App. The
 * types are registered first, because the scene's components are found by them.
 */
#include "app/ground/Ground.h"

#include "app/ground/Follower.h"
#include "app/ground/NameTag.h"
#include "app/ground/Panel.h"
#include "app/ground/Pilot.h"
#include "app/ground/Shadow.h"
#include "app/ground/Shuttle.h"
#include "engine/RegisterEngine.h"
#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/render/Atmosphere.h"

using namespace engine;

namespace ground {

void RegisterGround(Types& types) {
    RegisterEngine(types);
    types.Add<Follower, NameTag, Panel, Pilot, Seeker, Shadow, Shuttle, Stick, Walker>();
}

bool Open() {
    RegisterGround(App::Current().Use<Content>().types);
    // Without this asset the App keeps the atmosphere it has.
    if (const auto air = Content::Load<Atmosphere>("ground/Air")) Atmosphere::Current() = *air;
    return !Scenes::Load("ground/Ground").IsDone(); // a missing scene is done at once, this one after the frame
}

} // namespace ground
