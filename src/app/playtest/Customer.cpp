/*
 * Plays one customer in real time and reports on the standard output what he holds before and
 * after a single deed. PlayCustomer lets him arrive, reads one line, does that deed and lets the
 * game run on. An answer is recognised by comparison: the deed is confirmed once the text of his
 * holdings differs from the one taken before it. Two frame callbacks work alongside, one to pace
 * the game and one to tell when the store has charged him.
 */
#include "app/playtest/Customer.h"

#include <iostream>
#include <thread>

#include "engine/ports/StorePurchasing.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/BattleServer.h"
#include "game/net/server/HttpManager.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

class Customer {
public:
    explicit Customer(const StageOptions& options) : stage(options), player(stage.Add({.isVeteran = false})) {
        stage.afterFrame = [this] {
            // Waits for the rest of the frame's time. The first call returns at once, as
            // frameStart is still the clock's epoch, and time lost in a slow frame is not caught
            // up, since the next one counts from now.
            std::this_thread::sleep_until(frameStart + std::chrono::duration<double>(Time::FIXED_DELTA));
            frameStart = std::chrono::steady_clock::now();
        };
    }

    void Arrive() {
        player.AwaitHangar();
        // A purchase still pending from an earlier run would change the holdings later and pass
        // for the answer to this deed.
        stage.Await("what the store still owes him", [&] { return !IsOwedByStore(); });
        // Saves are answered in order: after this one, none of the start is on its way.
        player.In([&] { ProfileInfo::SaveToServer(With(&Http::Manager::Instance(), [this] { isSaved = true; })); });
        stage.Await("his save", [&] { return isSaved; });
        if (!stage.errors.empty()) throw std::runtime_error(stage.errors.front());
        Tell("holds " + Holdings());
    }

    void Do(const std::string& deed) {
        // Taken before the deed, as the reply may come while the deed is still being done.
        const std::string before = Holdings();
        if (deed == "pack") {
            Buy({"InventoryCell_2"}, fmt::format("ConsumableCard_{}/btnBuy", CONSUMABLE));
        } else if (deed == "gold") {
            Buy({"btnBank", "brimvale.gold_1"}, "btnYes");
        } else if (deed == "battle") {
            SitOutBattle();
        } else {
            throw std::runtime_error("No such deed: " + deed);
        }
        const bool isConfirmed = stage.RunUntil([&] { return Holdings() != before; }, PATIENCE);
        Tell(isConfirmed ? "confirmed " + Holdings() : "unanswered");
    }

    /// The game goes on, and saves what it would, until somebody ends it.
    void Linger() { stage.RunFor(60); }

private:
    static constexpr int CONSUMABLE = 3;
    static constexpr double PATIENCE = 2; ///< seconds

    // The flush of std::endl gets the line out even if the process is killed right after.
    static void Tell(const std::string& line) { std::cout << line << std::endl; }

    std::string Holdings() {
        return player.In([] {
            return fmt::format("{} {} {} {}", ProfileInfo::Silver(), ProfileInfo::Gold(), ProfileInfo::Experience(),
                               ConsumableInfo::GetInfo(CONSUMABLE)->Count());
        });
    }

    bool IsOwedByStore() { return !player.In(StorePurchasing::Pending).empty(); }

    void Buy(const std::vector<std::string>& way, const std::string& button) {
        player.TapEach(way);
        // Set before the tap, so that no frame of the purchase is missed, and left in place when
        // Buy returns, because the charge may come during the wait in Do. The flag is used up only
        // once something is owed, which makes it one line per purchase.
        player.beforeFrame = [this, isTold = false]() mutable {
            if (IsOwedByStore() && !std::exchange(isTold, true)) Tell("charged");
        };
        Tell("asks");
        player.Tap(button);
    }

    void SitOutBattle() {
        const auto isEnding = [&] { return player.In(BattleServer::IsWaitingForBattleEnd); };
        player.ChooseBattle("scnb_zgm_factory");
        player.AwaitBattle();
        stage.Await("the battle's end", isEnding);
        Tell("asks");
        stage.Await("the server's word", [&] { return !isEnding(); });
    }

    std::chrono::steady_clock::time_point frameStart;
    bool isSaved = false;
    // Must stand before the player, who is made by it, and after frameStart and isSaved, which its
    // callbacks use.
    Stage stage;
    Player& player;
};

} // namespace

void MakeCustomer(const StageOptions& options) { Stage(options).Add(); }

void PlayCustomer(const StageOptions& options) {
    Customer customer(options);
    customer.Arrive();
    std::string deed;
    if (!std::getline(std::cin, deed)) return;
    customer.Do(deed);
    customer.Linger();
}

} // namespace playtest
