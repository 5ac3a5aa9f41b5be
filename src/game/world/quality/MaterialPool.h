#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Material;
class MeshRenderer;
} // namespace engine

namespace game {

enum class EventId : int;
class EventInfo;
class VehicleController;

/// Lets the vehicles of one model and camouflage share their materials, so that they can be drawn together.
class MaterialPool : public engine::Component, public Singleton<MaterialPool, SecondCopy::Replaces> {
public:
    using Material = engine::Asset<engine::Material>;

    static constexpr int MATERIALS_PER_FRAME = 20;
    static constexpr std::string_view SHARED_SUFFIX = "(shared)";

    // Adding renames a material to its key, and the first one of each key is kept. Looking up goes by that name, and
    // gives the material itself when the pool has none.
    static void Add(const Material& material);
    static void AddUnique(const Material& material, std::string_view id);
    static Material Get(const Material& material);
    static Material GetUnique(const Material& material, std::string_view /*id*/) { return Get(material); }

    /// Ends with `EventId::BattleVehicleMaterialsPooled`. Only a vehicle with a camouflage shares anything.
    static engine::Task<> BattleVehicleMaterialsPoolingAsync(engine::Ref<VehicleController> vehicleController);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(MaterialPool, (engine::Component), (), (), ())

private:
    using Renderers = std::vector<engine::Ref<engine::MeshRenderer>>;

    static engine::Task<> Collect(Renderers renderers, int vehicleId, int camoId);
    static engine::Task<> Replace(Renderers renderers);
    /// True when it is the first of its key.
    static bool Keep(const Material& material, const std::string& key);
    void OnBattleCamouflageDrawn(EventId id, const EventInfo* info);
    void OnBattleVehicleMaterialsChanged(EventId id, const EventInfo* info);

    std::unordered_map<std::string, Material> materials;
};

} // namespace game
