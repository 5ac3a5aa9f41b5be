#pragma once

#include <deque>
#include <string>

#include "engine/content/Asset.h"
#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dCollection;
} // namespace engine

namespace game {

class GameOfferButton;
class VerticalPanel;

/// Gives each promoted game a button, and tells the server when one that the player went to look at is installed.
class BrimvaleOffersManager : public engine::Component, public Singleton<BrimvaleOffersManager, SecondCopy::Replaces> {
public:
    using ButtonsByGame = engine::OrderedMap<std::string, engine::Ref<GameOfferButton>>;

    static const ButtonsByGame& Buttons() { return Instance()->buttons; }
    static void OfferClick(const std::string& game, const engine::Callback<bool>& result);
    static void OfferInstalled(const std::string& game, const engine::Callback<bool>& result);

    engine::Ref<VerticalPanel> buttonsPanel = engine::needed;
    engine::Template<GameOfferButton> buttonTemplate = engine::needed;        ///< also a `PanelButton`
    engine::Asset<engine::Ui2dCollection> sprCollectionData = engine::needed; ///< an icon for each game, by its id

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(BrimvaleOffersManager, (engine::Component), (buttonsPanel, buttonTemplate, sprCollectionData),
                         (), ())

private:
    void StartInit();
    void CheckButtonsStates();
    void OnButtonClicked(GameOfferButton& btn);
    void AddToQueue(const std::string& game);
    /// One step of the watch: looks for the first game of the queue.
    void Check();
    void CheckNext(bool keepsGame, double delay);

    ButtonsByGame buttons;
    std::deque<std::string> queue; ///< games whose installation is awaited
    bool clickSending = false;
    bool started = false; ///< the watch runs
};

} // namespace game
