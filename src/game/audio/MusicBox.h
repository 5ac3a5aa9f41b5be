#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class AudioSource;
} // namespace engine

namespace game {

/// Plays one looping track at a time for the whole run, and picks a new one for each scene.
class MusicBox : public engine::Component, public Singleton<MusicBox, SecondCopy::LosesObject> {
public:
    /// At the player's music volume; not in the battle tutorial.
    static void Play();
    /// Also drops the track: only the next scene brings another.
    static void Stop();
    static float Volume(); ///< 0 without a player
    /// 0 stops the music, anything else starts it.
    static void SetVolume(float value);

    /// Track names by interface and map, both as numbers: {"10": {"111": ["BattleA", "BattleB"]}}.
    std::string allTracksJson;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(MusicBox, (engine::Component), (allTracksJson), (), ())

private:
    using Tracks = std::vector<std::string>;

    static engine::AudioSource* Source();
    /// What is wrong with the table, or empty. Interfaces before the fault are kept.
    std::string ReadTracks();
    void OnActiveSceneChanged(const std::string& previous, const std::string& active);
    engine::Routine LoadTrack(std::string track);

    std::map<int, std::map<int, Tracks>> allTracks;
    Tracks currentSceneMusic;
    engine::Ref<engine::AudioSource> audioSource;
    engine::RoutineHandle trackLoading;
    bool isPlayWanted = false; ///< `Play` came while the track was on its way
};

} // namespace game
