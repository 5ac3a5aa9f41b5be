#pragma once
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Shows a mesh at the place of its object, each submesh in the material of its slot. Further slots are laid
/// over the last submesh.
class MeshRenderer : public Renderer {
public:
    Asset<Mesh> mesh;

    Bounds LocalBounds() override { return mesh ? mesh->bounds : Bounds{}; }
    void Draw(DrawList& list) override;

    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (mesh), (), ())
};

/// A mesh that hangs on bones: it is where its root bone is.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    Ref<SceneObject> rootBone; ///< the own object when none
    std::vector<Ref<SceneObject>> bones;

    Bounds WorldBounds() override;
    void Draw(DrawList& list) override;

    BOOST_DESCRIBE_CLASS(SkinnedMeshRenderer, (MeshRenderer), (rootBone, bones), (), ())

private:
    const Matrix4& PlaceOfMesh() const;
};

} // namespace engine
