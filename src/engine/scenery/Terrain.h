#pragma once
#include "engine/render/MeshRenderer.h"
#include "engine/scenery/GroundGrid.h"
#include "engine/scenery/Stroke.h"

namespace engine {

/// The ground of a map: hills into which strokes cut lanes and paint roads, with rocks and plants strewn over it. It
/// lies about the origin of the scene and gives its object a collider of the very triangles that are drawn. The first
/// material is for gentle ground, the second for cliffs. What only the eye needs is made only where there is a display.
class Terrain : public Renderer {
public:
    /// Where a kind of plant or rock is found; never on a clear stroke or in what stands on the terrain.
    struct Habitat {
        Vector2 slope{0, 20};        ///< degrees between which they stand
        Vector2 height{-1, 1000};    ///< the same for the height of the ground
        float clump = 0;             ///< 0 anywhere, 0.5 only on the patches, 1 nowhere
        std::optional<Stroke> where; ///< only on this one

        BOOST_DESCRIBE_CLASS(Habitat, (), (slope, height, clump, where), (), ())
    };
    /// Many copies of one model.
    struct Strewn : Habitat {
        Asset<Mesh> mesh = needed;
        Asset<engine::Material> material;
        int count = 100;
        Vector2 scale{1}; ///< least and most; small ones are more common
        float trunk = 0;  ///< radius of an upright collider; 0: none
        float reach = 0;  ///< metres from which a small thing is seen, which then throws no shadow; 0: a large one

        BOOST_DESCRIBE_CLASS(Strewn, (Habitat), (mesh, material, count, scale, trunk, reach), (), ())
    };

    float size = 480;      ///< metres from rim to rim
    float solidSize = 336; ///< of the middle part that has a collider
    float cell = 3;
    int seed = 0;
    float hills = 0;   ///< their mean height where no stroke says otherwise
    float swell = 1;   ///< metres of gentle ups and downs, in lanes too
    float terrace = 0; ///< height of the steps in which hills rise; 0: smoothly
    Color groundColor = Colors::GRAY;
    Color patchColor = Colors::GRAY;
    Color hillColor = Colors::GRAY;
    std::vector<Stroke> strokes; ///< later ones over earlier ones
    std::vector<Strewn> strewn;
    /// The children of these objects stand on the ground: their height counts from it.
    std::vector<Ref<SceneObject>> standing;

    /// Once it is created. Between the points of the grid the triangles may lie a little off.
    float HeightAt(const Vector2& place) const { return heights.Sample(place); }
    Vector3 NormalAt(const Vector2& place) const;
    /// Its drawn triangles; the first uv spans the whole terrain. None where there is no display.
    const std::vector<Asset<Mesh>>& Tiles() const { return tiles; }
    /// A picture for that uv: white where the habitat lies inside the box, else black.
    Asset<Texture> MapOf(const Habitat& habitat, const Bounds& box) const;

    void OnCreated() override;
    Bounds LocalBounds() override { return {Vector3(0), Vector3(size / 2)}; }
    void Draw(DrawList& list) override;
    void FindFaults(std::vector<std::string>& faults) const;

    BOOST_DESCRIBE_CLASS(Terrain, (Renderer),
                         (size, solidSize, cell, seed, hills, swell, terrace, groundColor, patchColor, hillColor,
                          strokes, strewn, standing),
                         (), ())

private:
    /// The room that a thing takes on the ground.
    struct Footprint {
        Footprint(const Matrix4& place, const Bounds& bounds);
        float DistanceTo(const Vector2& point) const; ///< 0 inside

        Vector2 middle;
        Vector2 right; ///< unit length
        Vector3 half;  ///< of its size in metres
    };

    bool HasSoundGrid() const;
    void MakeHeights();
    void PlaceStanding();
    void AddFootprints(const MeshRenderer& renderer);
    /// The triangles of one square of the grid, by the numbers of its corners: x and z, then z + 1, both + 1, x + 1.
    std::array<std::uint32_t, 6> Cut(int x, int z, const std::array<std::uint32_t, 4>& corners) const;
    void MakeCollider();

    // Terrain.Strewing.cpp
    float Patchiness(const Vector2& place) const { return GroundNoise(place, 24, seed + 5); }
    bool Suits(const Habitat& habitat, const Vector2& place) const;
    bool IsFree(const Strewn& kind, const Vector2& place) const;
    void Strew(std::size_t kind);

    // Terrain.Looks.cpp
    void MakeLooks();
    Asset<Texture> PaintGround() const;
    Asset<Mesh> MakeTile(int firstX, int firstZ) const;

    GroundGrid<float> heights;
    std::vector<Footprint> footprints;        ///< of what stands on it
    std::vector<std::vector<Matrix4>> places; ///< by kind of what is strewn
    std::vector<Asset<Mesh>> tiles;
    std::array<Asset<engine::Material>, 2> painted; ///< its materials with the picture of the ground
};

} // namespace engine
