/*
 * Declares the bank tab of VIP periods and the state behind its blinking: a list pairs each
 * blinking element with a colour kept for it. One static flag, shared by the whole class, answers
 * IsOnScreen() for callers that hold no pointer to the tab.
 */
#pragma once
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/math/Colors.h"
#include "game/shop/bank/BankTab.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class FuelBarManager;
class InterfaceElementBase;
class UniAlignerBase;

/// The bank's list of VIP periods. For a player without VIP, what he would gain blinks in the top bar.
class VIPBankTab : public BankTab {
public:
    static bool IsOnScreen() { return *isOnScreen; }

    void SetActive(bool en) override;
    void CreateOrUpdateItems() override;

    engine::Ref<engine::Ui2dSprite> icoVipFuelBar;
    engine::Ref<engine::Ui2dSprite> icoVipUserLevel;
    std::vector<engine::Ref<engine::SceneObject>> otherBlinkingElementsSceneObjects;
    engine::Ref<FuelBarManager> fuelBarManagerFromTopPanel;
    engine::Ref<engine::Ui2dTextMesh> lblVipTimer;
    engine::Ref<UniAlignerBase> headerAligner;

    void OnCreated() override;
    // The flag is static and outlives the object, so without this reset it could still say true
    // after a tab was destroyed while shown.
    void OnDestroyed() override { *isOnScreen = false; }

    BOOST_DESCRIBE_CLASS(VIPBankTab, (BankTab),
                         (icoVipFuelBar, icoVipUserLevel, otherBlinkingElementsSceneObjects, fuelBarManagerFromTopPanel,
                          lblVipTimer, headerAligner),
                         (), ())

private:
    struct Blinking {
        // Shared ownership keeps the element alive as long as its entry is in the list.
        std::shared_ptr<InterfaceElementBase> element;
        engine::Color initialColor;
    };

    void UpdateHeader();
    void OnVipStatusUpdated();
    void StartBlinking();
    engine::Routine Blink();
    void StopBlinking();

    static inline engine::PerApp<bool> isOnScreen{false};

    std::vector<Blinking> blinking; ///< empty while nothing blinks
};

} // namespace game
