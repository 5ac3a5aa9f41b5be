/*
 * Runs the training around the lessons, whose order a vehicle's class or its keyboard part gives.
 * Once the battle's interface exists, Init takes the controls away and starts TutorialRoutine,
 * which waits for the whole chain of lessons, then completes the training and ends the battle.
 * Each step is a routine started on this component and waited for, so stopping the component's
 * routines stops the lessons wherever they are. The remaining code is what lessons are built from:
 * control switches, blinking sprites, the message panel and the arrow.
 */
#include "game/tutorial/battle/BattleTutorial.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Rotations.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/camera/siblings/FlightCameraController.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/JoystickController.h"
#include "game/input/JoystickManager.h"
#include "game/input/KeyText.h"
#include "game/localization/Localizer.h"
#include "game/tutorial/battle/ArrowTilt.h"
#include "game/tutorial/battle/BattleTutorial_PC_Part.h"
#include "game/tutorial/battle/SkipLessonButton.h"
#include "game/ui/InterfaceCamera.h"
#include "game/ui/sprites/SpriteFromRes.h"
#include "game/ui/sprites/ui2dBaseSpriteExtensions.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BattleTutorial::SetCurrentBattleLesson(BattleLessons lesson) {
    *currentBattleLesson = lesson;
    // Sent after the lesson is stored, so a listener that asks CurrentBattleLesson() gets the new
    // one.
    Dispatcher::Send(EventId::BattleLessonStarted, EventInfo_I(static_cast<int>(lesson)));
}

// Changes no state: CurrentBattleLesson() keeps its value until the next lesson is set.
void BattleTutorial::ReportAccomplished(BattleLessons lesson) {
    Dispatcher::Send(EventId::BattleLessonAccomplished, EventInfo_I(static_cast<int>(lesson)));
}

bool BattleTutorial::IsCompleted() { return ProfileInfo::IsBattleTutorialCompleted(); }

// --- From the start to the end

void BattleTutorial::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::BattleEnd, On<&BattleTutorial::OnBattleEnd>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&BattleTutorial::CountBotKills>(this));
    Dispatcher::Subscribe(EventId::OnStatTableChangeVisibility, On<&BattleTutorial::OnStatTableChangeVisibility>(this));
    Dispatcher::Subscribe(EventId::OnExitToHangar, On<&BattleTutorial::Complete>(this));
    SetupCharacterTexture();
    // The return matters: Init() runs either now or on the interface's event, and running both
    // would start the lessons twice.
    if (BattleGUI::IsInitialized()) return Init();
    Dispatcher::Subscribe(EventId::BattleGUIIntialized, On<&BattleTutorial::Init>(this), 4);
}

void BattleTutorial::OnDestroyed() { ReleaseInstance(); }

void BattleTutorial::SetupCharacterTexture() {
    if (mainCharacterTexture) mainCharacterTexture->SetupCharacterTexture(true);
}

void BattleTutorial::Init() {
    for (const auto& anchor : anchors) anchor->SetCamera(CurSceneGuiCamera());
    GUIControlSpriteGroups::SetActiveSpriteGroups(GUIControlSpriteGroups::Everything(), false);
    // Virtual, so a vehicle's class takes away its own systems here too, as the robots do with
    // legs and torso.
    SetActiveControls(false);
    (*ProfileInfo::accomplishedTutorials)[Tutorials::battleTutorial] = false;
    Start(TutorialRoutine());
}

Routine BattleTutorial::TutorialRoutine() {
    const bool teachesKeys = battleTutorialPCPart && !BattleGUI::IsTargetPlatformForShowingJoysticks();
    // The keyboard part's lessons are also started on this component, not on the part, so that
    // StopRoutines() here reaches them.
    const auto lessons = Start(teachesKeys ? battleTutorialPCPart->Lessons() : Lessons());
    co_yield Until(lessons);
    // Comes before EndBattle(), because OnBattleEnd() stops this component's routines, this one
    // included.
    Complete();
    BattleController::EndBattle(BattleController::EndBattleCause::FinishedTutorial);
}

Routine BattleTutorial::RunSteps(std::vector<Routine> steps) {
    for (std::size_t i = 0; i < steps.size(); ++i) {
        // A step is started only when the one before it has ended, although the caller made all of
        // them beforehand.
        const auto step = Start(std::move(steps[i]));
        co_yield Until(step);
    }
}

// The parameters are taken by value, since the routine goes on after the call that made it and
// references to temporaries would dangle.
Routine BattleTutorial::Lesson(BattleLessons lesson, std::string lblName, VoiceEventKey voiceEventId,
                               Routine practice) {
    SetCurrentBattleLesson(lesson);
    const auto steps =
        Start(OneAfterAnother(ShowTutorMessage(lblName, voiceEventId), std::move(practice), HideTutorMessage()));
    co_yield Until(steps);
}

// --- Controls

void BattleTutorial::SetActiveControls(bool activate) {
    GUIControlSpriteGroups::SetActiveSpriteGroups(GUIControlSpriteGroups::UpDownJoystickSprites(), activate);
    SwitchAllJoysticks(activate);
    // Without an own vehicle only this switch is passed over; the sprites and sticks are set all
    // the same.
    if (VehicleController* vehicle = BattleController::MyVehicle()) vehicle->PrimaryFireIsOn = activate;
}

void BattleTutorial::SwitchJoystickOn(std::size_t index) {
    const JoystickManager* manager = JoystickManager::Instance();
    if (manager && index < manager->joysticks.size()) manager->joysticks[index]->IsOn = true;
}

void BattleTutorial::SwitchAllJoysticks(bool on) {
    if (!JoystickManager::HasInstance()) return;
    for (const auto& joystick : JoystickManager::Instance()->joysticks) joystick->IsOn = on;
}

void BattleTutorial::GiveGuns() {
    if (VehicleController* vehicle = BattleController::MyVehicle()) vehicle->PrimaryFireIsOn = true;
    GUIControlSpriteGroups::SetActiveSpriteGroups(GUIControlSpriteGroups::GunSightCircleSprites(), true);
}

void BattleTutorial::InitBlinkingRoutines(const Sprites& sprites, BlinkingMode mode) {
    // This forgets the handles of an earlier call but doesn't stop their routines, so call
    // StopBlinkingRoutines() before a second group blinks.
    blinkingRoutines.clear();
    for (const auto& sprite : sprites) {
        blinkingRoutines.push_back(Start(mode == BlinkingMode::smooth
                                             ? MiscTools::FadingRoutine(sprite, FADING_INTERVAL, 0)
                                             : MiscTools::BlinkingRoutine(sprite, BLINKING_INTERVAL)));
    }
}

void BattleTutorial::StopBlinkingRoutines() {
    // The member is emptied before the first Stop(), so a second call finds nothing to do.
    for (const RoutineHandle& routine : std::exchange(blinkingRoutines, {})) routine.Stop();
}

void BattleTutorial::ShowBlinking(const Sprites& sprites) {
    GUIControlSpriteGroups::SetActiveSpriteGroups(sprites, true);
    InitBlinkingRoutines(sprites, BlinkingMode::hard);
}

Routine BattleTutorial::WithBlinking(Sprites sprites, Routine practice) {
    ShowBlinking(sprites);
    const auto step = Start(std::move(practice));
    co_yield Until(step);
}

void BattleTutorial::EndBlinking(const Sprites& sprites) {
    // The routines stop first, or one of them could change the alpha again. One stopped in the
    // middle of a blink leaves its sprite faint, hence the reset to 1.
    StopBlinkingRoutines();
    for (const auto& sprite : sprites) SetAlpha(*sprite, 1);
}

// --- The message panel

const std::string& BattleTutorial::PanelClip() const {
    // Without this check an empty list would make the next line read past its end.
    if (emersion->clips.empty()) throw std::runtime_error("The tutorial's panel has no clip");
    return emersion->clips.begin()->first;
}

float BattleTutorial::PanelSeconds() const { return (*emersion)[PanelClip()].Length(); }

void BattleTutorial::SetAnimationDirection(AnimDirections direction) {
    ClipPlayer::Entry& clip = (*emersion)[PanelClip()];
    const bool isReversed = direction == AnimDirections::reversed;
    clip.speed = isReversed ? -1 : 1;
    // A reversed clip has to start at its end: with a length of 0.5 it runs from 0.5 down to 0,
    // while from 0 it would have nothing left to play.
    clip.time = isReversed ? clip.Length() : 0;
}

Routine BattleTutorial::ShowTutorMessage(std::string lblName, VoiceEventKey voiceEventId, std::optional<float> delay) {
    SetTutorialMessage(lblName, voiceEventId);
    // Only an absent delay falls back on the default; a delay of 0 counts as given.
    const float seconds = delay.value_or(delayBetweenLessons);
    co_yield Seconds(seconds);
}

void BattleTutorial::SetTutorialMessage(const std::string& lblName, VoiceEventKey voiceEventId) {
    // Skipping() reads this to decide whether the panel must leave before the battle ends.
    TutorMessageVisible = true;
    // The keys that the texts name, in the order of their parameters.
    std::array<std::string, 4> keys{"Move Forward", "Turn Left", "Turn Right", "Launch IRCM"};
    // Each action's name is replaced in place by the text of its key, so the order stays and every
    // message gets the same four.
    for (std::string& action : keys) action = KeyTextFor(action);
    lblTutorMessage->SetText(Localizer::GetTextWith(lblName, keys));
    SetAnimationDirection(AnimDirections::straight);
    emersion->Play(PanelClip());
    Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(voiceEventId)));
}

Routine BattleTutorial::HideTutorMessage() {
    // Cleared before the panel has left, so a skip during its way out doesn't play the clip from
    // its end again.
    TutorMessageVisible = false;
    SetAnimationDirection(AnimDirections::reversed);
    emersion->Play(PanelClip());
    // Waits for the whole way back, so that the next step can't bring in a new message while the
    // old one is leaving.
    co_yield Seconds(PanelSeconds());
}

void BattleTutorial::OnStatTableChangeVisibility(EventId /*id*/, const EventInfo* info) {
    // The scoreboard also says so when it only changes what it shows.
    const bool isVisible = As<EventInfo_B>(info).bool1;
    // A repeated state must not shift again: shown twice, the panel would stand at 20,000 instead
    // of 10,000, and hiding the scoreboard once would bring it back only halfway.
    if (std::exchange(isMovedAway, isVisible) == isVisible) return;
    const Vector3 shift = isVisible ? HIDE_OFFSET : -HIDE_OFFSET;
    // World axes keep the shift upright however the panel is turned, so the opposite shift returns
    // it exactly.
    lblTutorMessage->Object().Parent()->Translate(shift, Transform::Axes::World);
    if (skipLessonButton) skipLessonButton->Object().Translate(shift, Transform::Axes::World);
}

// --- The arrow

Vector3 BattleTutorial::ArrowPosition() { return {0, GameFacts::IsGame(Game::Gathmor | Game::Lumisk) ? 3 : 3.5f, 9}; }

void BattleTutorial::SetUpArrow() { HangArrowOn(Ref(BattleCamera::Instance())->Object()); }

void BattleTutorial::SetUpArrowOnFlightCamera() {
    const Ref camera = Ref(FlightCameraController::FlightCamInstance())->Object().GetBelow<Camera>();
    HangArrowOn(camera->Object());
}

void BattleTutorial::HangArrowOn(SceneObject& camera) {
    // The parent comes first, because the position and rotation below are relative to it. The
    // arrow then starts out facing as the camera does, and TurnArrow() brings it round.
    arrow->SetParent(&camera, Keep::Local);
    arrow->SetLocalPosition(ArrowPosition());
    arrow->SetLocalRotation(NO_ROTATION);
}

void BattleTutorial::TurnArrow(const SceneObject& target) {
    // One call covers only part of the turn, so it has to be repeated each frame. After ten calls
    // towards a resting target roughly a third of the angle is left, as 0.9 to the tenth power is
    // about 0.35.
    arrow->SetRotation(Nlerp(arrow->Rotation(), LookRotation(target.Position() - arrow->Position()), 0.1f));
    if (auto* body = arrow->GetBelow<ArrowTilt>(true)) body->goal = target.Position();
}

// With a target this makes one step of the turn, so callers repeat it while the target moves; null
// just hides the arrow.
void BattleTutorial::PointArrowAt(const SceneObject* target) {
    arrow->SetActive(target != nullptr);
    if (target) TurnArrow(*target);
}

} // namespace game
