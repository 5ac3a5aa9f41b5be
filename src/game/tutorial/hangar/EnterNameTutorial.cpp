/*
 * Completes the name step when the nickname is changed by hand, or on start when it was already
 * entered or rejected.
 */
#include "game/tutorial/hangar/EnterNameTutorial.h"

#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

bool EnterNameTutorial::IsNameSettled() { return *ProfileInfo::nickEntered || *ProfileInfo::nickRejected; }

void EnterNameTutorial::OnCreated() {
    Tutorial::OnCreated();
    bus.Add(EventId::NickNameManuallyChanged, On<&EnterNameTutorial::CloseTutorial>(this));
}

void EnterNameTutorial::Init() {
    Tutorial::Init();
    Teach(Tutorials::enterName, TutorialPages::EnterName);
    // Comes after Teach, because CloseTutorial compares the current tutorial with the index that
    // Teach sets.
    if (IsNameSettled()) CloseTutorial();
}

} // namespace game
