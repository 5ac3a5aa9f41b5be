/*
 * Answers which properties a shader lists, loads built-in shaders through Resources and supplies a
 * fallback.
 */
#include "engine/render/Shader.h"

#include "engine/content/Resources.h"

namespace engine {

bool Shader::Has(std::string_view property) const {
    return std::find(properties.begin(), properties.end(), property) != properties.end();
}

Asset<Shader> Shader::Find(std::string_view name) {
    return Resources::Load<Shader>(std::string("shaders/").append(name));
}

const Shader& Shader::Standard() {
    // Built at the first call and shared from then on, so references to it stay valid until the
    // program ends.
    static const Shader standard = [] {
        Shader shader;
        shader.name = "Standard";
        shader.properties = {"_Color", "_MainTex"};
        return shader;
    }();
    return standard;
}

} // namespace engine
