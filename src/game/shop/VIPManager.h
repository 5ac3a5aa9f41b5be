#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/events/EventId.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class EventInfo;

/// Counts the VIP time down in the hangar, ends the status when it is over, and switches what shows it. Content sets
/// the look of a player without VIP.
class VIPManager : public engine::Component, public Singleton<VIPManager, SecondCopy::Replaces> {
public:
    static constexpr float TRANSPARENCY_RATE = 0.3f;

    /// The store is ready, so VIP can be bought; also asked where there is no such component.
    static bool IsInitialized();
    static bool IsPlayerVip();
    static bool LastSessionVipStatus();
    static void SetLastSessionVipStatus(bool status);

    std::int64_t ExpirationTime() const { return expirationTime; } ///< seconds left
    void SetExpirationTime(std::int64_t seconds) { expirationTime = std::max<std::int64_t>(seconds, 0); }
    const std::string& ExpirationString() const { return expirationString; }

    /// The hangar is loaded again because VIP players have another one.
    static inline engine::PerApp<bool> IsHangarReloadRequired{false};

    engine::Ref<engine::SceneObject> btnBuyVip; ///< on the main menu of those without VIP
    engine::Ref<engine::Ui2dTextMesh> lblBuyVip;
    std::vector<engine::Ref<engine::SceneObject>> VipIcons;
    std::vector<engine::Ref<engine::SceneObject>> CommonIcons;
    std::vector<engine::Ref<engine::Ui2dSprite>> VipDimmedIcons;
    std::vector<engine::Ref<engine::Ui2dTextMesh>> TimeLabels;

    void OnCreated() override;
    void OnStarted() override { UpdateL10NAgents(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(VIPManager, (engine::Component),
                         (btnBuyVip, lblBuyVip, VipIcons, CommonIcons, VipDimmedIcons, TimeLabels), (), ())

private:
    void TakeTimeFromProfile();
    void VipStatusUpdated_Handler(EventId id, const EventInfo* info);
    void PageChanged_Handler();
    void UpdateL10NAgents();
    void UpdateVipStatus(bool newStatus);
    void EvaluateExpirationTime();
    void UpdateTimeLabels();

    std::int64_t expirationTime = 0;
    std::string expirationString;
    bool isTimerTicking = false;
};

} // namespace game
