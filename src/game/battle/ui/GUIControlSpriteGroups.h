/*
 * Declares a component whose sprite lists are filled by content and read through static accessors.
 * Each accessor hands Find a pointer to its member, and Find resolves it on the current instance
 * or yields a shared empty list. Callers can therefore loop over a group, or pass it to
 * SetActiveSpriteGroups, without first asking whether the screen exists.
 */
#pragma once
#include <span>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// The sprites of the battle screen's controls by their role, so that a lesson can show the control that it teaches.
/// Without a screen every group is empty.
class GUIControlSpriteGroups : public engine::Component,
                               public Singleton<GUIControlSpriteGroups, SecondCopy::Replaces> {
public:
    using Group = std::vector<engine::Ref<engine::Ui2dSprite>>;

    // The accessors return references into the component, so a result should be used at once and
    // not kept beyond the life of the screen.
    static const Group& MoveJoystickSprites() { return Find(&GUIControlSpriteGroups::moveJoystickSprites); }
    static const Group& UpDownJoystickSprites() { return Find(&GUIControlSpriteGroups::upDownJoystickSprites); }
    static const Group& PrimaryFireBtnSprites() { return Find(&GUIControlSpriteGroups::primaryFireBtnSprites); }
    static const Group& SecondaryFireBntSprites() { return Find(&GUIControlSpriteGroups::secondaryFireBntSprites); }
    static const Group& ThrottleLevelSprites() { return Find(&GUIControlSpriteGroups::throttleLevelSprites); }
    static const Group& GunSightCircleSprites() { return Find(&GUIControlSpriteGroups::gunSightCircleSprites); }
    static const Group& AllButtons() { return Find(&GUIControlSpriteGroups::allButtons); }
    // Returns copies of all seven groups, unlike the accessors; the result suits the span overload
    // below.
    static std::vector<Group> Everything();

    static void SetActiveSpriteGroups(const Group& sprites, bool activate);
    // Applies one state to several groups in turn. A sprite listed in more than one of them is
    // simply set again.
    static void SetActiveSpriteGroups(std::span<const Group> groups, bool activate);

    // A new group needs its field, its accessor, a place in the description below so that content
    // can fill it, and a line in Everything.
    Group moveJoystickSprites;
    Group upDownJoystickSprites;
    Group primaryFireBtnSprites;
    Group secondaryFireBntSprites;
    Group throttleLevelSprites;
    Group gunSightCircleSprites;
    Group allButtons;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(GUIControlSpriteGroups, (engine::Component),
                         (moveJoystickSprites, upDownJoystickSprites, primaryFireBtnSprites, secondaryFireBntSprites,
                          throttleLevelSprites, gunSightCircleSprites, allButtons),
                         (), ())

private:
    static const Group& Find(Group GUIControlSpriteGroups::*group);
    void OnMainTankAppeared();
    void ShowSightAndButtons(bool shown);
};

} // namespace game
