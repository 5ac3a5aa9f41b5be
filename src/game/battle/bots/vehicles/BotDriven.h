#pragma once
#include "engine/rooms/NetworkView.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/InstantiationData.h"
#include "game/vehicles/VehicleController.h"

namespace game {

/// A vehicle of a sibling product whose controls a bot works: with an `AI` on the master, with an idle `DummyAI` on
/// the other clients. It takes no effect but those of consumables.
template <class Vehicle, class AI, class DummyAI, class AnyAI = AI>
class BotDriven : public Vehicle {
public:
    game::BotAI* BotAI() const override { return ai.Get(); }
    float XAxisControl() const override { return ai ? ai->XAxisControl() : 0; }
    float YAxisControl() const override { return ai ? ai->YAxisControl() : 0; }

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override {
        if (this->IsGone()) co_return;
        const auto setUp = engine::StartTask(Vehicle::OnNetworkInstantiate(info));
        co_yield Until(setUp);
        if (!this->isInitialized) co_return;
        AfterSetUp();
        if (!BattleConnectManager::IsMasterClient()) ai = &game::BotAI::Create<DummyAI>(*this, SpawnedBehaviour());
    }
    void ReanimateBot() override {
        ai = &game::BotAI::Create<AI>(*this, SpawnedBehaviour());
        Vehicle::ReanimateBot();
    }
    void OnDestroyed() override {
        if (this->NetworkView()) BotDispatcher::WithdrawAnnouncement(this->NetworkView()->Id());
        if (ai) ai->OnBotDestroy();
        Vehicle::OnDestroyed();
    }

protected:
    /// On every client, once the vehicle is whole.
    virtual void AfterSetUp() {}

    bool FireButtonPressed() const override { return ai && ai->FireButtonPressed(); }
    void OnVehicleTakesDamage(EventId eventId, const EventInfo* info) override {
        Vehicle::OnVehicleTakesDamage(eventId, info);
        if (ai) ai->OnBotTakesDamage(eventId, info);
    }
    void EffectItself(const VehicleEffect& effect, bool inverted) override {
        if (effect.Source() == BonusType::Consumable) Vehicle::EffectItself(effect, inverted);
    }

    bool HasMind() const { return ai && this->NetworkView() && this->isInitialized; }
    /// One frame of its mind.
    void Think() { this->IsMine() ? ai->MyBotUpdate() : ai->OthersBotUpdate(); }

    /// Takes these fields from another vehicle of its kind.
    template <class... Members>
    void Take(const Vehicle& native, Members... fields) {
        ((this->*fields = native.*fields), ...);
    }
    void TakeVehicleSettings(const Vehicle& native) {
        using V = VehicleController;
        Take(native, &V::data, &V::lookPoint, &V::shotTemplate, &V::hitTemplate, &V::explosionTemplate,
             &V::shootEffectPoints, &V::engineSound, &V::shotSound, &V::blowSound, &V::explosionSound, &V::respawnSound,
             &V::centerOfMass, &V::continuousFire, &V::shotCorrection, &V::rotationSpeedQualifier);
    }

    engine::Ref<AnyAI> ai; ///< the base of both minds

private:
    BotBehaviours SpawnedBehaviour() const { return this->instantiationData->AsBot().BotBehaviour; }
};

} // namespace game
