/*
 * Declares the page that shows another player's card, with the keys by which the card is read and
 * the labels and buttons it fills. Show starts the loading, and the private Fill methods run when
 * the answer is there. The stored player, id and clan then serve the button handlers, so they
 * describe the card on display rather than the latest request.
 */
#pragma once
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "game/community/Player.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class Avatar;

/// The card of another player: who and where he is, his clan, his vehicles and his battles.
class PlayerInfo : public engine::Component, public Singleton<PlayerInfo, SecondCopy::Replaces> {
public:
    // Names the card within the answer; the keys below are looked up inside the card.
    static constexpr const char* PLAYER_KEY = "player";
    static constexpr const char* EXPERIENCE_KEY = "experience";
    static constexpr const char* VEHICLES_KEY = "tanks";
    // Tells of friendship within the game only; friends from a social network are checked
    // separately.
    static constexpr const char* FRIENDSHIP_STATUS_KEY = "isFriend";
    // Holds a nested object with the battle figures, whose own keys are in FillBattleStats.
    static constexpr const char* BATTLE_STATS_KEY = "battleStats";
    static constexpr const char* COUNTRY_KEY = "country";
    static constexpr const char* REGION_KEY = "region";

    /// The page opens when the server has sent the card.
    void Show(int playerId, const std::string& playerName);

    // The buttons. They act on the player whose card is shown, whoever was asked for since.
    static void Close();
    void Friend();
    void Unfriend();
    void ShowClanInfo();

    // Claiming and releasing go together, so that the instance is not left pointing to a destroyed
    // page.
    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }

    using Label = engine::Ref<engine::Ui2dTextMesh>;
    Label nicknameValueLabel = engine::needed;
    Label levelValueLabel = engine::needed;
    Label statusValueLabel = engine::needed;
    Label countryValueLabel = engine::needed;
    Label regionValueLabel = engine::needed;
    Label tanksValueLabel = engine::needed;
    Label battlesCountValueLabel = engine::needed;
    Label maxKillsInARowValueLabel = engine::needed;
    Label shootsValueLabel = engine::needed;
    Label hitsValueLabel = engine::needed;
    Label accuracyValueLabel = engine::needed;
    Label fragsValueLabel = engine::needed;
    Label mileageValueLabel = engine::needed;
    Label deathsValueLabel = engine::needed;
    Label clanName = engine::needed;
    engine::Ref<engine::Ui2dSprite> clanIco = engine::needed;
    // Switched off for a player without a clan.
    engine::Ref<engine::SceneObject> clanInfoBtn = engine::needed;
    engine::Ref<Avatar> avatar = engine::needed;
    // At most one of these two is activated, and neither for a friend from a social network.
    engine::Ref<ActivatedUpDownButton> btnFriend = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnUnfriend = engine::needed;

    // Only what is listed here is described by name. The four button handlers stand beside the
    // fields for that reason, and a new handler or label has to be added too.
    BOOST_DESCRIBE_CLASS(PlayerInfo, (engine::Component),
                         (nicknameValueLabel, levelValueLabel, statusValueLabel, countryValueLabel, regionValueLabel,
                          tanksValueLabel, battlesCountValueLabel, maxKillsInARowValueLabel, shootsValueLabel,
                          hitsValueLabel, accuracyValueLabel, fragsValueLabel, mileageValueLabel, deathsValueLabel,
                          clanName, clanIco, clanInfoBtn, avatar, btnFriend, btnUnfriend, Close, Friend, Unfriend,
                          ShowClanInfo),
                         (), ())

private:
    // Expects id and noDataCaption to be set already.
    void FillData(const JsonPrefs& card, const std::string& playerName);
    // Reads player and id, so both must belong to the new card by then.
    void FillFriendButtons(bool isFriend);
    void FillBattleStats(const JsonPrefs& card);
    std::string BuildVehiclesList(const JsonPrefs& card) const;
    /// Changes the buttons, unless another card is shown by then.
    engine::Callback<> OnFriendship(bool isFriend);

    // Its own Id comes from the card, while the buttons use the separate id below.
    Models::Player player;
    // The id that was asked for, taken over once its card has arrived; 0 before the first one.
    int id = 0;
    int experience = -1; ///< -1: unknown
    std::string noDataCaption;
    // What ShowClanInfo opens; empty until a card with a clan has been shown.
    std::optional<Models::Clan> clan;
};

} // namespace game
