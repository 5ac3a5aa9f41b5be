#pragma once
#include <string>
#include <typeindex>

// How an editor is to show a field. The running game reads none of them.
namespace game {

/// As the flags of this enumeration.
struct BitMaskAttribute {
    std::type_index type;
};

struct ReadOnlyFieldAttribute {};
struct ShowInLabelAttribute {};
/// As a choice among the quality levels.
struct QualityNameAttribute {};

/// As a choice among the buttons of this controller.
struct InputMapCustomButtonAttribute {
    std::string inputMapTemplate;
    std::string controller;
};

} // namespace game
