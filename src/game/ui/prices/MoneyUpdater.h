/*
 * Declares a component with two required labels and one private handler that fills both, shared by
 * its creation and its event subscriptions.
 */
#pragma once
#include "engine/core/Component.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Shows the player's two balances.
class MoneyUpdater : public engine::Component {
public:
    engine::Ref<engine::Ui2dTextMesh> goldLable = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> silverLable = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(MoneyUpdater, (engine::Component), (goldLable, silverLable), (), ())

private:
    void WriteBalances();
};

} // namespace game
