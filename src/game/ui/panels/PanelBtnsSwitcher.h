#pragma once
#include <string>
#include <vector>

#include "game/core/scene/Singleton.h"
#include "game/ui/buttons/UIButton.h"

namespace engine {
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

/// Makes single buttons of the hangar clickable and lifts them over the dark overlay, for the tutorials. Buttons and
/// fields go by the names of their objects.
class PanelBtnsSwitcher : public engine::Component, public Singleton<PanelBtnsSwitcher, SecondCopy::Replaces> {
public:
    static void SetActiveBtn(std::string_view btnName, bool activate);
    static void SetActiveAllBtns(bool activate);
    static void SetActiveJustThisBtn(std::string_view btnName, bool activate);
    static void SetFieldVisibleThruBlackLayer(std::string_view fieldName, bool activate);

    engine::Ref<engine::SceneObject> mainMenuWrapper;    ///< not read
    engine::Ref<engine::Ui2dSlicedSprite> topPanelCover; ///< not read
    std::vector<engine::Ref<UIButton>> hangarBtnsList;
    std::vector<engine::Ref<UIField>> hangarFieldsList;

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(PanelBtnsSwitcher, (engine::Component),
                         (mainMenuWrapper, topPanelCover, hangarBtnsList, hangarFieldsList), (), ())
};

} // namespace game
