#pragma once
#include <vector>

#include "engine/render/Gizmos.h"
#include "engine/render/Material.h"

namespace game {

ENUM(GizmosDrawing, int, None = 0, Selected = 1, Always = 2)

inline bool IsDrawn(GizmosDrawing when, bool isSelected) {
    return when == GizmosDrawing::Always || (when == GizmosDrawing::Selected && isSelected);
}

struct PointInst {
    engine::Vector3 position;
    engine::Vector3 normal;
};
using ReplicaInst = PointInst;

/// Hands the records to a material that shows them, as six numbers each. No records release them.
void BindPointBuffer(const engine::Asset<engine::Material>& material, const std::vector<PointInst>& records);
/// A pin along the normal of each.
void DrawPoints(engine::Gizmos& gizmos, const std::vector<PointInst>& records);

} // namespace game
