/*
 * Puts the text of a key into a label or an input hint, and repeats this when the language or the
 * parameter changes. An agent registers with Localizer on creation, which calls LocalizeLabel at
 * once if texts are loaded, and again whenever a newly loaded dictionary takes effect.
 * LocalizeLabel fetches the text with its parameter filled in or its places stripped, applies the
 * letter case, then rescales the label and sets it.
 */
#include "game/localization/LabelLocalizationAgent.h"

#include "engine/core/SceneObject.h"
#include "engine/text/Case.h"
#include "engine/text/Trim.h"
#include "game/core/HelpTools.h"

namespace game {

using namespace engine;

void LabelLocalizationAgent::OnCreated() {
    textMesh = Object().Get<Ui2dTextMesh>();
    textInput = Object().Get<Ui2dTextInput>();
    if (!textMesh && !textInput) return Destroy(*this);
    // Taken before registering, as AddLabelAgent can run RescaleText at once.
    if (textMesh) startScale = textMesh->scale;
    Localizer::AddLabelAgent(*this);
}

void LabelLocalizationAgent::OnDestroyed() { Localizer::RemoveLabelAgent(*this); }

const std::string& LabelLocalizationAgent::Key() const { return key.empty() ? Object().name : key; }

void LabelLocalizationAgent::SetParameter(std::string newParameter) {
    if (parameter == newParameter) return;
    parameter = std::move(newParameter);
    LocalizeLabel();
}

void LabelLocalizationAgent::LocalizeLabel() {
    const std::string text = GetLocalizedString();
    if (textMesh) {
        RescaleText();
        textMesh->SetText(text);
    }
    if (textInput) textInput->SetHint(text);
}

std::string LabelLocalizationAgent::GetLocalizedString() const {
    const bool isFilled = parameter && !ignoreParameters;
    std::string text = isFilled ? Localizer::GetText(Key(), *parameter) : Localizer::GetText(Key());
    if (ignoreParameters) text = DeleteParameters(std::move(text));
    switch (formating) {
        case Formatting::FirstUppercase: return HelpTools::MakeFirstLetterBigAndSmallAnother(text);
        case Formatting::AllUppercase: return Upper(text);
        case Formatting::AllLowercase: return Lower(text);
        case Formatting::None: break;
    }
    return text;
}

void LabelLocalizationAgent::RescaleText() {
    // Starts from the original scale, so scales don't build up and a language without an entry
    // returns to it. Of several entries for one language the last wins.
    Vector3 scale = startScale;
    for (const LocalLangScale& each : LangScales) {
        if (each.lang == Localizer::Language()) scale = {each.scale.x, each.scale.y, 0};
    }
    textMesh->SetScale(scale);
}

Asset<Ui2dFont> LabelLocalizationAgent::GetFont() const {
    if (textMesh) return textMesh->font;
    return textInput && textInput->label ? textInput->label->font : nullptr;
}

std::string LabelLocalizationAgent::DeleteParameters(std::string text) {
    constexpr std::string_view DIGITS = "0123456789";
    for (std::size_t at = 0; (at = text.find("%%", at)) != std::string::npos;) {
        // The digits may run to the end of the text, where the search gives npos. "Won %%0 of
        // %%12" loses both places and the blank at its end, but keeps the two blanks in the
        // middle.
        const std::size_t end = std::min(text.find_first_not_of(DIGITS, at + 2), text.size());
        if (end == at + 2) {
            // No number follows, so the search moves on by one character: "%%%0" leaves "%".
            ++at;
        } else {
            text.erase(at, end - at);
        }
    }
    return std::string(Trimmed(text));
}

void LabelLocalizationAgent::LocalizeTranformChild(SceneObject* parent, std::string_view path, std::string key) {
    SceneObject* child = parent ? parent->Child(path) : nullptr;
    // An agent that is already there keeps its own key.
    if (!child || child->Get<LabelLocalizationAgent>()) return;
    auto agent = std::make_unique<LabelLocalizationAgent>(); // knows its key before it is created
    agent->key = std::move(key);
    child->Attach(std::move(agent), CALLBACKS_OF<LabelLocalizationAgent>);
}

} // namespace game
