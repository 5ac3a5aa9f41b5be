#pragma once

#include <vector>

#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dTextMesh;
class Ui2dToggleGroup;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class Factory;
class FortunePageMultiFuncButton;
class RoulettItem;

/// The wheel of fortune. The server draws the sector when a spin begins; the wheel brakes so that it lands there.
class FortunePage : public HangarPage, public Singleton<FortunePage, SecondCopy::Replaces> {
public:
    ENUM_IN_CLASS(RoulettState, int, Stop = 0, Drag = 1, Rotate = 2, Deceleration = 3)
    ENUM_IN_CLASS(Tab, int, Roulett = 0, Award = 1)

    static constexpr const char* PAGE_NAME = "FortunePage";

    // What the profile says.
    static int AttemptsLeft();
    static int Sector();            ///< won and not collected; 0: none
    static int TimeToNextAttempt(); ///< seconds
    static int CurAttempt();
    static bool IsWaitingForNextAttempt() { return !IsAllAttemptsUsed() && TimeToNextAttempt() > 0; }
    static bool IsAllAttemptsUsed() { return AttemptsLeft() < 1; }
    static bool CanSpinTheRoulett() { return !IsAllAttemptsUsed() && TimeToNextAttempt() < 1; }
    static bool IsAwardObtained() { return Sector() == 0; }

    RoulettState State() const { return state; }
    void SetState(RoulettState newState);
    /// Of "btnOk", which spins, stops or leaves, and of "btnTakeRoulettAward".
    void OnClick(engine::Ui2dItem& item);
    void OnTabChanged();
    void SpinTheRoulett();
    void TakeAward();
    void UpdateElements();

    // --- Motion, in degrees and seconds (FortunePage.Motion.cpp)
    float WheelAngle() const; ///< in [0, 360); it falls as the wheel turns
    void RotateRoulett(float angle, bool addToCurrentAngle);
    /// Finds the even braking that ends on the target.
    void StartAcceleration();
    void GenerateRandomMaxVelocity();
    /// Counts the pause after the landing, and stops at its end.
    void RoulettCanBeStoped(float deltaTime);
    float TargetItemAngle() const;
    float CurRoulettRotationProgress() const { return 360 - WheelAngle(); }
    bool IsNeededItemChoosed() const;
    float ClampedCircularVelocity() const { return randomGeneratedMaxVelocity; }
    bool RotatesForAMinTime() const;
    bool CanStartDeceleration() const { return !isWaitingServerAnswer && RotatesForAMinTime(); }
    float SwipeDistance() const { return glm::length(endPos - startPos); }
    float SwipeTime() const { return endTime - startTime; }
    static float AnglePerPixel();

    engine::Ref<Factory> roulettFactory = engine::needed;
    engine::Ref<engine::Ui2dToggleGroup> tabs = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> pages; ///< one for each tab
    engine::Ref<engine::Ui2dSlicedSprite> awardWindowSprite = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> awardWindowText = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> awardWindowDesc = engine::needed;
    engine::Ref<ActivatedUpDownButton> roulettLock = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnTakeAward = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> roulettLockText = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> roulettLockTime = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblUseNumber = engine::needed;
    engine::Ref<engine::Ui2dItem> swipeUIItem;
    engine::Ref<engine::SceneObject> roulettSprite = engine::needed; ///< what turns
    std::vector<engine::Ref<FortunePageMultiFuncButton>> multiButtons;
    engine::Ref<engine::SceneObject> multiButtonRootObject = engine::needed;
    float minSwipeDistance = 50; ///< pixels; not read
    float minStartCircularVelocity = 100;
    float maxStartCircularVelocity = 1080;
    float stopCircularVelocity = 30;
    float minRotationTime = 3;
    float maxDeceleration = 360;
    float delayBeforeAward = 1;

    void Create() override;
    void Destroy() override { ReleaseInstance(); }
    void Init() override;
    void Show() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FortunePage, (HangarPage),
                         (roulettFactory, tabs, pages, awardWindowSprite, awardWindowText, awardWindowDesc, roulettLock,
                          btnTakeAward, roulettLockText, roulettLockTime, lblUseNumber, swipeUIItem, roulettSprite,
                          multiButtons, multiButtonRootObject, minSwipeDistance, minStartCircularVelocity,
                          maxStartCircularVelocity, stopCircularVelocity, minRotationTime, maxDeceleration,
                          delayBeforeAward, OnClick, OnTabChanged),
                         (), ())

private:
    engine::Ref<RoulettItem> TargetItem() const; ///< the cell of `Sector`
    void SelectTab(Tab tab);
    void UpdateMultiButtons();
    void OnOptionsChanged();
    void UpdateSectors();
    void OnButtonOkClick();
    void Post(const char* path, void (FortunePage::*answered)(bool isDone));
    void OnRolled(bool isDone);
    void OnAwardTaken(bool isDone);
    void Brake(float deltaTime);

    RoulettState state = RoulettState::Stop;
    bool isWaitingServerAnswer = false;
    engine::Vector2 awardSpriteInitialSize{0, 0};
    float randomGeneratedMaxVelocity = 0; ///< of this spin

    // Braking
    bool needStartAcceleration = false;
    float accelerationSpeed = 0; ///< the speed now
    float acceleration = 0;
    float distanceLeft = 0;
    float delayBeforeAwardTimer = 0;

    // Dragging, in pixels and real seconds
    engine::Vector2 startPos{0, 0};
    engine::Vector2 endPos{0, 0};
    float startTime = 0;
    float endTime = 0;
};

} // namespace game
