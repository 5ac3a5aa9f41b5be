// How a label looks and where it stands. What it is told: TankIndicators.cpp; who gets the killer's mark:
// BattleController.Revenge.cpp.
#include "game/battle/ui/indicators/TankIndicator.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/DT.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/social/avatars/Avatar.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/sprites/CountryFlag.h"
#include "game/ui/state/ActivationScript.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

constexpr int NAME_LETTERS = 14;
constexpr float KILLER_MARK_GAP = 5;
constexpr float VANISHING_DEPTH = 180; ///< metres at which a label would have shrunk to nothing
constexpr float OUT_OF_VIEW = 10000;
constexpr float DAMAGE_FLASH_END = 0.4f; ///< share of its time by which a number has its own colour
// So that no label flickers, one that gave way comes back only with this much room around it, for this long.
constexpr Vector3 ROOM_TO_COME_BACK{6, 6, 0};
constexpr double SECONDS_TO_COME_BACK = 0.3;

void MoveAlongX(SceneObject& object, float x) {
    object.SetLocalPosition({x, object.LocalPosition().y, object.LocalPosition().z});
}

} // namespace

// A second call would subscribe the handlers again and take a name position that `RefreshElements`
// may already have moved.
void TankIndicator::Init() {
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&TankIndicator::RefreshElements>(this));
    Dispatcher::Subscribe(EventId::FlagSettingsChanged, On<&TankIndicator::OnFlagSettingsChanged>(this));
    // Must be read before `RefreshElements`, which moves the name into the flag's place when no
    // flag is shown.
    playerNameDefPos = playerName->Object().LocalPosition();
    chatMark.Hide(chatMessageWrapper);
    if (usedConsumableWrapper) usedConsumableWrapper->SetActive(false);
    InitDamageLabels();
    for (Renderer* part : wrapperTankIndicator->GetAllBelow<Renderer>(true)) floatingParts.emplace_back(part);
    // Without a `BattleGUI` there is no `camera2d`; the label is then never placed and `Depth`
    // stays empty.
    if (BattleGUI::HasInstance()) camera2d = BattleGUI::Instance()->GuiCamera();
    SetIsOffenderForMain(false);
    playerName->characterLimit = NAME_LETTERS;
    SetAward(0);
    ClanNameWrapper().SetActive(!Vehicle->data->clanName.empty());
    clanName->SetText(Vehicle->data->clanName);
    RefreshElements();
    // Last, since `OnLateFrame` leaves the label alone until this is set.
    isInited = true;
}

SceneObject& TankIndicator::ClanNameWrapper() const { return clanNameWrapper ? *clanNameWrapper : clanName->Object(); }

void TankIndicator::SetHidden(bool isHidden) {
    hidden = isHidden;
    wrapper->SetActive(!isHidden);
    if (isHidden) HideDamageLabels();
}

// A negative award counts as 0, and 0 hides the whole group.
void TankIndicator::SetAward(int gold) {
    award = std::max(gold, 0);
    awardGroup->SetActive(award > 0);
    if (award > 0) lblAward->SetText(std::to_string(award));
}

// The mark's own switch is the only record of this state; there is no separate flag to keep in
// step.
bool TankIndicator::IsOffenderForMain() const { return sprKillerAim->Object().IsSwitchedOn(); }

void TankIndicator::SetIsOffenderForMain(bool isOffender) { sprKillerAim->Object().SetActive(isOffender); }

void TankIndicator::RedrawHealthBar(int newValue) {
    progressBar->SetPercentage(Ratio(newValue, Vehicle->data->maxArmor));
    const bool isAlive = newValue > 0;
    // Stores the new state and compares it with the old one, so the alpha is written only when
    // health crosses 0, in either direction.
    if (isAlive == std::exchange(isAliveAfterLastDamage, isAlive)) return;
    playerName->color.a = sprFlag->color.a = isAlive ? 1 : PreDeathFadeCoeff;
}

void TankIndicator::SetupChatMessage(const BattleChatPanelItemData& data) {
    if (chatMessage) chatMessage->SetText(data.ChatMessage());
    chatMark.Show(chatMessageWrapper, data);
}

void TankIndicator::SetupUsedConsumable(const UsedConsumableData& data) {
    const auto consumable = GameData::consumableInfos->find(data.consumableId);
    // An unknown consumable or a label without the wrapper changes nothing; an icon already on
    // show stays until its own data runs out in `OnLateFrame`.
    if (consumable == GameData::consumableInfos->end() || !usedConsumableWrapper) return;
    usedConsumableData = data;
    usedConsumableSprite->SetSprite(consumable->second->GetIcon(useConsumableSpritesWithFrame));
    usedConsumableWrapper->SetActive(true);
}

void TankIndicator::OnFlagSettingsChanged(EventId, const EventInfo* info) {
    const auto* whose = dynamic_cast<const EventInfo_I*>(info);
    // An event that names no player concerns all labels; one with an id refreshes just that
    // player's.
    if (!whose || (Vehicle && whose->int1 == Vehicle->PlayerId())) RefreshElements();
}

void TankIndicator::RefreshElements() {
    if (!Vehicle || !Vehicle->data) return;
    const TankData& data = *Vehicle->data;
    // Friend or enemy can be told only once the player has a vehicle. Until then the bar keeps its
    // colours, and `MainTankAppeared` brings this method round again.
    if (BattleController::MyVehicle()) {
        const bool isFriend = Vehicle->IsMainsFriend();
        if (conditionHelper) {
            conditionHelper->SetState(isFriend ? 0 : 1);
        } else {
            progressBar->SetBarColor(isFriend ? friendProgressbarFillerColor : enemyProgressbarFillerColor);
            progressBar->SetBGColor(isFriend ? friendProgressbarBgColor : enemyProgressbarBgColor);
        }
    }

    const AvatarOption option = *ProfileInfo::avatarOption;
    if (option == AvatarOption::showEverything || option == AvatarOption::showOnlyAvatars) {
        const bool isSocial = data.socialPlatform != SocialPlatform::Undefined;
        avatar->Init(isSocial ? Models::Player(data.socialPlatform, data.socialUID) : Models::Player());
        avatar->DownloadAvatar();
    } else {
        avatar->Hide();
    }
    const bool hasFlag =
        !data.hideMyFlag && (option == AvatarOption::showEverything || option == AvatarOption::showOnlyFlags);
    sprFlag->Object().SetActive(hasFlag);
    ShowCountryFlag(*sprFlag, data.country);

    // Counted from the stored position, not the present one, so the name returns to its place when
    // the flag is switched on again.
    const float nameX = hasFlag ? playerNameDefPos.x : sprFlag->Object().LocalPosition().x;
    playerName->SetText(data.playerName);
    MoveAlongX(playerName->Object(), nameX);
    if (!data.clanName.empty()) MoveAlongX(clanName->Object(), nameX);
    // After `SetText`, as the mark stands behind the width of the new name: a width of 80 puts it
    // at 85.
    MoveAlongX(sprKillerAim->Object(), playerName->LocalBounds().Size().x + KILLER_MARK_GAP);
}

void TankIndicator::OnLateFrame() {
    const VehicleController* myVehicle = BattleController::MyVehicle();
    // Cleared before the early returns, so a label that is not placed in this frame takes no part
    // in the sharing of room in `TankIndicators`.
    depth.reset();
    if (!isInited || hidden || !myVehicle || !Vehicle) return;
    if (const Camera* camera = Camera::Main(); camera && camera2d) Place(*camera, *myVehicle);
    chatMark.Update(chatMessageWrapper);
    if (usedConsumableWrapper && !usedConsumableData.IsLive()) usedConsumableWrapper->SetActive(false);
}

void TankIndicator::Place(const Camera& camera, const VehicleController& myVehicle) {
    const Vector3 position = Vehicle->Object().Position();
    // A point behind the camera would still project onto the screen, mirrored. `depth` stays empty
    // on this path.
    if (camera.WorldToViewport(position).z <= 0) return LeaveView();
    const Vector3 seen = camera.WorldToViewport(Vehicle->IndicatorPointPosition());
    depth = seen.z;
    // At a depth of 45 m the scale is 1 - 45 / 180 = 0.75; with the default `minScaleRatio` it
    // stops shrinking at 90 m. The cap of 1 matters when the indicator point lies behind the
    // camera though the vehicle does not.
    wrapper->SetLocalScale(Vector3(std::max(std::min(1 - seen.z / VANISHING_DEPTH, 1.0f), minScaleRatio)));
    // The distance is from the player's vehicle, not from the camera: 200 m at the default 5 lifts
    // the label by 1 unit.
    const float lift = glm::distance(myVehicle.Object().Position(), position) * pixelsIndicatorUpToPer1000M * 0.001f;
    wrapperTankIndicator->SetPosition(camera2d->ViewportToWorld(seen) + UP * lift);
    const SceneObject* gun = Vehicle->ShotPoint();
    wrapperPopupDamage->SetPosition(camera2d->ViewportToWorld(gun ? camera.WorldToViewport(gun->Position()) : seen));
}

// Moves the label away instead of switching it off, so its parts keep running and `Area` can still
// measure them after the next `Place`.
void TankIndicator::LeaveView() {
    wrapperTankIndicator->SetPosition(Object().Position() - Object().Forward() * OUT_OF_VIEW);
}

Bounds TankIndicator::Area() const {
    // Starts as a point at the health bar, so there is a valid place even when no part is running.
    Bounds area{progressBar->Object().Position()};
    for (const Ref<Renderer>& part : floatingParts) {
        if (part && part->IsRunning()) area.Encapsulate(part->WorldBounds());
    }
    // Labels keep their different depths in the interface's space; flattened, they can meet in
    // `Intersects` wherever they overlap on the screen.
    area.center.z = area.extents.z = 0;
    return area;
}

// Callers that come first win, so the order of the calls decides which label stays. A label that
// clashes at 10.0 s is away until at least 10.3 s, and each clash in that time, tested with the
// wider box, starts the wait again.
void TankIndicator::TakeRoom(std::vector<Bounds>& taken) {
    const Bounds area = Area();
    Bounds wanted = area;
    if (Time::Now() < coveredUntil) wanted.extents += ROOM_TO_COME_BACK;
    if (std::ranges::any_of(taken, [&](const Bounds& other) { return other.Intersects(wanted); })) {
        coveredUntil = Time::Now() + SECONDS_TO_COME_BACK;
    }
    if (Time::Now() < coveredUntil) return LeaveView();
    // The plain area is recorded, not the widened one, so the extra margin does not push other
    // labels away.
    taken.push_back(area);
}

bool TankIndicator::ShowsDamage() const {
    return std::ranges::any_of(lblPopupDamage, [](const auto& label) { return label->Object().IsSwitchedOn(); });
}

void TankIndicator::InitDamageLabels() {
    // The first label is the model for all: its place, scale and colour are read before an
    // animation changes them.
    if (!lblPopupDamage.empty()) {
        const Ui2dTextMesh& first = *lblPopupDamage.front();
        lblPopupDamageStartPos = first.Object().LocalPosition();
        lblPopupDamageStartScale = first.scale.x;
        damageLabelStartColor = first.color;
    }
    HideDamageLabels();
    // `PopupDamage` divides by the extremum and by 1 minus it, hence the open range. An empty list
    // leaves the start scale at 0 and so turns the animation off, which also spares
    // `AnimateLblPopupDamage` an index into nothing.
    usePopupDamageAnimation = popupDamageAnimationTime > 0 && popupDamageAnimationDistance > 0 &&
                              lblPopupDamageStartScale > 0 &&
                              popupDamageAnimationMaxScale >= lblPopupDamageStartScale &&
                              popupDamageAnimationScalingExtremum > 0 && popupDamageAnimationScalingExtremum < 1;
    if (!usePopupDamageAnimation) DT::LogError("[TankIndicator] Wrong Parameters for PopupDamage!");
}

void TankIndicator::HideDamageLabels() {
    // A stopped routine no longer switches its label off, so the loop below has to.
    StopRoutines();
    for (const Ref<Ui2dTextMesh>& label : lblPopupDamage) {
        if (label) label->Object().SetActive(false);
    }
}

void TankIndicator::AnimateLblPopupDamage(int damage) {
    if (!usePopupDamageAnimation || hidden || !Object().IsActive()) return;
    const Ref<Ui2dTextMesh> label = lblPopupDamage[nextDamageLabelIndex];
    label->SetText(std::to_string(damage));
    // The label whose turn it is still rises, so all are in use: it shows the new number and
    // finishes its old course. The index stays, and the next hit looks at the same label.
    if (label->Object().IsSwitchedOn()) return;
    Start(PopupDamage(label));
    nextDamageLabelIndex = (nextDamageLabelIndex + 1) % lblPopupDamage.size();
}

Routine TankIndicator::PopupDamage(Ref<Ui2dTextMesh> label) {
    label->Object().SetActive(true);
    // Every label sinks by one and the newest is then set to 10, so three in a row lie at 10, 9
    // and 8 with the latest on top.
    for (const Ref<Ui2dTextMesh>& other : lblPopupDamage) --other->sortingOrder;
    label->sortingOrder = ACTUAL_DAMAGE_LABEL_SORTING_ORDER;

    for (float progress = 0; progress < 1 && label->Object().IsActive();) {
        const float peak = popupDamageAnimationScalingExtremum;
        // Rises from 0 to 1 at the peak and falls back to 0 at the end. With a peak of 0.4,
        // progress 0.2 and 0.7 both give 0.5, halfway between the start and the largest scale.
        const float swell = progress <= peak ? progress / peak : (1 - progress) / (1 - peak);
        const float scale = Lerp(lblPopupDamageStartScale, popupDamageAnimationMaxScale, swell);
        label->Object().SetLocalPosition(lblPopupDamageStartPos + UP * (progress * popupDamageAnimationDistance));
        label->SetScale({scale, scale, label->scale.z});
        // Begins in `DamageLabelAfterDamageColor` and is halfway to the label's own colour at
        // progress 0.2.
        label->color = Lerp(damageLabelStartColor, DamageLabelAfterDamageColor, 1 - progress / DAMAGE_FLASH_END);
        // After the colour, which overwrites alpha as well. With a `dissolutionMoment` of 0.5,
        // progress 0.75 gives an alpha of 0.5.
        label->color.a = 1 - InverseLerp(dissolutionMoment, 1, progress);
        progress += Time::Delta() / popupDamageAnimationTime;
        co_yield NextFrame;
    }
    // Also frees the label for `AnimateLblPopupDamage`, which takes one that is switched on as
    // busy.
    label->Object().SetActive(false);
}

} // namespace game
