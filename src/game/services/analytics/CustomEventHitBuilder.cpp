/*
 * Builds an event from three texts and a number through chained calls. The order of calls matters:
 * a category, action or label selects its slot, and subjects are appended to whichever slot was
 * selected last. The finished texts then go out as an `EventHit`.
 */
#include "game/services/analytics/CustomEventHitBuilder.h"

#include "game/core/EnumExtensions.h"

namespace game {

// The enum's type alone chooses the slot, through the `SlotOf` overloads. The closing
// `SetParameter<Slot>()` selects it, so that a following subject lands in the same text.
template <class Slot>
CustomEventHitBuilder& CustomEventHitBuilder::SetGAEventParameter(Slot member) {
    gaEventParameters[SlotOf(member)] = EnumExtensions::ToFriendlyString(member);
    return SetParameter<Slot>();
}

CustomEventHitBuilder& CustomEventHitBuilder::SetParameter(GAEvent::Category category) {
    return SetGAEventParameter(category);
}
CustomEventHitBuilder& CustomEventHitBuilder::SetParameter(GAEvent::Action action) {
    return SetGAEventParameter(action);
}
CustomEventHitBuilder& CustomEventHitBuilder::SetParameter(GAEvent::Label label) { return SetGAEventParameter(label); }

CustomEventHitBuilder& CustomEventHitBuilder::SetSubject(GAEvent::Subject subject) {
    if (!lastGAEventParameter) return *this;
    std::string& text = gaEventParameters[*lastGAEventParameter];
    // The space goes between parts only, so a subject in an empty slot starts the text without
    // one.
    if (!text.empty()) text += ' ';
    text += EnumExtensions::ToFriendlyString(subject);
    return *this;
}

CustomEventHitBuilder& CustomEventHitBuilder::SetSubject(GAEvent::Subject subject, const std::string& id) {
    SetSubject(subject);
    // Tested again because the call above returns quietly without a slot, and dereferencing the
    // empty optional would be undefined.
    if (lastGAEventParameter) gaEventParameters[*lastGAEventParameter] += ' ' + id;
    return *this;
}

CustomEventHitBuilder& CustomEventHitBuilder::SetSubject(GAEvent::Subject subject, std::int64_t id) {
    return SetSubject(subject, std::to_string(id));
}

CustomEventHitBuilder& CustomEventHitBuilder::SetValue(std::int64_t number) {
    value = number;
    return *this;
}

engine::EventHit CustomEventHitBuilder::ToEventHitBuilder() const {
    // The names rely on the order in `SlotOf`: 0 category, 1 action, 2 label. Slots never set go
    // out as empty texts, and the value as 0.
    const auto& [category, action, label] = gaEventParameters;
    return {category, action, label, value};
}

// Gives the three texts alone; the value is left out.
std::string CustomEventHitBuilder::ToString() const {
    const auto& [category, action, label] = gaEventParameters;
    return fmt::format("CustomEventHitBuilder {{ GAEvent.Category: {}, GAEvent.Action: {}, GAEvent.Label: {} }}",
                       category, action, label);
}

} // namespace game
