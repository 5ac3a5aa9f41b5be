/*
 * Builds strips of marks in one mesh of fixed size. AddSkidMark stores a section in a ring, joins
 * it to the caller's previous section and writes one quad through SetQuad; the caller keeps the
 * returned number and hands it in next time. OnStarted must have sized the buffers first, and
 * OnLateFrame applies the mesh once, however many marks the frame added.
 */
#include "game/vehicles/ground/parts/Skidmarks.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/render/MeshRenderer.h"

namespace game {

using namespace engine;

void Skidmarks::OnStarted() {
    // With a single slot each section would overwrite its predecessor, and no quad could join two.
    const auto count = static_cast<std::size_t>(std::max(maxMarks, 2));
    skidmarks.resize(count);
    marksMesh = std::make_shared<Mesh>();
    marksMesh->changesOften = true;
    marksMesh->vertices.resize(4 * count);
    marksMesh->normals.resize(4 * count);
    marksMesh->tangents.resize(4 * count);
    marksMesh->colors.resize(4 * count);
    marksMesh->uvs[0].resize(4 * count);
    marksMesh->submeshes = {std::vector<std::uint32_t>(6 * count)};
    marksMesh->bounds = {Vector3(0), Vector3(10000)}; // never culled, never worked out

    MeshRenderer& renderer = Object().GetOrAdd<MeshRenderer>();
    renderer.mesh = marksMesh;
    renderer.castsShadows = renderer.receivesShadows = false;
    renderer.SetSharedMaterial(skidmarksMaterial);
}

int Skidmarks::AddSkidMark(const Vector3& pos, const Vector3& normal, float intensity, int lastIndex) {
    // The result for a negative intensity cuts the strip when the caller passes it back. The check
    // for an empty ring also keeps SlotOf from dividing by zero before OnStarted.
    if (intensity < 0 || skidmarks.empty()) return NO_SECTION;
    // With 256 slots and markIndex at 300, sections 45 to 299 can be continued. Section 44 lies in
    // the very slot that is written next, so it must not serve as the previous one.
    if (lastIndex < 0 || lastIndex >= markIndex || markIndex - lastIndex >= std::ssize(skidmarks))
        lastIndex = NO_SECTION;
    MarkSection* last = lastIndex == NO_SECTION ? nullptr : &skidmarks[SlotOf(lastIndex)];
    // Returning the old number lets the distance add up over several calls until it reaches a
    // quarter of a metre.
    if (last && glm::dot(pos - last->Pos, pos - last->Pos) < MIN_SQR_DISTANCE) return lastIndex;

    MarkSection& current = skidmarks[SlotOf(markIndex)];
    current = {.Pos = pos + normal * GROUND_OFFSET,
               .Normal = normal,
               .Intensity = static_cast<std::uint8_t>(Truncate(std::min(intensity, 1.f) * 255)),
               .LastIndex = lastIndex};
    if (last) {
        const Vector3 left = Normalized(glm::cross(current.Pos - last->Pos, normal));
        current.Posl = current.Pos + left * (markWidth / 2);
        current.Posr = current.Pos - left * (markWidth / 2);
        current.Tangent = Vector4(left, 1);
        if (last->LastIndex == NO_SECTION) { // it had no direction, so a strip's first quad has no area
            last->Tangent = current.Tangent;
            last->Posl = current.Posl;
            last->Posr = current.Posr;
        }
    }
    SetQuad(SlotOf(markIndex), last ? *last : current, current); // the start of a strip wipes what its slot showed
    return markIndex++;
}

void Skidmarks::SetQuad(std::size_t slot, const MarkSection& last, const MarkSection& current) {
    const auto first = static_cast<std::uint32_t>(4 * slot);
    for (std::uint32_t corner = 0; corner < 4; ++corner) {
        const bool isRight = corner % 2 == 1;
        const bool isAhead = corner >= 2;
        const MarkSection& section = isAhead ? current : last;
        marksMesh->vertices[first + corner] = isRight ? section.Posr : section.Posl;
        marksMesh->normals[first + corner] = section.Normal;
        marksMesh->tangents[first + corner] = section.Tangent;
        marksMesh->colors[first + corner] = {0, 0, 0, static_cast<float>(section.Intensity) / 255};
        marksMesh->uvs[0][first + corner] = {isRight ? 1 : 0, isAhead ? 1 : 0, 0, 0};
    }
    // Corners 0 and 1 are left and right of the older section, 2 and 3 those of the newer; the two
    // triangles share the diagonal from 1 to 2.
    const std::array triangles{first, first + 2, first + 1, first + 2, first + 3, first + 1};
    std::ranges::copy(triangles, &marksMesh->submeshes[0][6 * slot]);
    meshUpdated = true;
}

void Skidmarks::OnLateFrame() {
    if (std::exchange(meshUpdated, false)) marksMesh->Apply();
}

} // namespace game
