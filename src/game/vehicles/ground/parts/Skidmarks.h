#pragma once
#include <cstdint>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Material;
class Mesh;
} // namespace engine

namespace game {

/// The tyre and track marks of all vehicles: one mesh, a ring of quads in which the oldest gives way. Its object stands
/// at the world's origin.
class Skidmarks : public engine::Component, public Singleton<Skidmarks, SecondCopy::Replaces> {
public:
    static constexpr float GROUND_OFFSET = 0.02f;
    static constexpr float MIN_DISTANCE = 0.25f; ///< metres between two sections of a strip
    static constexpr float MIN_SQR_DISTANCE = MIN_DISTANCE * MIN_DISTANCE;
    static constexpr int NO_SECTION = -1;

    engine::Asset<engine::Material> skidmarksMaterial;
    int maxMarks = 256;
    float markWidth = 0.56f; ///< metres

    /// Leads the strip that ends in the section `lastIndex` on to `pos`, and returns its end. Sections have running
    /// numbers: a strip whose end was overwritten begins anew.
    int AddSkidMark(const engine::Vector3& pos, const engine::Vector3& normal, float intensity, int lastIndex);

    void OnCreated() override { ClaimInstance(); }
    void OnStarted() override;
    void OnLateFrame() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(Skidmarks, (engine::Component), (skidmarksMaterial, maxMarks, markWidth), (), ())

private:
    struct MarkSection {
        engine::Vector3 Pos{0}, Normal{0};
        engine::Vector4 Tangent{0};
        engine::Vector3 Posl{0}, Posr{0};
        std::uint8_t Intensity = 0;
        int LastIndex = NO_SECTION;
    };

    std::size_t SlotOf(int section) const { return static_cast<std::size_t>(section) % skidmarks.size(); }
    void SetQuad(std::size_t slot, const MarkSection& last, const MarkSection& current);

    std::vector<MarkSection> skidmarks;
    int markIndex = 0; ///< of the next section
    engine::Asset<engine::Mesh> marksMesh;
    bool meshUpdated = false;
};

} // namespace game
