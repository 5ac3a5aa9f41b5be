/*
 * Runs the card of a kit from its data to its end. Initialize unboxes the kit and books a callback
 * for the end time; ticks and enabling redraw the time left, and a click opens the kit's page with
 * the same kit in its window data. The derived cards call the base first and then narrow the kit
 * to their own type, so a kit of another type becomes null and the card stops counting and ignores
 * clicks.
 */
#include "game/shop/bank/kits/KitBehaviour.h"

#include "engine/math/Numbers.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/shop/BankKits.h"

namespace game::BankKits {

using namespace engine;

void KitBehaviour::Initialize(const Value& data, const ParamDict& /*parameters*/) {
    newbieKit = data.TryGet<std::shared_ptr<NewbieKit>>().value_or(nullptr);
    if (!newbieKit) return;
    ShowTime();
    BrimvaleTimer::Subscribe(newbieKit->AvailableTo, On<&KitBehaviour::KitEndTimeHandler>(this));
}

Vector2 KitBehaviour::GetSize() const {
    const auto* box = Object().Get<BoxCollider>();
    return box ? Vector2(box->Size()) : Vector2(0);
}

std::string KitBehaviour::GetUniqId() const { return newbieKit ? newbieKit->ID : ""; }

void KitBehaviour::OnCreated() { Dispatcher::Subscribe(EventId::TimerTick, On<&KitBehaviour::OnTimerTick>(this)); }

void KitBehaviour::OnEnabled() {
    // Added on enabling and removed on disabling, so hiding and showing the card again does not
    // stack handlers.
    btnShowDetails->OnClick.Add(On<&KitBehaviour::OnClick>(this));
    ShowTime();
}

void KitBehaviour::OnDisabled() { btnShowDetails->OnClick.Remove(On<&KitBehaviour::OnClick>(this)); }
void KitBehaviour::OnDestroyed() { BrimvaleTimer::Unsubscribe(On<&KitBehaviour::KitEndTimeHandler>(this)); }

void KitBehaviour::OnTimerTick() {
    if (Object().IsActive()) ShowTime();
}

void KitBehaviour::ShowTime() {
    if (!newbieKit || !Localizer::Loaded()) return;
    // Rounding up keeps a started second visible: 59.2 seconds left show as 60, and zero appears
    // only when the end is reached.
    const auto left = Ceil<std::int64_t>(newbieKit->AvailableTo - GameFacts::CorrectedCurrentTimeStamp());
    lblTimeRemains->SetText(Localizer::GetText("lblTimeRemains") + " " + Clock::GetTimerString(left, false));
}

void KitBehaviour::KitEndTimeHandler() {
    Object().SetActive(false);
    // Raised before Destroy, so listeners get a live item; KitsBankTab uses this to take it out of
    // its factory.
    OnSelfDestruction.Raise(*this);
    Destroy(Object());
}

void KitBehaviour::OnClick() {
    if (!newbieKit) return;
    GUIPager::SetActivePage(newbieKit->Page(), true, GUIPager::NO_VOICE,
                            ParamDict().Add(PARAM_KIT, Value::Box(newbieKit)));
}

void GoldKitBehaviour::Initialize(const Value& data, const ParamDict& parameters) {
    KitBehaviour::Initialize(data, parameters);
    const auto kit = std::dynamic_pointer_cast<GoldKit>(newbieKit);
    if (kit && lblDisplayedAmount) lblDisplayedAmount->SetText(std::to_string(kit->DisplayedAmount));
    newbieKit = kit;
}

void VehicleKitBehaviour::Initialize(const Value& data, const ParamDict& parameters) {
    KitBehaviour::Initialize(data, parameters);
    newbieKit = std::dynamic_pointer_cast<VehicleKit>(newbieKit);
}

} // namespace game::BankKits
