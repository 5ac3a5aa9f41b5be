/*
 * Turns the label of an input source into the localized name of the key.
 */
#include "game/input/KeyText.h"

#include "engine/input/InputPlayer.h"
#include "game/input/Input.h"
#include "game/localization/Localizer.h"

namespace game {

std::string KeyText(const std::string& label) {
    // "Left Ctrl" becomes the text key "lblLeftCtrlKey"; without such a text the label is returned
    // unchanged.
    std::string named = fmt::format("lbl{}Key", label);
    std::erase(named, ' ');
    return Localizer::ContainsKey(named) ? Localizer::GetText(named) : label;
}

std::string KeyTextFor(std::string_view action) {
    return KeyText(Brimvale::Input::InputPlayer()->FirstSourceOf(action));
}

} // namespace game
