/*
 * Shows or hides a badge and fills its optional label, either with plain text or through a format
 * string. The formatting templates first ask for the label, then normalize the format, and pass
 * the result through an error check that logs the object's full name.
 */
#include "game/ui/prices/SaleSticker.h"

#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

void SaleSticker::SetActive(bool activate) { MiscTools::SetObjectsActivity(activate, {sprSaleSticker}); }

void SaleSticker::SetText(const std::string& text) {
    if (lblSaleText) lblSaleText->SetText(text);
}

bool SaleSticker::HasLabel() const {
    if (!lblSaleText) Log::Error("lblSaleText is not defined on object {}", MiscTools::GetFullTransformName(&Object()));
    return static_cast<bool>(lblSaleText);
}

const std::string& SaleSticker::Format() {
    // Changes the stored format itself, so later calls find nothing left to replace. The search
    // goes on from the same position, which now holds a real line break and cannot match again.
    for (std::size_t at = 0; (at = formatString.find("\\n", at)) != std::string::npos;) {
        formatString.replace(at, 2, "\n");
    }
    return formatString;
}

std::string SaleSticker::Checked(FormattedText formatted) const {
    if (formatted.error.empty()) return std::move(formatted.text);
    Log::Error("GetTextWithFormatString Error {}! Error {}", MiscTools::GetFullTransformName(&Object()),
               formatted.error);
    return {};
}

} // namespace game
