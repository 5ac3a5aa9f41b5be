#pragma once
#include <map>
#include <vector>

#include "game/audio/voice/VoiceClip.h"
#include "game/core/scene/Singleton.h"
#include "game/localization/Localizer.h"

namespace game {

struct VoiceLocale {
    Localizer::LocalizationLanguage language = Localizer::LocalizationLanguage::Undefined;
    std::vector<VoiceClip> clips;

    BOOST_DESCRIBE_CLASS(VoiceLocale, (), (language, clips), (), ())
};

/// The loaded voice set: speaks one line at a time, by priority, and keeps it from repeating itself.
class VoiceManager : public engine::Component, public Singleton<VoiceManager, SecondCopy::Replaces> {
public:
    static constexpr double INTERVAL_HANGAR = 0.5; ///< seconds
    static constexpr double INTERVAL_BATTLE = 10;

    /// Dropped silently when there is no such line or it may not be said now.
    static void Play(VoiceEventKey eventKey, float volume = 1);
    /// The seconds that must pass here before the same key is said again.
    static double IsBattle();

    std::vector<VoiceLocale> locales;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(VoiceManager, (engine::Component), (locales), (), ())

private:
    void CacheClipsDictionary();
    void Say(VoiceEventKey eventKey, float volume);

    std::map<std::pair<Localizer::LocalizationLanguage, VoiceEventKey>, VoiceClip> clips;
    const VoiceClip* previousClip = nullptr; ///< one of `clips`
    VoiceEventKey previousClipEventKey{};
    double previousClipTime = 0;
};

} // namespace game
