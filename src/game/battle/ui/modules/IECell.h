#pragma once
#include <string>
#include <vector>

#include "game/battle/ui/Notifier.h"
#include "game/data/IEIcon.h"

namespace game {

/// One cell of the battle screen's panel of running effects: an effect with its seconds, or an item with its count.
class IECell : public engine::Component {
public:
    using IEIcon = game::IEIcon;

    engine::Ref<engine::Ui2dSprite> sprite = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> timerTextMesh = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> countTextMesh = engine::needed;
    bool isEffect = false;                        ///< written by `SetIsEffect`
    std::vector<Notifier::BonusData> bonusesData; ///< icons whose sprite is not named after them

    void SetIconName(const std::string& name);
    bool IsEffect() const { return isEffect; }
    void SetIsEffect(bool value);
    // Below 0 counts as 0.
    int Timer() const { return timer; }
    void SetTimer(int seconds);
    int Count() const { return count; }
    void SetCount(int value);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(IECell, (engine::Component), (sprite, timerTextMesh, countTextMesh, isEffect, bonusesData), (),
                         ())

private:
    void SwitchLabels();

    const Notifier::BonusData* shownRow = nullptr; ///< may be set before a hidden cell is created
    int count = 0;
    int timer = 0;
};

} // namespace game
