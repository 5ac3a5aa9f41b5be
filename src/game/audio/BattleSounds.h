#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "engine/core/Component.h"

namespace game {

enum class EventId : int;
class EventInfo;

/// What the player hears of his own battle in every language; the on-board computer speaks only some.
class BattleSounds : public engine::Component {
public:
    using Clip = engine::Asset<engine::AudioClip>;

    /// Seconds of silence about a thing before it is told again: a sight that sweeps over robots does not rattle, and a
    /// hot gun hisses once for as long as its trigger is held.
    static constexpr double REST = 1;

    Clip kill;
    Clip targetLocked;
    Clip overheated;
    Clip victory;
    Clip defeat;
    Clip timeUp; ///< neither won nor lost

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BattleSounds, (engine::Component), (kill, targetLocked, overheated, victory, defeat, timeUp),
                         (), ())

private:
    void OnKilled(EventId id, const EventInfo* info);
    void OnTargetAimed(EventId id, const EventInfo* info);
    void OnOverheated();
    void OnBattleEnd(EventId id, const EventInfo* info);
    const Clip& Outcome() const;

    double lastLockTime = -REST;
    double lastOverheatTime = -REST;
};

} // namespace game
