#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/value/OrderedMap.h"
#include "game/core/events/BusSubscriptions.h"
#include "game/core/scene/Singleton.h"
#include "game/data/catalogue/GunShellInfo.h"

namespace engine {
class Camera;
class Ui2dCamera;
class Ui2dItem;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class FireButtonBase;
class IGunSight;
class JoystickManager;
class ThrottleLevel;

/// Root of the battle screen, through which the rest of the game reaches its camera, sight, fire buttons and status
/// line. Without a screen the static operations do nothing.
class BattleGUI : public engine::Component, public Singleton<BattleGUI, SecondCopy::Replaces> {
public:
    using FireButtonTable = engine::OrderedMap<GunShellInfo::ShellType, engine::Ref<FireButtonBase>>;
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    /// The player's vehicle has appeared on this screen.
    static bool IsInitialized() { return *isInitialized; }
    /// The scoreboard or the settings window covers the battle.
    static bool IsWindowOnScreen();
    /// The touch layout is in use, not that of keys and mouse. Where there is a choice, each battle keeps that of the
    /// finger or the mouse that started it.
    static bool IsTargetPlatformForShowingJoysticks();

    /// Of two buttons for one shell type the later one counts.
    static const FireButtonTable& FireButtons();
    /// The entry of `FireButtons`; null when there is none.
    static FireButtonBase* FireButton(GunShellInfo::ShellType shellType);
    /// The line is seen while it has a text and the scoreboard is closed.
    static void SetStatusText(const std::string& text);
    static void HideGunSight();
    /// Puts the sight on a point of the world; called in every frame in which a target is aimed at.
    static void ShowGunSightForWorld(const engine::Vector3& position, float distance);

    engine::Camera* GuiCamera() const;
    engine::Ui2dCamera* Ui2dGuiCamera() const;
    engine::Ui2dSprite* StaticGunsight() const;
    game::ThrottleLevel* ThrottleLevel() const; ///< null but for flying vehicles

    // Both groups stay hidden until the player's vehicle appears.
    Objects objectsToHideWhenStatTableAppears;
    Objects objectsToHideOnExitToHangar;
    std::vector<engine::Ref<FireButtonBase>> fireButtons;
    Objects objectsToActivateOnAwake;
    Objects objectsToDeactivateOnAwake;
    // Each belongs to one layout only.
    Objects objectsForTouchInterface;
    Objects objectsForPCInterface;
    // Those that content leaves open are looked up below the camera.
    engine::Ref<engine::Ui2dItem> zoomButton;
    engine::Ref<engine::Ui2dSprite> staticGunsight;
    engine::Ref<engine::SceneObject> gunSight2D; ///< the sight of products without a sight module
    engine::Ref<engine::Ui2dTextMesh> lblStatusBar;
    engine::Ref<JoystickManager> joystickManager;
    engine::Ref<IGunSight> iGunSight;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleGUI, (engine::Component),
                         (objectsToHideWhenStatTableAppears, objectsToHideOnExitToHangar, fireButtons,
                          objectsToActivateOnAwake, objectsToDeactivateOnAwake, objectsForTouchInterface,
                          objectsForPCInterface, zoomButton, staticGunsight, gunSight2D, lblStatusBar, joystickManager,
                          iGunSight),
                         (), ())

private:
    static bool IsPlayedByTouch();
    void FindReferences(const engine::SceneObject& cameraObject);
    void CollectTouchControls();
    void OnMainTankAppeared();
    void OnExitToHangar();
    void OnStatTableChangeVisibility(EventId id, const EventInfo* info);

    static inline engine::PerApp<bool> isInitialized{false};

    bool isTouchLayout = false;
    BusSubscriptions bus;
    engine::Ref<engine::Ui2dCamera> ui2dGuiCamera;
    Objects allJoysticksGroup; ///< what leaves the screen of a device without touch
    FireButtonTable fireButtonsDict;
    engine::Ref<game::ThrottleLevel> throttleLevel;
};

} // namespace game
