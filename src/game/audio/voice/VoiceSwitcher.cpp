/*
 * Swaps the scene's VoiceManager for one loaded from the voice bundle. UpdateVoiceManager runs at
 * creation and on three events; it cancels the previous run and starts VoiceManagerLoading, which
 * waits for the localization, removes the old managers, checks the language and creates the new
 * set. The languages found in the bundle are shared between switchers.
 */
#include "game/audio/voice/VoiceSwitcher.h"

#include "engine/content/Resources.h"
#include "engine/core/App.h"
#include "game/audio/voice/VoiceManager.h"
#include "game/battle/flow/GameManager.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

/// "VoiceManagerBattleTutorialZGM_English"
std::string VoiceSetName() {
    const char* scene = "Hangar";
    if (!GameFacts::IsHangarScene()) scene = ProfileInfo::IsBattleTutorial() ? "BattleTutorial" : "Battle";
    return fmt::format("VoiceManager{}{}_{}", scene, GameFacts::InterfaceShortName(), NameOf(Localizer::Language()));
}

} // namespace

void VoiceSwitcher::OnCreated() {
    for (const EventId id : {EventId::SettingsSubmited, EventId::BattleSettingsSubmited, EventId::OnLanguageChange}) {
        Dispatcher::Subscribe(id, On<&VoiceSwitcher::UpdateVoiceManager>(this));
    }
    UpdateVoiceManager();
}

void VoiceSwitcher::UpdateVoiceManager() {
    if (GameManager::CurrentMap() == MapId::LoadingScene || *ProfileInfo::languageIndex < 1) return;
    // Cancel before replacing the source, or the earlier run would go on and could create a second
    // set.
    lastRun->Cancel();
    *lastRun = CancellationSource();
    StartTask(VoiceManagerLoading(*lastRun));
}

Task<> VoiceSwitcher::VoiceManagerLoading(CancellationSource cts) {
    while (!Localizer::Loaded()) {
        co_yield NextFrame;
        if (cts.IsCancelled()) co_return;
    }
    // The old managers go before the checks below, so muted voices or a language without a set
    // leave no manager, and VoiceManager::Play drops its requests.
    for (VoiceManager* manager : App::Current().FindAll<VoiceManager>()) Destroy(manager->Object());
    const auto release = Resources::ReleaseUnused();
    co_yield Until(release);
    co_yield NextFrame;
    if (cts.IsCancelled()) co_return;

    const auto isAvailable = StartTask(AvailabilityChecking());
    co_yield Until(isAvailable);
    if (cts.IsCancelled() || *ProfileInfo::isVoiceDisabled || !isAvailable.Result()) co_return;

    const std::string name = VoiceSetName();
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>(BUNDLE_NAME, name));
    co_yield Until(load);
    if (cts.IsCancelled()) co_return;
    if (load.Result()) {
        Content::Instantiate(*load.Result());
    } else {
        Log::Error("The bundle \"{}\" has no voice set {}", BUNDLE_NAME, name);
    }
}

Task<bool> VoiceSwitcher::AvailabilityChecking() {
    // A caller that comes during a search waits for the same one. A search that found no sets
    // leaves the cache flag unset, so the next call tries again.
    if (languageSearch->IsDone() && !*isAvailabilityCached) *languageSearch = StartTask(FindLanguages());
    const TaskHandle<> search = *languageSearch;
    co_yield Until(search);
    co_return IsCurrentLanguageAvailable();
}

Task<> VoiceSwitcher::FindLanguages() {
    const auto sets = StartTask(AssetBundleManager::LoadAllGameAssetsAsync<SceneObject>(BUNDLE_NAME));
    co_yield Until(sets);
    if (sets.Result().empty()) co_return;
    availableLanguages->clear();
    for (const auto& set : sets.Result()) {
        // "VoiceManagerBattleTutorialZGM_English" gives "English". Without an underscore, npos + 1
        // wraps to 0 and the whole name is parsed.
        const std::string ending = set->name.substr(set->name.rfind('_') + 1);
        if (const auto language = ParseEnum<Localizer::LocalizationLanguage>(ending, {.numbers = true})) {
            // Several sets may share a language; the duplicates don't matter, as the list is only
            // searched.
            availableLanguages->push_back(*language);
        } else {
            Log::Error("The name of the voice set {} does not end in a language", set->name);
        }
    }
    *isAvailabilityCached = true;
    co_yield NextFrame;
    const auto release = Resources::ReleaseUnused();
    co_yield Until(release);
}

bool VoiceSwitcher::IsCurrentLanguageAvailable() {
    return std::ranges::find(*availableLanguages, Localizer::Language()) != availableLanguages->end();
}

} // namespace game
