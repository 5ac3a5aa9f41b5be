/*
 * Switches groups of control sprites on and off through static calls that reach the current
 * instance. Sight and buttons start hidden and appear with the player's vehicle, except in the
 * battle tutorial, where that event leaves them as they are.
 */
#include "game/battle/ui/GUIControlSpriteGroups.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

const GUIControlSpriteGroups::Group& GUIControlSpriteGroups::Find(Group GUIControlSpriteGroups::*group) {
    // Gives callers a valid reference to return when there is no instance; a local non-static
    // group would dangle.
    static const Group NONE;
    return HasInstance() ? Instance()->*group : NONE;
}

std::vector<GUIControlSpriteGroups::Group> GUIControlSpriteGroups::Everything() {
    // The braces copy each group, so later changes to the instance's lists don't reach the result.
    return {MoveJoystickSprites(),
            UpDownJoystickSprites(),
            PrimaryFireBtnSprites(),
            SecondaryFireBntSprites(),
            ThrottleLevelSprites(),
            GunSightCircleSprites(),
            AllButtons()};
}

void GUIControlSpriteGroups::SetActiveSpriteGroups(const Group& sprites, bool activate) {
    for (const auto& sprite : sprites) {
        // A slot that content left empty, or whose sprite is gone, is skipped.
        if (sprite) sprite->Object().SetActive(activate);
    }
}

void GUIControlSpriteGroups::SetActiveSpriteGroups(std::span<const Group> groups, bool activate) {
    for (const Group& group : groups) SetActiveSpriteGroups(group, activate);
}

void GUIControlSpriteGroups::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&GUIControlSpriteGroups::OnMainTankAppeared>(this));
}

void GUIControlSpriteGroups::OnStarted() { ShowSightAndButtons(false); }

void GUIControlSpriteGroups::OnDestroyed() { ReleaseInstance(); }

void GUIControlSpriteGroups::OnMainTankAppeared() {
    if (!ProfileInfo::IsBattleTutorial()) ShowSightAndButtons(true);
}

void GUIControlSpriteGroups::ShowSightAndButtons(bool shown) {
    // Only these two groups are touched; the joystick, fire button and throttle groups keep their
    // state.
    SetActiveSpriteGroups(gunSightCircleSprites, shown);
    SetActiveSpriteGroups(allButtons, shown);
}

} // namespace game
