#pragma once
#include <string>

#include "engine/core/Component.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class BattleConsumable;
class ProgressBar;

/// One slot of what the player took into battle. It uses nothing: while it is ready it presses its slot's button of the
/// touch controller.
class BattleConsumableButton : public engine::Component {
public:
    enum class ButtonState { Active = 0, Reloading = 1, Disabled = 2 };

    static constexpr const char* USE_SUPER_WEAPON = "Use Super Weapon";
    static std::string ConsumableAction(int slot); ///< "Use Consumable 1" for slot 0

    engine::Ref<engine::SceneObject> countWrapper;
    engine::Ref<engine::Ui2dTextMesh> lblCount;
    engine::Ref<engine::Ui2dSprite> sprite = engine::needed;
    engine::Ref<engine::Ui2dSprite> spriteCross = engine::needed; ///< marks an empty slot on the keyboard layout
    engine::Ref<ActivatedUpDownButton> activatedScript = engine::needed;
    engine::Ref<engine::Ui2dItem> uiitem = engine::needed;
    engine::Ref<ProgressBar> bar = engine::needed;

    /// An id below 0, or one that the player's vehicle lacks, leaves the slot empty.
    void Init(int consumableId, int btnIndex);
    bool IsEmpty() const { return id < 0; }
    const std::string& InputMapName() const { return inputMapName; }
    ButtonState State() const { return state; }
    void SetState(ButtonState newState);
    void SetBarPercentage(float value);

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(BattleConsumableButton, (engine::Component),
                         (countWrapper, lblCount, sprite, spriteCross, activatedScript, uiitem, bar), (), ())

private:
    /// Asked for anew each time, since it ends with the vehicle.
    const BattleConsumable* Data() const;
    static ButtonState ActualState(const BattleConsumable& data);
    void ShowCount(const BattleConsumable& data);
    void OnInputSourceUpdate();

    int id = -1;
    std::string inputMapName;
    ButtonState state = ButtonState::Active;
};

} // namespace game
