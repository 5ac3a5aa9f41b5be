#pragma once
#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/text/FormatText.h"
#include "engine/value/Enum.h"
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dFont;
} // namespace engine

namespace game {

class LabelLocalizationAgent;
class LocalizationFontAgent;

/// Turns text keys into texts of the game's language: from the language's file in the bundle "common/localization",
/// with the server's translations laid over it.
class Localizer : public engine::Component, public Singleton<Localizer, SecondCopy::LosesComponent> {
public:
    /// The name of a value is also the name of its text file.
    ENUM_IN_CLASS(LocalizationLanguage, int, Undefined = 0, Russian = 1, English = 2, German = 3, French = 4,
                  Chinese = 5, Italian = 6, Spanish = 7, Korean = 8, Vietnamese = 9, Japanese = 10)
    using Dictionary = engine::OrderedMap<std::string, std::string>;

    /// Parameter i stands for "%%i" in the text. Empty, with an error line, for an unknown key.
    template <engine::Formattable... Args>
    static std::string GetText(std::string_view key, const Args&... parameters) {
        if constexpr (sizeof...(Args) == 0) {
            return Find(key);
        } else {
            return GetTextWith(key, std::array{ToText(parameters)...});
        }
    }
    static std::string GetTextWith(std::string_view key, std::span<const std::string> parameters) {
        return Fill(Find(key), parameters);
    }
    static bool ContainsKey(std::string_view key);
    static bool Loaded() { return *loaded; }

    static LocalizationLanguage Language();
    /// `Undefined` takes the device's. The old texts answer until the new ones are there.
    static void SetLanguage(LocalizationLanguage newLanguage);
    static LocalizationLanguage GetDefaultLanguage();
    static bool IsAsianFont(LocalizationLanguage language);
    /// Among the built-in files.
    static std::string FontPath(LocalizationLanguage language);
    /// What prints the current language; none until it was loaded.
    static const engine::Asset<engine::Ui2dFont>& CurrentFontData() { return *currentFontData; }

    /// Lays the server's translations over the current dictionary.
    static engine::Task<> LoadServerLocalization() { return LoadServerLocalization(nullptr); }

    /// Labels and fonts that follow the language; one added later is served at once.
    static void AddLabelAgent(LabelLocalizationAgent& agent);
    static void RemoveLabelAgent(LabelLocalizationAgent& agent);
    static void AddFontAgent(LocalizationFontAgent& agent);
    static void RemoveFontAgent(LocalizationFontAgent& agent);

    /// The form of a language's file: "key = text" lines, "#" comments, "\" for a line break.
    static Dictionary ParseDictionary(std::string_view file, LocalizationLanguage language);

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static std::string Find(std::string_view key);
    static std::string Fill(std::string text, std::span<const std::string> parameters);
    static std::string ToText(const engine::FormatArgument& parameter);
    /// Over the current dictionary when there is no `target`.
    static engine::Task<> LoadServerLocalization(std::shared_ptr<Dictionary> target);
    engine::Task<> LoadDictionaryAsync();
    void LoadFont();

    static inline engine::PerApp<Dictionary> locDictionary;
    static inline engine::PerApp<std::vector<engine::Ref<LabelLocalizationAgent>>> agents;
    static inline engine::PerApp<std::vector<engine::Ref<LocalizationFontAgent>>> fontAgents;
    static inline engine::PerApp<bool> loaded{false};
    static inline engine::PerApp<engine::Asset<engine::Ui2dFont>> currentFontData;
    static inline engine::PerApp<std::string> fontPath; ///< of the font loaded last

    LocalizationLanguage language = LocalizationLanguage::Undefined;
};

} // namespace game
