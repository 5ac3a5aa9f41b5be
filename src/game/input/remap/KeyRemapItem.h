#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/input/InputAction.h"
#include "engine/input/InputMap.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class IActivated;
class TweenBlink;
class UserRemapKeyboard;

/// One row of the page of keys: an action, or one side of an axis, with its two keys. A click on one waits for a key.
class KeyRemapItem : public engine::Component, public IItem {
public:
    struct Data {
        enum class ButtonType { General = 0, Alternative = 1 };

        int Index = 0; ///< of the action in its map; both sides of an axis share it
        engine::InputAction InputAction;
        engine::AxisContribution AxisContribution = engine::AxisContribution::Positive;
        std::vector<engine::InputMap::Element> ActionElementMaps; ///< in the order of the map

        std::string Name() const; ///< without blanks: "MoveForward"
        std::string LocKey() const { return "lblAction" + Name(); }
        /// Null when there is none.
        const engine::InputMap::Element* GetButtonActionElementMap(ButtonType btnType) const;
    };

    static constexpr float ASSIGMENT_TIMEOUT = 5; ///< real seconds that it waits

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> actionName = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblGeneralText = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblAlternativeText = engine::needed;
    engine::Ref<TweenBlink> tweener = engine::needed;
    engine::Ref<IActivated> commonActivator;              ///< activated while the row waits
    std::vector<engine::Ref<IActivated>> itemsActivators; ///< the same for each button

    bool IsRemapInProcess() const { return isRemapInProcess; }
    void OnClickGeneralButton(engine::Ui2dItem& btn) { StartWaiting(Data::ButtonType::General, btn); }
    void OnClickAlternativeButton(engine::Ui2dItem& btn) { StartWaiting(Data::ButtonType::Alternative, btn); }

    /// A boxed `Data`, and the page under "parentPanel".
    void Initialize(const engine::Value& rowData, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override;
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;

    void OnLateFrame() override; ///< after the hangar, to which the same key may mean "Back"
    void OnDisabled() override { isRemapInProcess = false; }

    BOOST_DESCRIBE_CLASS(KeyRemapItem, (engine::Component),
                         (sizeBg, actionName, lblGeneralText, lblAlternativeText, tweener, commonActivator,
                          itemsActivators, OnClickGeneralButton, OnClickAlternativeButton),
                         (), ())

private:
    void StartWaiting(Data::ButtonType btnType, engine::Ui2dItem& btn);
    std::string TextOf(Data::ButtonType btnType) const;

    Data data;
    engine::Ref<UserRemapKeyboard> parentPanel;
    engine::Ref<engine::Ui2dItem> remapUiitem;
    Data::ButtonType remapBtnType = Data::ButtonType::General;
    double clickTime = 0; ///< real seconds
    bool isRemapInProcess = false;
};

} // namespace game
