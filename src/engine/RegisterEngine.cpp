#include "engine/RegisterEngine.h"

namespace engine {

// A folder with classes that content can name has a file Register….cpp with the function of that name, and a line here.
#define ADD_FOLDER(function)       \
    void function(engine::Types&); \
    function(types)

void RegisterEngine(Types& types) {
    ADD_FOLDER(RegisterAnimation);
    ADD_FOLDER(RegisterAudio);
    ADD_FOLDER(RegisterNavigation);
    ADD_FOLDER(RegisterPhysics);
    ADD_FOLDER(RegisterPorts);
    ADD_FOLDER(RegisterRender);
    ADD_FOLDER(RegisterRooms);
    ADD_FOLDER(RegisterScenery);
    ADD_FOLDER(RegisterUi2d);
}

#undef ADD_FOLDER

} // namespace engine
