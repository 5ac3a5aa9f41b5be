#pragma once
#include <string_view>

namespace engine {

/// A key by its place on the keyboard, named as on the American one, so that "W" is the same key in every layout.
/// `DeviceInput::KeyLabel` is what a player reads on it. Keys without a constant here exist too: by name.
enum class Key : int {
    None = 0,
    A = 4, // and on to Z
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Number1 = 30,
    Number2,
    Number3,
    Number4,
    Number5,
    Number6,
    Number7,
    Number8,
    Number9,
    Number0,
    Return = 40,
    Escape,
    Backspace,
    Tab,
    Space,
    RightArrow = 79,
    LeftArrow,
    DownArrow,
    UpArrow,
    KeypadEnter = 88,
    LeftControl = 224,
    LeftShift,
    LeftAlt,
    RightControl = 228,
    RightShift,
    RightAlt,
};

std::string_view KeyName(Key key);  ///< "4", "Q", "Left Shift"; empty for none
Key FindKey(std::string_view name); ///< with or without capitals; none for an unknown name

} // namespace engine
