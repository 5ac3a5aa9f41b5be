#pragma once
#include <string>

#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
class Ui2dToggle;
} // namespace engine

namespace game {

class ActivatedUpDownButton;

/// The user agreement: the player accepts it, or leaves the game.
class EULAInfoPage : public HangarPage, public Singleton<EULAInfoPage, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE_NAME = "EULAInfoPage";

    void OnBtnAcceptClick();
    static void OnBtnDeclineClick();
    void OnToggleIAgree();
    void OnEulaClick();
    void OnRulesConfClick();

    void Create() override;
    void Destroy() override { ReleaseInstance(); }
    void Init() override;
    void Show() override;

    engine::Ref<ActivatedUpDownButton> btnAccept = engine::needed;
    engine::Ref<engine::Ui2dToggle> iAgree = engine::needed;
    engine::Ref<engine::Ui2dItem> lblEULALink = engine::needed; ///< a label with a box collider, like the next
    engine::Ref<engine::Ui2dItem> lblRulesConfLink = engine::needed;
    engine::Ref<engine::Ui2dSprite> eulaUnderline = engine::needed; ///< two units wide, like the next
    engine::Ref<engine::Ui2dSprite> relesConfUnderline = engine::needed;
    // Whole addresses, or paths on the deployment's "webSite"; without one, on the game's server.
    std::string urlEULARussian = "/eula";
    std::string urlEULAEnglish = "/en/eula";
    std::string urlRulesConfRussain = "/privacy";
    std::string urlRulesConfEnglish = "/en/privacy";

    BOOST_DESCRIBE_CLASS(EULAInfoPage, (HangarPage),
                         (btnAccept, iAgree, lblEULALink, lblRulesConfLink, eulaUnderline, relesConfUnderline,
                          urlEULARussian, urlEULAEnglish, urlRulesConfRussain, urlRulesConfEnglish, OnBtnDeclineClick),
                         (), ())

private:
    void ChekEULAStatus();
    void FitLinks();
    void OnAccepted();

    bool isWindowActive = false; ///< set up, and not yet accepted
};

} // namespace game
