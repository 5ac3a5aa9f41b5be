/*
 * Shows the bonus banner and the out-of-map warning through static calls that act on the current
 * instance. The ShowBonus overloads look up a content row by name and meet in the longest one,
 * which plays the sound, fills the banner and sets the timer that hides it. SetBannerShown is the
 * one place that switches the banner, so it also drops the pending timer and tells the bus. The
 * warning runs apart from this, on its own routine.
 */
#include "game/battle/ui/Notifier.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/localization/Localizer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BonusNotify::SetDescription(const std::string& text) const { topText->SetText(text); }
void BonusNotify::SetCount(const std::string& text) const { bottomText->SetText(text); }
void BonusNotify::SetSprite(const std::string& picture) const { bottomSprite->SetSprite(picture); }

const Notifier::BonusData* Notifier::BonusData::Find(std::span<const BonusData> rows, std::string_view name) {
    // Searching from the back makes a later row override an earlier one of the same name.
    const auto found = std::find_if(rows.rbegin(), rows.rend(), [&](const BonusData& row) { return row.name == name; });
    return found == rows.rend() ? nullptr : &*found;
}

void Notifier::OnCreated() {
    ClaimInstance();
    // Puts the banner and the objects of the rows into the hidden state, whatever content saved,
    // and sends the first visibility event.
    HideBanner();
    for (EventId id : {EventId::OnStatTableChangeVisibility, EventId::OnBattleSettingsChangeVisibility}) {
        Dispatcher::Subscribe(id, On<&Notifier::OnWindowChangeVisibility>(this));
    }
}

void Notifier::OnDestroyed() { ReleaseInstance(); }

// The pointer leads into the instance's own list, so it is good only while that list is unchanged.
// A missing screen is silent, a missing row is logged.
const Notifier::BonusData* Notifier::FindRow(const std::string& bonusName) {
    if (!HasInstance()) return nullptr;
    const BonusData* row = BonusData::Find(Instance()->bonusesData, bonusName);
    if (!row) Log::Error("Cant show Notifier for bonus {}", bonusName);
    return row;
}

void Notifier::ShowBonus(BonusType bonusType, int amount) {
    // The enumerator's name is the key, so a renamed BonusType value no longer finds its row until
    // content follows.
    if (const BonusData* row = FindRow(std::string(NameOf(bonusType)))) {
        ShowBonus(row->name, row->sprite, Localizer::GetText(row->locKey), amount, BattleController::BonusGetSound());
    }
}

void Notifier::ShowBonus(const std::string& bonusName, int amount, const std::vector<std::string>& locParameters) {
    if (const BonusData* row = FindRow(bonusName)) {
        ShowBonus(row->name, row->sprite, Localizer::GetTextWith(row->locKey, locParameters), amount, {});
    }
}

void Notifier::ShowBonus(const std::string& bonusName, const std::string& sprite, const std::string& topText,
                         int amount, const Asset<AudioClip>& audioClip) {
    Notifier* notifier = Instance();
    // The row must exist even though text and sprite are passed in; here an unknown name is
    // dropped without a log entry.
    if (!notifier || !BonusData::Find(notifier->bonusesData, bonusName)) return;
    if (const VehicleController* vehicle = BattleController::MyVehicle(); vehicle && audioClip) {
        AudioDispatcher::PlayClipAtPosition(audioClip, vehicle->Object());
    }
    // Checked after the sound, so a bonus got while the scoreboard is open is heard but not seen.
    if (StatTable::OnScreen()) return;

    const BonusNotify& banner = notifier->bonusNotify;
    banner.SetDescription(topText);
    banner.SetSprite(sprite);
    // An amount of 0 clears the text, which would otherwise still show the number of the previous
    // notice.
    banner.SetCount(amount >= 1 ? MiscTools::GetCultureSpecificFormatOfNumber(amount) : "");
    notifier->SetBannerShown(true);
    // Must follow SetBannerShown, which cancels timed calls. A second bonus 1.5 seconds after the
    // first thus gets its full time and isn't cut short by the first one's timer.
    notifier->After(banner.disappearanceTime, On<&Notifier::HideBanner>(notifier));
}

void Notifier::SetBannerShown(bool shown) {
    CancelTimed();
    bonusNotify.instance->SetActive(shown);
    Dispatcher::Send(EventId::OnNotifierChangeVisibility, EventInfo_B(shown));
}

void Notifier::HideBanner() {
    // Goes through all rows, since nothing records which one is on show.
    for (const BonusData& row : bonusesData) MiscTools::SetObjectsActivity(row.objectsToActivate, false);
    SetBannerShown(false);
}

void Notifier::OnWindowChangeVisibility(EventId /*id*/, const EventInfo* info) {
    // Only an opening window hides the banner; closing it doesn't bring the notice back.
    if (As<EventInfo_B>(info).bool1) HideBanner();
}

void Notifier::ShowOutOfMapNotify() {
    Notifier* notifier = Instance();
    // A warning that is still fading is left to finish, so repeated calls don't restart it.
    if (!notifier || !notifier->outOfMapNotify || !notifier->outOfMapRoutine.IsDone()) return;
    notifier->outOfMapNotify->Object().SetActive(true);
    notifier->outOfMapRoutine = notifier->Start(MiscTools::FadingRoutine(notifier->outOfMapNotify, 2, 0));
}

void Notifier::StopOutOfMapNotify() {
    const Notifier* notifier = Instance();
    if (!notifier || !notifier->outOfMapNotify) return;
    notifier->outOfMapNotify->Object().SetActive(false);
    // Without this the fade would go on working on the hidden label.
    notifier->outOfMapRoutine.Stop();
}

} // namespace game
