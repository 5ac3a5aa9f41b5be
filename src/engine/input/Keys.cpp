#include "engine/input/Keys.h"

#include <SDL_keyboard.h>
#include <SDL_scancode.h>

namespace engine {

static_assert(static_cast<int>(Key::Z) == SDL_SCANCODE_Z && static_cast<int>(Key::Number0) == SDL_SCANCODE_0 &&
              static_cast<int>(Key::Space) == SDL_SCANCODE_SPACE && static_cast<int>(Key::UpArrow) == SDL_SCANCODE_UP &&
              static_cast<int>(Key::KeypadEnter) == SDL_SCANCODE_KP_ENTER &&
              static_cast<int>(Key::RightAlt) == SDL_SCANCODE_RALT);

std::string_view KeyName(Key key) {
    return key == Key::None ? "" : SDL_GetScancodeName(static_cast<SDL_Scancode>(key));
}

Key FindKey(std::string_view name) {
    return name.empty() ? Key::None : static_cast<Key>(SDL_GetScancodeFromName(std::string(name).c_str()));
}

} // namespace engine
