/*
 * Lets a test run an action in a player's game and learn which clips it started, or which loops
 * can be heard now. Both answers are clip names, ready for the matchers.
 */
#pragma once
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "game/core/events/Dispatcher.h"
#include "support/WholeGameFixture.h"

/// Whole games, and what their players hear.
class HeardGameFixture : public WholeGameFixture {
protected:
    using WholeGameFixture::WholeGameFixture;
    using Names = std::vector<std::string>;

    /// The clips that begin while `act` runs.
    static Names HeardDuring(Player& player, const std::function<void()>& act) {
        // Each game has its own list of starts, so the scope must be entered before the list is
        // counted.
        const engine::App::Scope scope(player.Game());
        const std::size_t before = engine::Audio::Starts().size();
        act();
        // Below this limit `before` still marks the first new start.
        EXPECT_LT(engine::Audio::Starts().size(), engine::Audio::MOST_KEPT);
        Names names;
        for (std::size_t i = before; i < engine::Audio::Starts().size(); ++i)
            names.push_back(engine::Audio::Starts()[i].clip);
        return names;
    }
    /// The looped clips that are playing and audible now.
    static Names Loops(Player& player) {
        Names names;
        for (const auto* source : player.Game().FindAll<engine::AudioSource>()) {
            if (source->loop && source->IsPlaying() && source->volume > 0) names.push_back(source->clip->name);
        }
        return names;
    }
    // Sends the event and lets no time pass, so only sounds started at once are returned.
    static Names Answer(Player& player, game::EventId id, const game::EventInfo& info) {
        return HeardDuring(player, [&] { game::Dispatcher::Send(id, info); });
    }
};
