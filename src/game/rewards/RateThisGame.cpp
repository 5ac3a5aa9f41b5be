/*
 * Asks a player who has just won to rate the game in the store. The check at the hangar's start
 * queues the page, and BeforeActivation fills it and uses up the win. Accepting opens the store
 * and tells the server; a cancel is sent from the page change instead, so leaving the popup by
 * another way counts as well.
 */
#include "game/rewards/RateThisGame.h"

#include "engine/device/Device.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/VoiceEventKey.h"
#include "game/battle/stats/ScoreboardPlaces.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/social/SocialSettings.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

using namespace engine;

void RateThisGame::OnCreated() {
    if (SocialSettings::IsWebPlatform()) return;
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&RateThisGame::CheckForRateThisGamePopup>(this));
    Dispatcher::Subscribe(EventId::PageChanged, On<&RateThisGame::OnPageChanged>(this));
}

void RateThisGame::CheckForRateThisGamePopup() {
    constexpr int LEAST_LAUNCHES = 5;
    // The best of a losing team has place 1, too.
    const bool hasLostWithTeam = GameData::IsTeamMode() && !HasOwnTeamWon();
    const bool hasJustWon = !HangarController::FirstEnter() && *StatTable::MyVehicleRank == 1 && !hasLostWithTeam;
    // A player who rated without a bonus is asked again once the award is enabled; one with
    // ratedForBonus set is not.
    const bool isOpen =
        !*ProfileInfo::ratedForBonus && (*GameData::isAwardForRateGameEnabled || !*ProfileInfo::isGameRated);
    const bool hasPage = !ProfileInfo::MarketURL->empty();
    if (*ProfileInfo::launchesCount < LEAST_LAUNCHES || !hasJustWon || !isOpen || !hasPage) return;
    GUIPager::EnqueuePage(PAGE_NAME, false, static_cast<int>(VoiceEventKey::RateGameRequired));
    SetupCharacterTexture();
}

void RateThisGame::BeforeActivation() {
    *StatTable::MyVehicleRank = StatTable::PLACE_LOST; // asked once for each win, also when the hangar is loaded anew
    const bool isRewarded = *GameData::isAwardForRateGameEnabled;
    const std::string plain = HelpTools::ToUi2dColorFormatString(lblRateThisGameColor, "^C");
    // The plain colour is passed twice, before the game's name and after it, so that the name's
    // colour ends with the name.
    lblRateThisGame->SetText(Localizer::GetText(
        isRewarded ? "lblRateThisGamePromptForBonus" : "lblRateThisGamePrompt", plain,
        HelpTools::ToUi2dColorFormatString(lblRateThisGame_GameNameColor, "^C"), Device::Facts().productName, plain));
    const std::optional<Price>& award = *GameData::awardForRateGame;
    // The award is optional, so it is checked before it is read; without one the bonus stays
    // hidden.
    rateBonus->Object().SetActive(isRewarded && award);
    if (isRewarded && award) rateBonus->SetPrice(*award);
}

void RateThisGame::RedirectToPlayMarket() {
    Device::OpenUrl(*ProfileInfo::MarketURL);
    Http::Manager::RateThisGame();
    // Must come before the closing, whose page change would otherwise send a cancel for a player
    // who accepted.
    isUnanswered = false;
    ClosePopUpWindow();
}

void RateThisGame::OnRateCancel() { ClosePopUpWindow(); }

void RateThisGame::OnPageChanged() {
    if (GUIPager::ActivePageName() == PAGE_NAME) return;
    // The exchange clears the flag, so the next page change does not send the cancel again.
    if (std::exchange(isUnanswered, false)) Http::Manager::RateThisGameCancel();
}

void RateThisGame::ClosePopUpWindow() { GUIPager::ToMainMenu(); }

void RateThisGame::SetupCharacterTexture() {
    if (mainCharacterTexture) mainCharacterTexture->SetupCharacterTexture(false);
}

} // namespace game
