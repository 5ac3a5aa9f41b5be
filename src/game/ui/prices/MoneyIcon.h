/*
 * Holds the flag that selects the coin and the two objects it switches.
 */
#pragma once
#include "engine/core/Component.h"

namespace game {

/// A coin of gold or of silver.
class MoneyIcon : public engine::Component {
public:
    engine::Ref<engine::SceneObject> goGoldIcon;
    engine::Ref<engine::SceneObject> goSilverIcon;
    bool isGold = false;

    bool IsGold() const { return isGold; }
    void SetIsGold(bool gold);

    // SetIsGold refreshes only on a change, so a flag preset in the described fields needs this
    // first Show.
    void OnStarted() override { Show(); }

    BOOST_DESCRIBE_CLASS(MoneyIcon, (engine::Component), (goGoldIcon, goSilverIcon, isGold), (), ())

private:
    void Show();
};

} // namespace game
