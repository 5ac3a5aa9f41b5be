#pragma once
#include "engine/render/Mesh.h"
#include "engine/scenery/ModelPart.h"
#include "engine/scenery/Palette.h"

namespace engine {

class ModelPiece;

/// A flat-shaded mesh that content describes as a list of shapes. In place of textures, cut edges are brighter and
/// each shape darkens towards its foot.
///
/// `uvs[0]` holds where a pattern lies on a face, then 1 for a paint that keeps its own colour, then its glow.
class Model : public Mesh {
public:
    Asset<Palette> palette = needed;
    std::vector<ModelPart> parts;

    /// Drops the parts that are faulty and works out the bounds.
    void FinishLoading(std::vector<std::string>& faults);
    void Build() override;
    /// Without fine bevels, tiny shapes and the faces that hardly show out of other shapes.
    std::shared_ptr<Mesh> Coarse() override;
    /// Also without the shapes that hardly stand out from a larger one.
    std::shared_ptr<Mesh> CoarseOutline() override;

    BOOST_DESCRIBE_CLASS(Model, (Mesh), (palette, parts), (), ())

private:
    std::string FaultOf(const ModelPart& part) const;
    /// Calls `visit(part, paint, rings)` for each placed shape, those of other models too; coarsened if `grain` > 0.
    template <class Visit>
    void ForShapes(const Matrix4& outer, float grain, const Visit& visit) const;
    /// Without what is finer than `grain`.
    std::vector<ModelPiece> Pieces(float grain) const;

    bool isLoaded = false;
    std::shared_ptr<Mesh> coarse;
    std::shared_ptr<Mesh> outline;
};

} // namespace engine
