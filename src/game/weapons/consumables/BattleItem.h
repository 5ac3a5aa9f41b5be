#pragma once
#include <memory>

#include "engine/core/SceneObject.h"
#include "engine/rooms/MessageInfo.h"
#include "game/core/events/EventId.h"

namespace game {

class ConsumableInfo;
class EventInfo;
class VehicleController;

/// What a consumable places into the battle: a mine, shield, drone or super weapon. Every client makes it under the
/// same view id; the user's client owns it, and alone deals its damage and ends it.
class BattleItem : public engine::Component {
public:
    /// Reads the spawn data of its view. An override calls this first, and goes on only when `CanWork`.
    virtual void OnNetworkInstantiate(const engine::MessageInfo& info);
    /// The damage or strength that its catalogue entry describes; 0 when the vehicle that it follows is missing.
    int CalcPower(VehicleController* target) const;

    /// An override calls this, too.
    void OnDestroyed() override;
    /// For everyone, when this client owns it.
    void RemoveFromBattle();

    bool IsMine() const;
    VehicleController* Owner() const { return owner.Get(); }

    BOOST_DESCRIBE_CLASS(BattleItem, (engine::Component), (), (), ())

protected:
    /// False, after ending the item, when its catalogue entry or its owner is missing.
    bool CanWork();
    /// Hides it; its owning client removes it for everyone.
    void Abandon();
    /// In `OnDestroyed`: it ends within a running battle, and not with it.
    bool IsEndWatched() const;
    /// From now on `OnOwnerKilled` is called.
    void WatchOwnerDeath();
    virtual void OnOwnerKilled() {}
    /// With no offset, turn or scale of its own.
    void MountOn(engine::SceneObject& point);

    engine::Ref<engine::NetworkView> view;
    engine::Ref<VehicleController> owner;
    int ownerId = 0; ///< also when that vehicle is gone
    std::shared_ptr<ConsumableInfo> consumableInfo;
    double instantiationTime = 0; ///< network time

private:
    /// Lets its consumable take it out of the room's cache.
    void AnnounceDestroyed() const;
    void OnVehicleKilled(EventId id, const EventInfo* info);
    void OnIamMaster(EventId id, const EventInfo* info);

    int viewId = 0;
};

} // namespace game
