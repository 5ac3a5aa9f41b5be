#pragma once
#include "engine/core/Component.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

/// Makes a label use the font of the game's language.
class LocalizationFontAgent : public engine::Component {
public:
    /// Keeps the old one when there is none.
    void SetFontData(const engine::Asset<engine::Ui2dFont>& font);

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(LocalizationFontAgent, (engine::Component), (), (), ())

private:
    engine::Ref<engine::Ui2dTextMesh> textMesh;
};

} // namespace game
