/*
 * Builds the list of promoted games from a built-in JSON table and fills the cards of the page
 * with it. Create parses the table and keeps the reachable games, Show hands them to the factory,
 * and each card unboxes its own promo again in Initialize.
 */
#include "game/rewards/promotion/MoreGamesController.h"

#include "engine/render/Texture.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/value/Json.h"
#include "game/core/json/ParamDict.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/promotion/GamePromo.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

using namespace engine;

namespace {

// The empty "webUrls" tables are required, since FromDictionary throws without them. They also
// make IsReachable false for these games on a web platform.
constexpr std::string_view PROMOS = R"({"promos": [
    {"id": "Polvrek", "displayName": "Polvrek", "texture": "promo_polvrek", "webUrls": {},
     "googleBundleId": "com.example.polvrek", "amazonBundleId": "com.example.polvrek"},
    {"id": "Lumisk", "displayName": "Lumisk", "texture": "promo_lumisk", "webUrls": {},
     "googleBundleId": "com.example.lumisk", "amazonBundleId": "com.example.lumisk"},
    {"id": "Gathmor", "displayName": "Gathmor", "texture": "SplashWalker", "webUrls": {},
     "googleBundleId": "com.gathmor.game", "amazonBundleId": "com.gathmor.game"}
]})";

} // namespace

void MoreGamesController::Create() {
    const Value table = ReadJson(PROMOS).value;
    for (const Value& entry : table["promos"].AsList()) {
        GamePromo promo = GamePromo::FromDictionary(entry);
        if (promo.IsReachable()) gamesPromos.push_back(Value::Box(std::move(promo)));
    }
}

void MoreGamesController::Show() {
    // Creates cards only while the factory has none, so that showing the page again does not
    // double them.
    if (factory->Items().empty()) factory->CreateAll(gamesPromos);
}

void MoreGamesController::OnMoreGamesClick() { GUIPager::SetActivePage("MoreGames"); }

void OurGamePromoItem::Initialize(const Value& data, const ParamDict&) {
    // The promo must be stored before UpdateElements, which reads the texture and the name from
    // it.
    promo = data.TryGet<GamePromo>().value();
    Object().name = promo.Name;
    UpdateElements();
}

// Takes the background's scale into account, since its dimensions alone are not the size that the
// card fills.
Vector2 OurGamePromoItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

void OurGamePromoItem::UpdateElements() {
    spriteFromRes->SetTexture(promo.Texture);
    lblGameName->SetText(promo.Name);
}

} // namespace game
