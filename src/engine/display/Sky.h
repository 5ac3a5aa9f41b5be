#pragma once
#include "engine/display/GpuAssets.h"
#include "engine/display/Lighting.h"

namespace engine {

/// Fills what the solids have left empty with the atmosphere's sky: a gradient, clouds and the sun.
class Sky {
public:
    explicit Sky(GpuAssets& assets);

    void Draw(const Material& sky, const Lighting& lighting);

private:
    GpuAssets& assets;
    ShaderProgram program;
    GLuint noLists = 0;
};

} // namespace engine
