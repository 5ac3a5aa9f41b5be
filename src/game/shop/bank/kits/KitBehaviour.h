#pragma once
#include <memory>

#include "engine/core/Event.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dItem;
class Ui2dTextMesh;
} // namespace engine

namespace game::BankKits {

class NewbieKit;

/// The card of one kit: counts its time down, opens its page, and goes when the offer ends.
class KitBehaviour : public engine::Component, public IItem {
public:
    static constexpr const char* PARAM_KIT = "Kit"; ///< window data of a kit's page, boxed like the card's own data

    /// `data` is a boxed `std::shared_ptr<NewbieKit>`.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override;
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override {}

    engine::Ref<engine::Ui2dTextMesh> lblTimeRemains = engine::needed;
    engine::Ref<engine::Ui2dItem> btnShowDetails = engine::needed;
    engine::Event<IItem&> OnSelfDestruction; ///< when the offer has ended

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(KitBehaviour, (engine::Component), (lblTimeRemains, btnShowDetails), (), ())

protected:
    std::shared_ptr<NewbieKit> newbieKit;

private:
    void OnTimerTick();
    void ShowTime();
    void KitEndTimeHandler();
    void OnClick();
};

class GoldKitBehaviour : public KitBehaviour {
public:
    engine::Ref<engine::Ui2dTextMesh> lblDisplayedAmount;

    void Initialize(const engine::Value& data, const ParamDict& parameters) override;

    BOOST_DESCRIBE_CLASS(GoldKitBehaviour, (KitBehaviour), (lblDisplayedAmount), (), ())
};

class VehicleKitBehaviour : public KitBehaviour {
public:
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;

    BOOST_DESCRIBE_CLASS(VehicleKitBehaviour, (KitBehaviour), (), (), ())
};

} // namespace game::BankKits
