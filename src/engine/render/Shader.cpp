#include "engine/render/Shader.h"

#include "engine/render/Rendering.h"

namespace engine {

bool Shader::Has(std::string_view property) const {
    return std::find(properties.begin(), properties.end(), property) != properties.end();
}

Asset<Shader> Shader::Find(std::string_view name) {
    const auto& shaders = App::Current().Use<Rendering>().shaders;
    const auto found = shaders.find(name);
    return found == shaders.end() ? nullptr : found->second;
}

void Shader::Add(const Asset<Shader>& shader) {
    App::Current().Use<Rendering>().shaders.insert_or_assign(shader->name, shader);
}

const Shader& Shader::Standard() {
    static const Shader standard = [] {
        Shader shader;
        shader.name = "Standard";
        shader.properties = {"_Color", "_MainTex"};
        return shader;
    }();
    return standard;
}

} // namespace engine
