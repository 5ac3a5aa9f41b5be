/*
 * Declares a module that copies the two team scores into lists of labels and is switched on for
 * team battles only.
 */
#pragma once
#include <vector>

#include "game/battle/ui/InterfaceModuleBase.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// The scores of both teams, in a team battle.
class Module_TeamCount : public InterfaceModuleBase {
public:
    // Each label of a list gets the same text, so a score may be shown in several places.
    std::vector<engine::Ref<engine::Ui2dTextMesh>> ourTeamCountLabels;
    std::vector<engine::Ref<engine::Ui2dTextMesh>> enemyTeamCountLabels;
    // Read once in OnStarted; a later change has no effect.
    bool hideIfStatTableAppears = false;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(Module_TeamCount, (InterfaceModuleBase),
                         (ourTeamCountLabels, enemyTeamCountLabels, hideIfStatTableAppears), (), ())

private:
    void OnTeamScoreChanged();
    void OnMainTankAppeared();
};

} // namespace game
