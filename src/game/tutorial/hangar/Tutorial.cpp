/*
 * Carries a tutorial step from creation to completion. Init, run when the hangar is ready, starts
 * loading the step's parts, which are placed on the anchors of its holder; a derived step then
 * calls Teach with its tutorial and page. Hangar events lead to Refresh, which shows or hides the
 * holder's wrapper by IsActive. CloseTutorial records the tutorial as accomplished and announces
 * the index, an event on which steps refresh again.
 */
#include "game/tutorial/hangar/Tutorial.h"

#include "engine/content/Content.h"
#include "engine/core/TypeName.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/tutorial/hangar/TutorialsController.h"
#include "game/ui/InterfaceCamera.h"
#include "game/ui/buttons/MainMenuButtons.h"
#include "game/ui/sprites/SpriteFromRes.h"
#include "game/ui/state/ChangeElementStateRequestInfo.h"

namespace game {

using namespace engine;

void Tutorial::OnCreated() {
    holder = Object().Get<game::TutorialHolder>();
    ClaimInstance();
    for (const EventId id : {EventId::AfterHangarInit, EventId::TutorialIndexChanged, EventId::PageChanged,
                             EventId::ProfileInfoLoadedFromServer, EventId::TutorialsInitialized}) {
        bus.Add(id, On<&Tutorial::Refresh>(this), 4);
    }
    bus.Add(EventId::OnLanguageChange, On<&Tutorial::OnLanguageChange>(this));
}

void Tutorial::OnStarted() {
    // When the hangar is ready already, its event may have passed, so Init runs directly.
    if (HangarController::IsReady()) return Init();
    bus.Add(EventId::AfterHangarInit, On<&Tutorial::Init>(this));
}

void Tutorial::OnDestroyed() {
    ReleaseInstance();
    bus.Clear();
}

void Tutorial::Init() {
    // A second pass would load the parts twice.
    if (std::exchange(isInitialized, true)) return;
    Object().name = ShortNameOf(typeid(*this));
    SetCameraToAnchors();
    StartTask(InstantiateTutorialParts());
}

void Tutorial::SetCameraToAnchors() {
    for (const auto& anchor : holder->anchors) anchor->SetCamera(CurSceneGuiCamera());
}

void Tutorial::SetParams(std::string newPage, int newIndex) {
    page = std::move(newPage);
    index = newIndex;
}

void Tutorial::Teach(Tutorials tutorial, TutorialPages onPage) {
    // The enumerator's name is compared with the pager's page name, so renaming one of
    // TutorialPages changes where its step shows.
    SetParams(std::string(NameOf(onPage)), static_cast<int>(tutorial));
    Refresh();
}

bool Tutorial::IsActive() const { return ProfileInfo::TutorialIndex() == index && GUIPager::ActivePageName() == page; }

void Tutorial::Refresh() { Start(RefreshingRoutine()); }

Routine Tutorial::RefreshingRoutine() {
    holder->wrapper->SetActive(IsActive());
    co_yield EndOfFrame;
}

Routine Tutorial::RefreshOver(std::set<std::type_index> panels, std::optional<VoiceEventKey> voice) {
    holder->wrapper->SetActive(IsActive());
    // The request carries the opposite of IsActive: the panels go off while the step shows and may
    // come back when it doesn't.
    const ChangeElementStateRequestInfo request{this, std::move(panels), !IsActive()};
    Dispatcher::Send(EventId::ChangeElementStateRequest, EventInfo_U({Value::Box(request)}));
    co_yield EndOfFrame;
    // Activity is tested again, as it may have changed by the end of the frame. The flag is
    // exchanged last, so a refresh of an inactive step does not use up the line.
    if (voice && IsActive() && !std::exchange(didPlayVoice, true)) {
        Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(*voice)));
    }
}

void Tutorial::CloseTutorial() {
    // An event that comes while another tutorial is current must not complete this one.
    if (ProfileInfo::TutorialIndex() != index) return;
    if (TutorialsController* controller = TutorialsController::Instance()) Destroy(controller->tutorialGroups[index]);
    Destroy(Object());
    (*ProfileInfo::accomplishedTutorials)[static_cast<Tutorials>(index)] = true;
    // The index is read after the flag is set, so listeners get the value as it stands then.
    Dispatcher::Send(EventId::TutorialIndexChanged, EventInfo_I(ProfileInfo::TutorialIndex()));
    ProfileInfo::SaveToServer();
}

// --- Parts

std::string Tutorial::GetHangarTemplatePath(TutorTemplate kind) {
    return fmt::format("{}/Interface/Hangar/Tutorials/{}", NameOf(GameFacts::CurInterface()), NameOf(kind));
}

float Tutorial::GetYPosCorrection() {
    const Camera* camera = Camera::Main();
    // 4:3 is 1.33 and gets 180; 16:10 is 1.6 and gets 60; 16:9 is 1.78, more than 0.1 from both,
    // and gets 0, as does a missing camera.
    const auto isNear = [&](float aspect) { return camera && std::abs(camera->Aspect() - aspect) < 0.1f; };
    if (isNear(4.0f / 3)) return 180;
    return isNear(1.6f) ? 60 : 0;
}

const MainMenuButtons& Tutorial::MenuButtons() { return *Ref(TutorialsController::Instance())->mainMenuButtons; }

void Tutorial::SetupCharacterTexture(bool isBattle) {
    if (mainCharacterTexture) mainCharacterTexture->SetupCharacterTexture(isBattle);
}

Tutorial::PartTask Tutorial::InstantiateTutorialPart(Part part) {
    const std::string asset(NameOf(part.kind));
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("tutorials", asset));
    co_yield Until(load);
    if (!load.Result()) {
        Log::Error("Error while InstantiateTutorialPart! message: no template {}, stacktrace = {}", asset,
                   Object().name);
        co_return nullptr;
    }
    co_return Place(Content::Instantiate(*load.Result()), part);
}

SceneObject* Tutorial::Place(SceneObject& copy, const Part& part) {
    SceneObject* parent = part.parent.Get();
    const auto anchor = static_cast<std::size_t>(part.anchor);
    // A given parent wins. Otherwise the anchor's number is the index in the holder's list, and
    // the range test covers a holder with fewer anchors.
    if (!parent && holder && anchor < holder->anchors.size()) parent = &holder->anchors[anchor]->Object();
    if (!parent) {
        Log::Error("Cant setup anchor to tutorial.");
        copy.SetActive(false);
        return nullptr;
    }
    copy.SetParent(parent);
    // A world position becomes local to the parent. The guide, for example, keeps the x found this
    // way, but its default yOffset of -820 replaces the y, and its z is the default 5.
    const Vector3 local = part.isPositionLocal ? part.position : parent->PointToLocal(part.position);
    copy.SetLocalAngles(part.eulerAngles);
    copy.SetLocalPosition({local.x, part.yOffset.value_or(local.y), part.zyOffset});
    // Remembered because a change of language sets up this texture again.
    if (part.kind == TutorTemplate::CharacterFromRes) mainCharacterTexture = copy.Get<SpriteFromRes>();
    SetupCharacterTexture(IsBattleTutor());
    if (!part.partName.empty()) copy.name = part.partName;
    // The name is set before this, as it is the key of the text.
    if (part.isLocalizationNeeded) copy.Add<LabelLocalizationAgent>();
    return &copy;
}

Tutorial::PartTask Tutorial::InstantiateTutor(std::string messageKey, std::optional<Vector3> point) {
    constexpr float BATTLE_TUTOR_SIZE = 350;
    const Vector3 above = point ? *point : MenuButtons().vehicleShopBtn->Position();
    const auto making = StartTask(InstantiateTutorialPart({.kind = TutorTemplate::CharacterFromRes,
                                                           .anchor = CharacterAnchor(),
                                                           .position = above + RIGHT * CharacterXOffset(),
                                                           .yOffset = CharacterYOffset(),
                                                           .partName = "Character"}));
    co_yield Until(making);
    const Ref character = making.Result();
    if (!character) co_return nullptr;

    const Ref picture = character->Get<SpriteFromRes>();
    // Resized before the size is read, because the message is placed by it: for 350 by 350 the
    // default offsets give 210, 323.
    if (picture && IsBattleTutor()) picture->SetTextureDimensions(BATTLE_TUTOR_SIZE, BATTLE_TUTOR_SIZE);
    const Vector2 size = Ref(picture ? picture->Sprite() : character->Get<Ui2dSprite>())->Size();
    const auto message =
        StartTask(InstantiateTutorialPart({.kind = TutorTemplate::TutorialMessage,
                                           .anchor = TutorialMessageAnchor(),
                                           .position = {size.x + MessageXOffset(), size.y + MessageYOffset(), 0},
                                           .partName = std::move(messageKey),
                                           .isLocalizationNeeded = true,
                                           .parent = character,
                                           .isPositionLocal = true}));
    co_yield Until(message);
    // The message's result is not looked at, so the guide is returned even when its message could
    // not be made.
    co_return character;
}

Tutorial::PartTask Tutorial::InstantiateMenuArrow(Ref<SceneObject> button) {
    // The button's position is read at the call, before the arrow's template has loaded.
    return InstantiateTutorialPart({.anchor = TutorialMainMenuArrowPointerAnchor(),
                                    .position = button->Position() + UP * ArrowYOffset(),
                                    .partName = "ArrowPointerWrapper"});
}

} // namespace game
