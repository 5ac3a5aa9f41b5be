#pragma once
#include "engine/display/GpuAssets.h"
#include "engine/display/ShaderProgram.h"
#include "engine/render/DrawList.h"

namespace engine {

/// Draws quads in the order given, those that follow each other with the same texture in one go.
class QuadBatch {
public:
    explicit QuadBatch(GpuAssets& assets);

    void Begin(const Matrix4& worldToClip) { toClip = worldToClip; }
    void Add(const Quad& quad);
    void Flush();

private:
    struct Vertex {
        Vector3 place;
        Vector2 uv;
        Color color;
        float additive;
    };

    GpuAssets& assets;
    ShaderProgram pictured;
    ShaderProgram plain;
    GLuint lists = 0;
    GLuint buffer = 0;
    Matrix4 toClip{1};
    std::vector<Vertex> vertices;
    Asset<Texture> texture;
};

} // namespace engine
