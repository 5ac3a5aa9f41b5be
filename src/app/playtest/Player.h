#pragma once
#include <memory>
#include <string>

#include "engine/core/App.h"
#include "engine/input/Script.h"
#include "engine/rooms/MemoryNetwork.h"

namespace playtest {

class Stage;

struct PlayerOptions {
    /// Tutorials done, level 20, money and fuel; otherwise the device is new, and the server has never seen it.
    bool isVeteran = true;
    int vehicle = 0;                ///< a veteran owns it and has it installed; 0: the first one
    engine::Value::Table profile{}; ///< further values of a veteran's account: {{"Gold", 0}}
    bool withOffers = false;        ///< a veteran gets the daily bonus and special offers, which open by themselves
    bool isAtDesk = false;          ///< keys and mouse in place of a touch screen
    bool canTakePictures = false;   ///< it has a display, which draws only when a picture is asked for
    bool hasWindow = false;         ///< with sound, on the desktop, where a person can take over
    int screenWidth = 1280;
    int screenHeight = 720;
    /// Runs at each start in the new App, before the first scene: scripts of ports, facts of the device.
    std::function<void()> prepare{};
};

/// One device with a whole copy of the game, steered as a person would. What takes time lets the whole stage go on;
/// what can't be done throws.
class Player {
public:
    Player(Stage& stage, int place, PlayerOptions options);
    ~Player();

    /// With this copy as the current App.
    template <class Function>
    decltype(auto) In(Function function) {
        const engine::App::Scope scope(*app);
        return function();
    }
    engine::App& Game() { return *app; }

    // --- The device
    /// Ends the game without a word to anybody.
    void Kill();
    /// On the same data; a running game is killed first.
    void Restart();
    bool IsRunning() const { return app != nullptr; }
    /// The rooms' connection breaks without a word; with `staysDown` new ones get no answer until `line->isDown` is
    /// cleared.
    void CutLine(bool staysDown = false);
    void SavePicture(const std::string& file);

    // --- Hands
    /// Presses the middle of the item of that name or end of a path ("Question/btnYes"), by finger or mouse.
    void Tap(const std::string& item);
    void TapEach(const std::vector<std::string>& items);
    void TapAt(const engine::Vector2& pixel);
    void Swipe(const engine::Vector2& from, const engine::Vector2& to);
    void Press(engine::Key key);
    /// Fed from the next frame on; returns at once.
    void Play(engine::Script script);
    /// The pixel of an active item's middle; none when there is no such item on the screen.
    std::optional<engine::Vector2> Find(const std::string& item);
    std::vector<engine::Vector2> FindAll(const std::string& item = ""); ///< without a name: of all items

    // --- What he sees
    std::string Scene();
    std::string Page();    ///< of the hangar
    std::string Message(); ///< the text of the message window; empty while it is closed
    bool IsInHangar();     ///< and the splash screen is gone
    bool IsInBattle();     ///< with a vehicle
    std::string Whereabouts();

    // --- Ways
    /// A new player accepts the agreement.
    void AwaitHangar();
    /// Taps his way from the main menu to the map of that scene, which leads to the consumables page.
    void ChooseMap(const std::string& scene, bool isTeamMode = true);
    /// The same, and on into the battle with the slots as they are; returns while it loads.
    void ChooseBattle(const std::string& scene, bool isTeamMode = true);
    void AwaitBattle();
    /// Closes messages and pages by their buttons or the Back key. Returns early when that ends the game.
    void GoToMainMenu();
    /// Types a line into the open chat and sends it.
    void Say(const std::string& text);

    /// His profile as the server keeps it.
    engine::Value StoredProfile();
    /// The money and goods that his game shows otherwise than the server keeps them; empty when there are none.
    std::string DifferenceToAccount();

    const int place; ///< on the stage, from 0
    const PlayerOptions options;
    std::shared_ptr<engine::MemoryNetwork::Line> line;
    bool isFrozen = false;     ///< gets no frames while the others go on
    bool losesReplies = false; ///< the game server acts on his requests, but he never hears of it
    /// Runs before each frame, in his App: a driver's hands.
    std::function<void()> beforeFrame;

private:
    friend class Stage;

    void Frame(double seconds);
    void Start();
    void MakeVeteran();
    void ConnectToGameServer();

    Stage& stage;
    std::unique_ptr<engine::App> app;
    int accountId = 0;
    int starts = 0;
};

} // namespace playtest
