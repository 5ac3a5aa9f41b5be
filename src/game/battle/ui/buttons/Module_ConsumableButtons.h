#pragma once
#include <string>
#include <vector>

#include "game/battle/ui/InterfaceModuleBase.h"
#include "game/battle/ui/buttons/BattleConsumableButton.h"

namespace game {

/// The slots of consumables and super weapon, in one layout for fingers and one for keys.
class Module_ConsumableButtons : public InterfaceModuleBase {
public:
    using ButtonList = std::vector<engine::Ref<BattleConsumableButton>>;

    ButtonList buttonsForTouchInterface;
    ButtonList buttonsForPCInterface;
    ButtonList superWeaponsButtonsForTouchInterface;
    ButtonList superWeaponsButtonsForPCInterface;
    std::vector<engine::Ref<engine::SceneObject>> objectsForTouchInterface;
    std::vector<engine::Ref<engine::SceneObject>> objectsForPCInterface;

    // Of this device's layout.
    const ButtonList& Buttons() const;
    const ButtonList& SuperWeaponsButtons() const;

    /// Hides the printed digits when the player has chosen other keys.
    void ShowNumbButton();
    static bool ChengedKeyCodeButton();
    /// The name of the action's key; empty when it has none.
    static std::string CurrentChar(std::string_view actionName);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Module_ConsumableButtons, (InterfaceModuleBase),
                         (buttonsForTouchInterface, buttonsForPCInterface, superWeaponsButtonsForTouchInterface,
                          superWeaponsButtonsForPCInterface, objectsForTouchInterface, objectsForPCInterface),
                         (), ())

private:
    void OnMainTankAppeared();
};

} // namespace game
