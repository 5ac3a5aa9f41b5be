#pragma once
#include "engine/core/Component.h"

namespace engine {
class Ui2dTextMesh;
class Ui2dToggle;
} // namespace engine

namespace game {

class SpriteFromRes;

/// Stops a player who goes into battle with empty slots: at his first attempt of each day, and at the later ones when
/// he has unticked its box.
class RemindersConsumables : public engine::Component {
public:
    static constexpr const char* KEY_NAME_CHECK = "RemindCheck";

    /// Or goes straight into the battle.
    void Show();
    bool Activated() const;
    void Closed();
    /// On the selected map; without one the player chooses first.
    static void EnterBattle();

    void OnBattleClick();
    void OnClickBack() { Closed(); }

    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    engine::Ref<SpriteFromRes> mainCharacterTexture = engine::needed;
    engine::Ref<engine::Ui2dToggle> checkBox = engine::needed; ///< ticked: not again today
    engine::Ref<engine::Ui2dTextMesh> lblCharacterMessage = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblRemindersText = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblCheckText = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblGoToBattle = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblConsumablesPageTitle = engine::needed;

    BOOST_DESCRIBE_CLASS(RemindersConsumables, (engine::Component),
                         (wrapper, mainCharacterTexture, checkBox, lblCharacterMessage, lblRemindersText, lblCheckText,
                          lblGoToBattle, lblConsumablesPageTitle, OnBattleClick, OnClickBack),
                         (), ())
};

} // namespace game
