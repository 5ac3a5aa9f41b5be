#pragma once
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// Starts the offer wall with the first hangar and keeps its content for the bank ready. It lives for the whole run.
class TapjoyHangar : public engine::Component, public Singleton<TapjoyHangar, SecondCopy::IsIgnored> {
public:
    static bool IsTapjoyeble() { return true; }
    /// Connected, and with something to show.
    static bool IsTapjoyInitialized();

    void RequestContent();

    std::optional<std::string> BankPlacement; ///< none until content is first requested

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(TapjoyHangar, (engine::Component), (), (), ())

private:
    void Init();
    void HandleTapjoyConnectSuccess();
    void HandleTapjoyConnectFailed();
    static void HandleTapjoySetUserIdSuccess();
    static void HandleTapjoySetUserIdFailed();
    static void OnContentReady();
    void OnContentShow();
    engine::Routine DoConnectAfter();

    bool isInitialized = false;
};

} // namespace game
