#pragma once
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Bounds.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "game/battle/ui/chat/ChatMark.h"
#include "game/battle/ui/indicators/UsedConsumableData.h"

namespace engine {
class Camera;
class Renderer;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivationScript;
class Avatar;
class EventInfo;
class ProgressBar;
class VehicleController;
enum class EventId : int;

/// The label over another vehicle: name, flag, health, marks, and the numbers that rise when the player hits it.
class TankIndicator : public engine::Component {
public:
    engine::Ref<engine::SceneObject> awardGroup = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblAward = engine::needed;
    engine::Ref<ProgressBar> progressBar = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprFlag = engine::needed;
    engine::Ref<Avatar> avatar = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sprKillerAim = engine::needed;
    engine::Ref<engine::SceneObject> wrapper = engine::needed;              ///< all that is seen
    engine::Ref<engine::SceneObject> wrapperTankIndicator = engine::needed; ///< floats over the vehicle
    engine::Ref<engine::SceneObject> wrapperPopupDamage = engine::needed;   ///< lies on its gun
    engine::Ref<engine::SceneObject> chatMessageWrapper;
    engine::Ref<engine::Ui2dTextMesh> chatMessage;
    engine::Ref<engine::SceneObject> usedConsumableWrapper;
    engine::Ref<engine::Ui2dSprite> usedConsumableSprite;
    bool useConsumableSpritesWithFrame = true;
    engine::Color friendProgressbarBgColor = engine::Colors::WHITE;
    engine::Color friendProgressbarFillerColor = engine::Colors::WHITE;
    engine::Color enemyProgressbarBgColor = engine::Colors::WHITE;
    engine::Color enemyProgressbarFillerColor = engine::Colors::WHITE;
    engine::Ref<ActivationScript> conditionHelper; ///< in place of the colours: state 0 a friend, 1 an enemy
    std::vector<engine::Ref<engine::Ui2dTextMesh>> lblPopupDamage; ///< used in turn
    engine::Ref<engine::Ui2dTextMesh> playerName = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> clanName = engine::needed;
    engine::Ref<engine::SceneObject> clanNameWrapper; ///< none: the object of the label
    float minScaleRatio = 0.5f;
    float pixelsIndicatorUpToPer1000M = 5;
    float popupDamageAnimationTime = 1.5f;   ///< seconds
    float popupDamageAnimationDistance = 75; ///< interface units
    float popupDamageAnimationMaxScale = 1.5f;
    float dissolutionMoment = 0.5f;                   ///< share of the time after which a number fades
    float popupDamageAnimationScalingExtremum = 0.4f; ///< share of the time at which it is largest
    engine::Color DamageLabelAfterDamageColor = engine::Colors::WHITE;
    float PreDeathFadeCoeff = 0.25f; ///< alpha of name and flag without health

    engine::Ref<VehicleController> Vehicle;

    /// Once, after `Vehicle` was set.
    void Init();
    bool Hidden() const { return hidden; }
    void SetHidden(bool isHidden);
    int Award() const { return award; }
    void SetAward(int gold);
    bool IsOffenderForMain() const;
    void SetIsOffenderForMain(bool isOffender);
    engine::SceneObject& ClanNameWrapper() const;

    void RedrawHealthBar(int newValue);
    void AnimateLblPopupDamage(int damage);
    void SetupChatMessage(const BattleChatPanelItemData& data);
    void SetupUsedConsumable(const UsedConsumableData& data);

    /// Metres from the camera in this frame; none while the label is hidden or behind it.
    std::optional<float> Depth() const { return hidden ? std::nullopt : depth; }
    bool ShowsDamage() const;
    /// After it was placed: takes its room on the screen, or leaves the view when one of the `taken` areas is in its
    /// way.
    void TakeRoom(std::vector<engine::Bounds>& taken);

    void OnLateFrame() override;
    void OnDisabled() override { HideDamageLabels(); }

    BOOST_DESCRIBE_CLASS(TankIndicator, (engine::Component),
                         (awardGroup, lblAward, progressBar, sprFlag, avatar, sprKillerAim, wrapper,
                          wrapperTankIndicator, wrapperPopupDamage, chatMessageWrapper, chatMessage,
                          usedConsumableWrapper, usedConsumableSprite, useConsumableSpritesWithFrame,
                          friendProgressbarBgColor, friendProgressbarFillerColor, enemyProgressbarBgColor,
                          enemyProgressbarFillerColor, conditionHelper, lblPopupDamage, playerName, clanName,
                          clanNameWrapper, minScaleRatio, pixelsIndicatorUpToPer1000M, popupDamageAnimationTime,
                          popupDamageAnimationDistance, popupDamageAnimationMaxScale, dissolutionMoment,
                          popupDamageAnimationScalingExtremum, DamageLabelAfterDamageColor, PreDeathFadeCoeff),
                         (), ())

private:
    static constexpr int ACTUAL_DAMAGE_LABEL_SORTING_ORDER = 10;

    void InitDamageLabels();
    void HideDamageLabels();
    engine::Routine PopupDamage(engine::Ref<engine::Ui2dTextMesh> label);
    void OnFlagSettingsChanged(EventId, const EventInfo* info);
    void RefreshElements();
    void Place(const engine::Camera& camera, const VehicleController& myVehicle);
    void LeaveView();
    engine::Bounds Area() const;

    ChatMark chatMark;
    UsedConsumableData usedConsumableData;
    engine::Vector3 playerNameDefPos{};
    engine::Ref<engine::Camera> camera2d;
    std::vector<engine::Ref<engine::Renderer>> floatingParts;
    std::optional<float> depth;
    double coveredUntil = 0; ///< game time
    int award = 0;
    bool hidden = false;
    bool isInited = false;
    bool isAliveAfterLastDamage = true;
    bool usePopupDamageAnimation = false;
    engine::Vector3 lblPopupDamageStartPos{};
    float lblPopupDamageStartScale = 0;
    engine::Color damageLabelStartColor{};
    std::size_t nextDamageLabelIndex = 0;
};

} // namespace game
