#pragma once
#include <optional>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "engine/value/OrderedMap.h"

namespace engine {
class Camera;
class Ui2dSprite;
} // namespace engine

namespace game {

class EventInfo;
class VehicleController;
enum class EventId : int;

/// An arrow on the rim of the field, towards its enemy as the player's vehicle sees him: right and up.
class EnemyPointer : public engine::Component {
public:
    static constexpr float MAIN_ENEMY_SCALE_MULTIPLIER = 1.25f;
    static constexpr engine::Color MAIN_ENEMY_COLOR{0.7f, 0.7f, 0.7f, 1};

    engine::Ref<VehicleController> Vehicle;

    bool IsMain() const { return isMain; }
    void SetIsMain(bool value);
    /// The main enemy's arrow never fades.
    void SetAlpha(float alpha);

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(EnemyPointer, (engine::Component), (), (), ())

private:
    engine::Ref<engine::Ui2dSprite> sprite; ///< the first one on or below its object
    engine::Vector3 regularScale{1};
    engine::Color regularColor{};
    bool isMain = false;
};

/// Points at the nearest enemies that the camera does not see, the nearest most clearly.
class EnemyPointers : public engine::Component {
public:
    static constexpr std::size_t ENEMIES_IN_VIEW = 5; ///< so many of the nearest are considered
    static constexpr float ALPHA_RATIO = 0.1f;        ///< from one arrow to the next

    static engine::Vector2 FieldSize() { return *currentFieldSize; }

    engine::Template<EnemyPointer> pointerTemplate = engine::needed;
    engine::Vector2 fieldSize{}; ///< half axes of the ellipse

    EnemyPointer* GetItem(int playerId) const;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(EnemyPointers, (engine::Component), (pointerTemplate, fieldSize), (), ())

private:
    struct EnemyInfo {
        EnemyPointer* pointer;
        float SqrDistance; ///< from the player's vehicle
    };

    bool EnemyInView(const engine::Camera& camera, const VehicleController& enemy) const;

    void SelectEnemies();
    void RemovePointer(int playerId);
    void OnMainTankAppeared();
    void OnTankConnected(EventId, const EventInfo* info);
    void OnTankAvailabilityChanged(EventId, const EventInfo* info);
    void OnTankLeftTheGame(EventId, const EventInfo* info);
    void OnSecondaryWeaponUsed(EventId, const EventInfo* info);

    static inline engine::PerApp<engine::Vector2> currentFieldSize;

    /// Of half the field of view as first seen: neither zoom nor speed changes who gets an arrow.
    std::optional<float> viewAngleCos;
    engine::OrderedMap<int, engine::Ref<EnemyPointer>> pointers; ///< in the order of arrival
    std::vector<EnemyInfo> orderedEnemies;                       ///< of one selection; kept for its memory
};

} // namespace game
