#pragma once
#include <memory>
#include <string>

#include "engine/core/Component.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"
#include "game/community/Clan.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

ENUM(ClanPage, int, Info = 0, Search = 1, Statistics = 2, Contribution = 4)

/// Clans are run on the server's web pages. This opens them, and fetches what was done there when the player is back.
class ClansManager : public engine::Component, public Singleton<ClansManager, SecondCopy::Replaces> {
public:
    /// The path on the server.
    static std::string GetURL(ClanPage page, const Models::Clan* clan = nullptr);
    /// None for an empty one.
    static std::shared_ptr<Models::Clan> ClanInfoFromDict(const engine::Value::Table& clanInfo);

    /// The player's own clan, or the search for one.
    void OpenClansWebPage();
    void OpenParticularClanWebPage(const Models::Clan& clan);
    void OpenAccountManagementWebPage() { OpenAccountManagementWebPageStatic(); }
    static void OpenAccountManagementWebPageStatic();

    void OnCreated() override;
    void OnDestroyed() override;
    void OnAppFocus(bool hasFocus) override;

    BOOST_DESCRIBE_CLASS(ClansManager, (engine::Component),
                         (OpenAccountManagementWebPage, OpenAccountManagementWebPageStatic), (), ())

private:
    static void TakeClanFromProfile();
    void Open(ClanPage page, const Models::Clan* clan = nullptr);

    bool isSiteOpened = false; ///< and the player is not back yet
};

/// Shows a clan's emblem from the sprite's collection, "hangar/community/clanEmblems"; the first for a name that it
/// lacks.
void ShowClanEmblem(engine::Ui2dSprite& emblem, const Models::Clan& clan);

} // namespace game
