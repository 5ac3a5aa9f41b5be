#pragma once
#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace game {

class EventInfo;
enum class EventId : int;

/// Plays an effect around each vehicle that enters the battle or comes back to it.
class AppearanceEffect : public engine::Component {
public:
    engine::Template<engine::SceneObject> effect = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(AppearanceEffect, (engine::Component), (effect), (), ())

private:
    void OnTankAvailabilityChanged(EventId id, const EventInfo* info);
};

} // namespace game
