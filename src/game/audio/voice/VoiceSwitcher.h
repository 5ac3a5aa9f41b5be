#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/time/CancellationSource.h"
#include "game/localization/Localizer.h"

namespace game {

/// Loads the voice set of its scene in the player's language, and again whenever language or settings change.
class VoiceSwitcher : public engine::Component {
public:
    static constexpr const char* BUNDLE_NAME = "voices";

    /// Whether the current language has voices. The first call looks through the bundle; others wait for that.
    static engine::Task<bool> AvailabilityChecking();
    /// The same from what is known so far.
    static bool IsCurrentLanguageAvailable();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(VoiceSwitcher, (engine::Component), (), (), ())

private:
    void UpdateVoiceManager();
    static engine::Task<> VoiceManagerLoading(CancellationSource cts);
    static engine::Task<> FindLanguages();

    static inline engine::PerApp<std::vector<Localizer::LocalizationLanguage>> availableLanguages;
    static inline engine::PerApp<bool> isAvailabilityCached{false};
    static inline engine::PerApp<engine::TaskHandle<>> languageSearch;
    /// Of the last run, which outlives its switcher: the next scene's switcher must be able to cancel it.
    static inline engine::PerApp<CancellationSource> lastRun;
};

} // namespace game
