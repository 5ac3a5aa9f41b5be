/*
 * Fits a rent box around a text of varying height. Setting the text starts a chain: the label is
 * measured, the background takes the new height, the outline copies it, and the VIP icon moves
 * last because its place depends on the finished background. Prices, progress and time left only
 * pass through to optional widgets.
 */
#include "game/shop/actionboxes/HangarRentBox.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/options/GameFacts.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

using namespace engine;

Ui2dSprite* HangarRentBox::Bg() const { return bg.Get(); }

void HangarRentBox::SetStatsText(const std::string& text) {
    if (!lblStatsText) return;
    lblStatsText->SetText(text);
    ResizeBgByStatsLabel();
}

void HangarRentBox::ResizeBgByStatsLabel() {
    // The label must be set by now; `SetStatsText` has checked it.
    const float textHeight = lblStatsText->EstimateBounds(lblStatsText->text).Size().y;
    // Dimensions are unscaled, so the text height is divided by the scale: base 100, text 60 and
    // scale 2 give 130.
    const Vector2 size{BgDimmensions().x, baseBgHeight + Ratio(textHeight, bg->scale.y)};
    SetBgDimmensions(size);
    if (GameFacts::IsGame(Game::Polvrek)) {
        SceneObject& label = lblStatsText->Object();
        label.SetPosition({label.Position().x, bg->Object().Position().y + size.y + 5, 0});
    }
    if (outLine) outLine->dimensions = size;
    if (!GameFacts::IsGame(Game::Gathmor)) MoveVipIconByBg();
}

void HangarRentBox::MoveVipIconByBg() {
    Vector3 place = LocalPosVipIcon();
    place.y = sprVipVerticalOffsetFromTopOfBg + BgDimmensions().y * bg->scale.y;
    SetLocalPosVipIcon(place);
}

void HangarSaleRentBox::SetOldPrice(const Price& price) {
    if (oldPriceRenderer) oldPriceRenderer->SetPrice(price);
}

void HangarRentingBox::SetProgressVal(float val) {
    if (progressBar) progressBar->SetPercentage(Clamp01(val));
}

void HangarRentingBox::SetRemainingTimeText(const std::string& text) {
    if (lblRemainingTime) lblRemainingTime->SetText(text);
}

} // namespace game
