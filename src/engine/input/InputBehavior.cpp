/*
 * Writes one behaviour as a small XML record and reads it back, taking over the new sensitivity
 * after all checks have passed.
 */
#include "engine/input/InputBehavior.h"

#include "engine/core/Log.h"
#include "engine/input/XmlText.h"

namespace engine {

std::string InputBehavior::ToXml() const {
    XmlText text(std::string("InputBehavior"));
    text.root.append_attribute("id") = id;
    text.root.append_attribute("axisSensitivity") = fmt::format("{}", axisSensitivity).c_str();
    return text.Write();
}

bool InputBehavior::FromXml(std::string_view text) {
    const XmlText xml(text);
    const auto sensitivity = XmlText::Number<float>(xml.root, "axisSensitivity");
    // A record without an id is refused too, since an empty optional equals no number.
    const bool isRight =
        std::string_view(xml.root.name()) == "InputBehavior" && XmlText::Number<int>(xml.root, "id") == id;
    // The range test is negated as a whole so that NaN, which fails both comparisons, is refused;
    // 0 and 10 pass.
    if (!isRight || !sensitivity || !(*sensitivity >= 0 && *sensitivity <= MOST_SENSITIVE)) {
        Log::Warning("Input: a damaged behaviour record is left out");
        return false;
    }
    axisSensitivity = *sensitivity;
    return true;
}

} // namespace engine
