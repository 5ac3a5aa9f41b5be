/*
 * Reads a table of track names once, picks a random track at each scene change and loads it from
 * an asset bundle in a routine. The static calls act on the single instance and do nothing without
 * it. Loading and playing are separate: `isPlayWanted` carries a `Play` that comes during a load
 * over to the moment the clip arrives. The old track may sound until then.
 */
#include "game/audio/MusicBox.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/Scenes.h"
#include "engine/text/Case.h"
#include "engine/value/Json.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

namespace {
constexpr float SILENT_MUSIC = 1e-6f;
}

void MusicBox::OnCreated() {
    if (!ClaimInstance()) {
        Log::Warning("A second MusicBox is deleted in the scene {}", Scenes::ActiveName());
        // Leaves before the subscription, so a second copy never reacts to scene changes.
        return;
    }
    KeepAcrossScenes(Object());
    audioSource = &Object().GetOrAdd<AudioSource>();
    audioSource->bypassEffects = audioSource->bypassListenerEffects = audioSource->bypassReverbZones = true;
    audioSource->loop = true;
    if (const std::string fault = ReadTracks(); !fault.empty()) {
        Log::Error("Cant Deserialize tracks string {}! Error = {}.", allTracksJson, fault);
    }
    Scenes::Current().activeChanged.Add(On<&MusicBox::OnActiveSceneChanged>(this));
}

void MusicBox::OnDestroyed() { ReleaseInstance(); }

std::string MusicBox::ReadTracks() {
    const Json table = ReadJson(allTracksJson);
    if (!table.Ok()) return table.error;
    if (!table.value.IsTable()) return "the text is no object";
    for (const auto& [interfaceKey, maps] : table.value.AsTable()) {
        if (!maps.IsTable()) return interfaceKey + " holds no object";
        std::map<int, Tracks> tracksByMap;
        for (const auto& [mapKey, names] : maps.AsTable()) {
            if (!names.IsList()) return mapKey + " holds no list";
            Tracks tracks;
            // A value that gives no text stays in the list as an empty name, which is reported
            // only when it is picked.
            for (const Value& name : names.AsList()) tracks.push_back(ToText(name).value_or(""));
            const auto map = ToInt(mapKey);
            if (!map || !tracksByMap.emplace(*map, std::move(tracks)).second) return mapKey + " is no new number";
        }
        const auto interface = ToInt(interfaceKey);
        // The interface is added only after all its maps have been read, so a fault in one map
        // drops the whole interface. A key must be a number not seen before.
        if (!interface || !allTracks.emplace(*interface, std::move(tracksByMap)).second)
            return interfaceKey + " is no new number";
    }
    return {};
}

void MusicBox::OnActiveSceneChanged(const std::string& /*previous*/, const std::string& active) {
    using CollectionExtensions::GetValueOrDefault;
    // Returning here leaves the current track and any load untouched, so music carries on through
    // the loading scene.
    if (active == NameOf(MapId::LoadingScene) || (GameFacts::IsHangarScene() && ProfileInfo::IsBattleTutorial()))
        return;
    const MapId map = GameManager::CurrentMap();
    const auto tracksByMap = GetValueOrDefault(allTracks, static_cast<int>(GameFacts::CurInterface()));
    currentSceneMusic = map == MapId::LoadingScene ? Tracks() : GetValueOrDefault(tracksByMap, static_cast<int>(map));
    if (currentSceneMusic.empty()) return;
    const std::string& track = CollectionExtensions::GetRandomItem(currentSceneMusic);
    if (track.empty()) {
        Log::Error("Empty track for scene {}", NameOf(map));
        return;
    }
    // Ends an older load first, or its late result could replace the track of the newer scene.
    // Clearing the flag means that the new track needs a `Play` of its own.
    trackLoading.Stop();
    isPlayWanted = false;
    trackLoading = Start(LoadTrack(track));
}

// Takes the name by value because the routine outlives the call, and `currentSceneMusic` may be
// replaced while it waits.
Routine MusicBox::LoadTrack(std::string track) {
    const std::string bundle = GameManager::CurrentResourcesFolder() + "/Music";
    const auto load = StartTask(AssetBundleManager::LoadAssetAsync<AudioClip>(Lower(bundle), track));
    co_yield Until(load);
    // On failure the source is left as it is, with its old clip.
    if (!load.Result()) {
        Log::Error("Cant find track {} in assets bundle {}!", track, bundle);
        co_return;
    }
    audioSource->Stop();
    audioSource->clip = load.Result();
    if (isPlayWanted) audioSource->Play();
}

AudioSource* MusicBox::Source() { return HasInstance() ? Instance()->audioSource.Get() : nullptr; }

void MusicBox::Play() {
    AudioSource* source = Source();
    if (!source || ProfileInfo::IsBattleTutorial()) return;
    // Set before the test for a playing source: the old track may still sound during a load, and
    // the new one must start after it.
    Instance()->isPlayWanted = true;
    if (source->IsPlaying()) return;
    source->volume = BattleSettings::HasInstance() ? BattleSettings::Instance()->MusicVolume : *Settings::MusicVolume;
    source->Play();
}

void MusicBox::Stop() {
    AudioSource* source = Source();
    if (!source) return;
    // Cleared even if nothing plays, so that a load under way does not start its track on arrival.
    Instance()->isPlayWanted = false;
    if (!source->IsPlaying()) return;
    source->Stop();
    source->clip = nullptr;
}

float MusicBox::Volume() { return Source() ? Source()->volume : 0; }

void MusicBox::SetVolume(float value) {
    AudioSource* source = Source();
    if (!source) return;
    if (std::abs(value) < SILENT_MUSIC) {
        Instance()->isPlayWanted = false;
        // The clip is kept, unlike in `Stop`, so a later volume above the threshold can start it
        // again.
        source->Stop();
    } else {
        Play();
        // Must follow `Play`, which sets the volume from the settings when it starts the source.
        source->volume = value;
    }
}

} // namespace game
