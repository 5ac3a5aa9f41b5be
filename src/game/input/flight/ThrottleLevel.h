#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/math/Vectors.h"

namespace engine {
class BoxCollider;
class Ui2dItem;
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

class ActivationScript;
class FlightController;

/// The upright slider by which a flying vehicle's speed is set: dragged, stepped by two buttons or moved by the
/// "Accelerator" axis. Its filler shows how far the speed has followed.
class ThrottleLevel : public engine::Component {
public:
    static constexpr float THUMB_SLIDING_SPEED = 200; ///< interface units a second

    /// 0 at the bottom, 1 at the top; from -1 for a centred slider.
    static inline engine::PerApp<float> Value{0};

    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    engine::Ref<engine::SceneObject> thumb = engine::needed;  ///< its height counts from the track's lower end
    engine::Ref<engine::SceneObject> filler = engine::needed; ///< its item and collider are those of the whole track
    engine::Ref<engine::Ui2dSlicedSprite> sprBackground = engine::needed; ///< the track
    float throttleMultiplier = 2;                                         ///< interface units a frame, by the keys
    engine::Ref<ActivationScript> platformSpecificPositionChanger;        ///< state 0 for touch, 1 for keys
    // The step buttons. They, the thumb and the track are bound to the handlers below at the creation.
    engine::Ref<engine::Ui2dItem> btnHigher;
    engine::Ref<engine::Ui2dItem> btnLower;

    bool IsOn = true; ///< off, it follows no input and `Value` stays

    void OnBtnHigherPressed() { isThumbPressedHigher = true; }
    void OnBtnLowerPressed() { isThumbPressedLower = true; }
    void OnBtnRelease() { isThumbPressedHigher = isThumbPressedLower = false; }
    void OnLevelBarPressed() { isBarPressed = true; }
    void OnLevelBarReleased() { isBarPressed = false; }
    void OnLevelPressed() { isThumbPressed = true; }
    void OnLevelReleased() { isThumbPressed = false; }

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(ThrottleLevel, (engine::Component),
                         (wrapper, thumb, filler, sprBackground, throttleMultiplier, platformSpecificPositionChanger,
                          btnHigher, btnLower),
                         (), ())

protected:
    static float MinThumbPosition() { return 0; }
    float MaxThumbPosition() const;
    /// The vehicle's speed over the one that it strives for.
    float AccelerationProgress() const;
    /// In the world.
    float FillerColliderHeight() const;
    void PlaceThumbAt(float height);
    void SetFillerHeight(float height);

    virtual float MinFillerSize() const { return 0; }
    virtual float MaxFillerSize() const { return MaxThumbPosition(); }
    virtual void OnMyTankRespawned();
    virtual void ResetThumbPosition() { PlaceThumbAt(0); }
    virtual void SetupFiller();
    virtual void UpdateFiller();
    virtual void UpdateValue();
    virtual void CalcThumbPressed();
    virtual void CalcThumbPressedHigher();
    virtual void CalcThumbPressedLower();
    virtual void CalcThumbAndBarReleased();

    engine::Vector3 thumbPosition{}; ///< where the thumb goes in the next frame

private:
    void Init();
    void FollowFinger(const engine::Ui2dItem& item);

    engine::Ref<FlightController> flightController;
    engine::Ref<engine::Ui2dItem> thumbUIItem;
    engine::Ref<engine::Ui2dItem> fillerUIItem;
    engine::Ref<engine::Ui2dSlicedSprite> fillerSprite;
    engine::Ref<engine::BoxCollider> fillerCollider;
    bool isBarPressed = false;
    bool isThumbPressed = false;
    bool isThumbPressedHigher = false;
    bool isThumbPressedLower = false;
};

/// Its thumb rests in the middle and springs back there.
class CentredThrottleLevel : public ThrottleLevel {
public:
    static constexpr float FACTOR = 2;

    BOOST_DESCRIBE_CLASS(CentredThrottleLevel, (ThrottleLevel), (), (), ())

protected:
    float MaxFillerSize() const override { return Half(); }
    void ResetThumbPosition() override { PlaceThumbAt(Half()); }
    void SetupFiller() override;
    void UpdateFiller() override;
    void UpdateValue() override;
    void CalcThumbAndBarReleased() override;

private:
    float Half() const { return MaxThumbPosition() / FACTOR; }
};

} // namespace game
