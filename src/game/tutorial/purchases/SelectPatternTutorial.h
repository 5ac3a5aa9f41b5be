#pragma once
#include "game/tutorial/purchases/GoToPatternShopTutorial.h"
#include "game/tutorial/purchases/SingleStep.h"

namespace game {

/// Points at the cell of the recommended camouflage while the selected one can't be bought. The chain does not make
/// this step: it must stand in the scene, to hear of the shop's filling.
class SelectPatternTutorial : public SingleStep<SelectPatternTutorial, GoToPatternShopTutorial> {
public:
    bool IsNeededPatternSelected() const { return selectedPatternCellId == *NeededPatternCellId; }

    bool IsActive() const override;
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(SelectPatternTutorial, (Tutorial), (), (), ())

protected:
    TutorialPages Page() const override { return TutorialPages::PatternShop; }
    engine::Task<> InstantiateTutorialParts() override { co_return; }
    engine::Routine RefreshingRoutine() override { return RefreshArrows(); }

private:
    void OnShopItemSelected(EventId id, const EventInfo* info);
    void OnPatternShopFilled();

    int selectedPatternCellId = 0;
};

} // namespace game
