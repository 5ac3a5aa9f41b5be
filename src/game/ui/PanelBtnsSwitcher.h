#pragma once
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "game/ui/UIButton.h"

namespace engine {
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

/// Makes single buttons of the hangar clickable and lifts them over the dark overlay, for the tutorials. Buttons and
/// fields go by the names of their objects.
class PanelBtnsSwitcher : public engine::Component {
public:
    static PanelBtnsSwitcher* Instance() { return (*instance).Get(); }
    static void SetActiveBtn(std::string_view btnName, bool activate);
    static void SetActiveAllBtns(bool activate);
    static void SetActiveJustThisBtn(std::string_view btnName, bool activate);
    static void SetFieldVisibleThruBlackLayer(std::string_view fieldName, bool activate);

    engine::Ref<engine::SceneObject> mainMenuWrapper;
    engine::Ref<engine::Ui2dSlicedSprite> topPanelCover;
    std::vector<engine::Ref<UIButton>> hangarBtnsList;
    std::vector<engine::Ref<UIField>> hangarFieldsList;

    void OnCreated() override { *instance = this; }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(PanelBtnsSwitcher, (engine::Component),
                         (mainMenuWrapper, topPanelCover, hangarBtnsList, hangarFieldsList), (), ())

private:
    static inline engine::PerApp<engine::Ref<PanelBtnsSwitcher>> instance;
};

} // namespace game
