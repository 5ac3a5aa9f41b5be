/*
 * Attaches the listed objects to parts of a spawned vehicle. A derived class supplies the table of
 * binding kinds through FillBindingParams, and each binding then looks up its kind there to find
 * the new parent.
 */
#include "game/tools/clipmaker/Spawn.h"

#include "engine/core/TypeName.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

VehicleController* Spawn::Unit() const { return unit.Get(); }

void Spawn::BindPointsToVehicle() {
    const std::vector<std::string>& kinds = ClipMakerData::GetTypesBindsSpawn();
    FillBindingParams();
    // The error text keeps what follows the last colon: "game::SpawnZGM" becomes "SpawnZGM", and a
    // name without a colon stays whole, as npos + 1 wraps to 0.
    const std::string className = ReadableTypeName(typeid(*this));
    for (const auto& [point, typeBinding] : bindings) {
        const std::string& kind = typeBinding.empty() && !kinds.empty() ? kinds.front() : typeBinding;
        const auto params = bindingsParams.find(kind);
        if (params == bindingsParams.end()) {
            Log::Error(
                "Компонент спавна {} не поддерживает метод привязки {}. Удалите его из "
                "ClipMaker/Core/Resources/ClipMakerSettings или опишите этот метод привязки в FillBindingParams",
                className.substr(className.rfind(':') + 1), kind);
        } else if (!point) {
            Log::Error("У спавнера не указана точка, которую нужно привязать");
        } else {
            // Read before the change of parent and written back after it, so the object keeps the
            // same offset relative to its new parent.
            const Vector3 offset = params->second.ToZero ? Vector3() : point->LocalPosition();
            point->SetParent(params->second.ToPoint.Get());
            point->SetLocalPosition(offset);
        }
    }
}

void Spawn::DrawGizmos(Gizmos& gizmos, bool /*isSelected*/) {
    gizmos.color = Colors::BLUE;
    gizmos.Sphere(Object().Position(), 1);
}

} // namespace game
