/*
 * Loads a picture by a path built from the product, the texture variant and the name, and puts it
 * on a texture sprite. Setting a texture remembers its name, so a name given before the start is
 * the one that the start loads. On destruction the picture is replaced and unused content is
 * released.
 */
#include "game/ui/sprites/SpriteFromRes.h"

#include "engine/content/Resources.h"
#include "engine/core/App.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/core/DT.h"
#include "game/data/options/GameFacts.h"
#include "game/localization/Localizer.h"
#include "game/ui/InterfaceCamera.h"

namespace game {

using namespace engine;

namespace {

constexpr std::string_view TUTOR_CHAR_SPRITE = "tutorCharacter";
constexpr const char* NON_RUSSIAN_SPRITE_POSTFIX = "Man";
constexpr const char* BATTLE_SPRITE_POSTFIX = "_battle";

/// Some pictures show another person to players of other languages.
std::string LocalizeSpriteName(std::string_view name) {
    constexpr std::string_view LOCALIZABLE[] = {TUTOR_CHAR_SPRITE, "LadyDispatcher"};
    const bool isForeign = Localizer::Language() != Localizer::LocalizationLanguage::Russian;
    const bool hasVariant = std::ranges::find(LOCALIZABLE, name) != std::end(LOCALIZABLE);
    // The suffix needs both a foreign language and a listed name: "tutorCharacter" becomes
    // "tutorCharacterMan", while other names pass unchanged.
    return std::string(name) + (isForeign && hasVariant ? NON_RUSSIAN_SPRITE_POSTFIX : "");
}

} // namespace

Ui2dSprite* SpriteFromRes::Sprite() const { return sprFromTex ? sprFromTex->Object().Get<Ui2dSprite>() : nullptr; }

void SpriteFromRes::HoldAnchor() {
    // An anchor that already has a camera keeps it.
    if (controlledAnchor && !controlledAnchor->camera) controlledAnchor->SetCamera(CurSceneGuiCamera());
}

std::string SpriteFromRes::PathOf(const std::string& name) const {
    std::string path = isCrossProjectTexture ? "Common" : NameOf(GameFacts::CurInterface());
    path += "/Textures/";
    if (useQualityDependentTextures) {
        // An empty variant counts as "1x", so a cross-project picture "shop" is sought at
        // "Common/Textures/1x/shop", or at "Common/Textures/shop" when the quality folder is
        // switched off.
        path += Ui2dCollection::textureVariant->empty() ? "1x" : *Ui2dCollection::textureVariant;
        path += "/";
    }
    return path + name;
}

void SpriteFromRes::SetTexture(const std::string& name) {
    // An empty name leaves the present picture and the remembered name alone, which lets OnStarted
    // pass texName even if none was set.
    if (name.empty()) return;
    HoldAnchor();
    texName = name;
    const std::string path = PathOf(isUniqueForRussianLang ? LocalizeSpriteName(name) : name);
    // If loading fails, the sprite keeps its former picture, although texName already holds the
    // new name.
    if (const auto texture = Resources::Load<Texture>(path)) {
        sprFromTex->SetTexture(texture, Object().IsActive());
    } else {
        DT::LogError("SpriteFromRes. Cant find texture {0}", "Assets/Resources/" + path);
    }
}

void SpriteFromRes::SetTexture(const std::string& name, float width, float height) {
    SetTexture(name);
    SetTextureDimensions(width, height);
}

void SpriteFromRes::SetTextureDimensions(float width, float height) {
    HoldAnchor();
    if (auto* sliced = dynamic_cast<Ui2dSlicedSprite*>(Sprite())) sliced->dimensions = {width, height};
}

void SpriteFromRes::SetupCharacterTexture(bool isBattle) {
    // The language suffix comes before the battle one, as in "tutorCharacterMan_battle". Neither
    // that nor "tutorCharacterMan" is in the localizable list, so SetTexture cannot add the suffix
    // twice.
    SetTexture(LocalizeSpriteName(TUTOR_CHAR_SPRITE) + (isBattle ? BATTLE_SPRITE_POSTFIX : ""));
}

/// What came while its window was away is there with it, not a frame later.
void SpriteFromRes::OnEnabled() {
    if (sprFromTex) sprFromTex->Build();
}

void SpriteFromRes::OnStarted() {
    SetTexture(texName);
    if (sprFromTex) sprFromTex->Object().SetActive(true);
}

void SpriteFromRes::OnDestroyed() {
    if (sprFromTex) {
        sprFromTex->SetTexture(Resources::Load<Texture>("Common/Textures/white"));
        sprFromTex->Object().SetActive(false);
    }
    HomeApp().Use<Content>().ReleaseUnused();
}

} // namespace game
