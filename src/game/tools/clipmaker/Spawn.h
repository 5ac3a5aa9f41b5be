#pragma once
#include <map>

#include "engine/core/Component.h"
#include "engine/render/Gizmos.h"

namespace game {

class VehicleController;

/// An object that is to ride on a spawner's vehicle, such as a camera.
struct Binding {
    engine::Ref<engine::SceneObject> Point;
    std::string TypeBinding; ///< empty: the first kind of the settings

    BOOST_DESCRIBE_CLASS(Binding, (), (Point, TypeBinding), (), ())
};

/// One member of a scripted scene's cast: which vehicle, in which paint, and what rides on it.
class Spawn : public engine::Component, public engine::HasGizmos {
public:
    struct BindingParams {
        engine::Ref<engine::SceneObject> ToPoint; ///< a part of the vehicle
        bool ToZero = false;                      ///< otherwise the bound object keeps its local position
    };

    int VehicleID = 0;
    int CamouflageID = 0;
    int StickerID = 0;
    std::vector<Binding> bindings;

    /// None until one is attached.
    VehicleController* Unit() const;

    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(Spawn, (engine::Component), (VehicleID, CamouflageID, StickerID, bindings), (), ())

protected:
    virtual void FillBindingParams() = 0;
    /// A faulty binding is logged, and the others are still made.
    void BindPointsToVehicle();

    std::map<std::string, BindingParams> bindingsParams; ///< by kind
    engine::Ref<VehicleController> unit;
};

} // namespace game
