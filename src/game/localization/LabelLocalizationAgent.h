#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "game/localization/Localizer.h"

namespace game {

/// Keeps a label, or the hint of an input field, showing the text of its key in the game's language.
class LabelLocalizationAgent : public engine::Component {
public:
    ENUM_IN_CLASS(Formatting, int, None = 0, FirstUppercase = 1, AllUppercase = 2, AllLowercase = 3)
    struct LocalLangScale {
        Localizer::LocalizationLanguage lang = Localizer::LocalizationLanguage::Undefined;
        engine::Vector3 scale{1};

        BOOST_DESCRIBE_CLASS(LocalLangScale, (), (lang, scale), (), ())
    };

    std::string key;               ///< empty: the name of the object
    bool ignoreParameters = false; ///< shows the text without its places for parameters
    Formatting formating = Formatting::None;
    std::vector<LocalLangScale> LangScales; ///< of the label, where a language needs more or less room

    const std::string& Key() const;
    /// What stands for "%%0" in the text.
    void SetParameter(std::string newParameter);
    void LocalizeLabel();
    virtual std::string GetLocalizedString() const;
    engine::Asset<engine::Ui2dFont> GetFont() const;

    static std::string DeleteParameters(std::string text);
    /// Gives the object at `path` below `parent` an agent, unless there is one.
    static void LocalizeTranformChild(engine::SceneObject* parent, std::string_view path, std::string key = {});

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(LabelLocalizationAgent, (engine::Component), (key, ignoreParameters, formating, LangScales),
                         (), ())

private:
    void RescaleText();

    std::optional<std::string> parameter;
    engine::Ref<engine::Ui2dTextMesh> textMesh;
    engine::Ref<engine::Ui2dTextInput> textInput;
    engine::Vector3 startScale{1};
};

} // namespace game
