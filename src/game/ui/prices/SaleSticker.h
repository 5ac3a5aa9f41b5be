#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/text/FormatText.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// The small badge of a discount or bonus on shop cells, bank lots and buttons.
class SaleSticker : public engine::Component {
public:
    engine::Ref<engine::SceneObject> sprSaleSticker = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblSaleText;
    std::string formatString; ///< "-{0}%"; a backslash and "n" break the line

    void SetActive(bool activate);
    void SetText(const std::string& text);
    template <engine::Formattable... Args>
    void SetTextWithFormatString(const Args&... objects) {
        if (HasLabel()) SetText(GetTextWithFormatString(objects...));
    }
    /// Empty, with an error line, when the format does not fit.
    template <engine::Formattable... Args>
    std::string GetTextWithFormatString(const Args&... objects) {
        return Checked(engine::TryFormatText(Format(), objects...));
    }

    BOOST_DESCRIBE_CLASS(SaleSticker, (engine::Component), (sprSaleSticker, lblSaleText, formatString), (), ())

private:
    bool HasLabel() const; ///< logs when not
    const std::string& Format();
    std::string Checked(engine::FormattedText formatted) const;
};

} // namespace game
