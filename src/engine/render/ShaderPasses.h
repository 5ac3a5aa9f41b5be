#pragma once
#include "engine/render/Material.h"

/// A material's passes can be switched off one by one. The display draws each surface in a single pass, `ALWAYS`.
namespace engine::ShaderPasses {

inline constexpr std::string_view ALWAYS = "Always";

inline std::string KeywordOf(std::string_view pass) { return std::string("NO_PASS_").append(pass); }

inline bool IsEnabled(const Material& material, std::string_view pass) {
    return material.keywords.empty() || !material.HasKeyword(KeywordOf(pass));
}

inline void SetEnabled(Material& material, std::string_view pass, bool isOn) {
    material.SetKeyword(KeywordOf(pass), !isOn);
}

} // namespace engine::ShaderPasses
