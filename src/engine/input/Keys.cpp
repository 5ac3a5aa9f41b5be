#include "engine/input/Keys.h"

#include <SDL_keyboard.h>
#include <SDL_scancode.h>

namespace engine {

static_assert(static_cast<int>(Key::Z) == SDL_SCANCODE_Z && static_cast<int>(Key::Number0) == SDL_SCANCODE_0 &&
              static_cast<int>(Key::Space) == SDL_SCANCODE_SPACE && static_cast<int>(Key::UpArrow) == SDL_SCANCODE_UP &&
              static_cast<int>(Key::KeypadEnter) == SDL_SCANCODE_KP_ENTER &&
              static_cast<int>(Key::RightAlt) == SDL_SCANCODE_RALT);

namespace {
/// Between the left shift key and the lowest letters, where American keyboards have none. The library has no name for
/// it.
constexpr Key BESIDE_SHIFT{SDL_SCANCODE_NONUSBACKSLASH};
constexpr std::string_view NAME_BESIDE_SHIFT = "<";
} // namespace

std::string_view KeyName(Key key) {
    if (key == BESIDE_SHIFT) return NAME_BESIDE_SHIFT;
    return key == Key::None ? "" : SDL_GetScancodeName(static_cast<SDL_Scancode>(key));
}

Key FindKey(std::string_view name) {
    if (name == NAME_BESIDE_SHIFT) return BESIDE_SHIFT;
    return name.empty() ? Key::None : static_cast<Key>(SDL_GetScancodeFromName(std::string(name).c_str()));
}

} // namespace engine
