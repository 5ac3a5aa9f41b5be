#pragma once
#include <array>
#include <optional>
#include <string>

#include "engine/ports/WebAnalytics.h"
#include "game/services/analytics/GAEvent.h"

namespace game {

/// Makes one analytics event:
/// `CustomEventHitBuilder().SetParameter(Category::LevelUp).SetParameter<Label>().SetSubject(Subject::PlayerLevel, 7)`.
class CustomEventHitBuilder {
public:
    // Each replaces the whole text of its slot and selects it.
    CustomEventHitBuilder& SetParameter(GAEvent::Category category);
    CustomEventHitBuilder& SetParameter(GAEvent::Action action);
    CustomEventHitBuilder& SetParameter(GAEvent::Label label);
    /// Selects a slot and leaves its text.
    template <class Slot>
    CustomEventHitBuilder& SetParameter() {
        lastGAEventParameter = SlotOf(Slot());
        return *this;
    }

    // Appended to the selected slot; without one nothing changes.
    CustomEventHitBuilder& SetSubject(GAEvent::Subject subject);
    CustomEventHitBuilder& SetSubject(GAEvent::Subject subject, const std::string& id);
    CustomEventHitBuilder& SetSubject(GAEvent::Subject subject, std::int64_t id);
    template <engine::NamedEnum E>
    CustomEventHitBuilder& SetSubject(GAEvent::Subject subject, E id) {
        return SetSubject(subject, engine::NameOf(id));
    }
    CustomEventHitBuilder& SetValue(std::int64_t number);

    engine::EventHit ToEventHitBuilder() const;
    std::string ToString() const;

private:
    static std::size_t SlotOf(GAEvent::Category) { return 0; }
    static std::size_t SlotOf(GAEvent::Action) { return 1; }
    static std::size_t SlotOf(GAEvent::Label) { return 2; }
    template <class Slot>
    CustomEventHitBuilder& SetGAEventParameter(Slot member);

    std::array<std::string, 3> gaEventParameters;
    std::int64_t value = 0;
    std::optional<std::size_t> lastGAEventParameter;
};

} // namespace game
