/*
 * Enters the render types in a Types registry and has png and jpg files read as textures by one
 * shared function.
 */
#include "engine/content/Describe.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/markers/MarkerView.h"
#include "engine/render/Air.h"
#include "engine/render/Atmosphere.h"
#include "engine/render/Camera.h"
#include "engine/render/Flare.h"
#include "engine/render/Light.h"
#include "engine/render/LightProbeGroup.h"
#include "engine/render/LodGroup.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/PostEffect.h"
#include "engine/render/Trail.h"
#include "engine/render/VirtualCamera.h"

namespace engine {
namespace {

std::shared_ptr<Texture> ReadTexture(const std::string& bytes) {
    // Without a display no picture is shown, so the bytes go to DecodeLater instead.
    return App::Current().options.hasDisplay ? Texture::DecodeOrNone(bytes) : Texture::DecodeLater(bytes);
}

} // namespace

void RegisterRender(Types& types) {
    types.Add<Shader, Material, Mesh, Atmosphere>();
    types.Add<Air, Camera, Light, LightProbeGroup, Flare, LodGroup, PostEffect>();
    types.Add<MeshRenderer, SkinnedMeshRenderer, ParticleSystem, Trail>();
    types.Add<VirtualCamera, CameraBrain, MarkerView>();
    // The reader is a template argument and thus fixed at compile time; the choice by hasDisplay
    // is made inside it, at each read.
    types.AddFile<&ReadTexture>("png");
    types.AddFile<&ReadTexture>("jpg");
}

} // namespace engine
