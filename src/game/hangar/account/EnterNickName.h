#pragma once
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextInput;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Asks a new player for his name, once. He may skip it.
class EnterNickName : public HangarPage, public Singleton<EnterNickName, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE_NAME = "EnterName";

    /// Opens the page when the tutorials have come to this step and the player has not answered yet.
    void PopUpNicknameWindow();
    void Submit();
    void EnterNickLater();

    void Create() override { ClaimInstance(); }
    void Destroy() override { ReleaseInstance(); }
    void Init() override;
    void Show() override;
    void ProfileChanged() override;

    engine::Ref<engine::Ui2dTextInput> thisUiItem = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> nickChangePrice = engine::needed; ///< of a later change
    engine::Ref<engine::Ui2dSprite> nickChangeCurrencySprite = engine::needed;
    engine::Ref<engine::SceneObject> priceWrapper; ///< what goes with the price

    BOOST_DESCRIBE_CLASS(EnterNickName, (HangarPage),
                         (thisUiItem, nickChangePrice, nickChangeCurrencySprite, priceWrapper, Submit, EnterNickLater),
                         (), ())
};

} // namespace game
