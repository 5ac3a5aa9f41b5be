/*
 * Shared ground for the bank's tests: it starts a player with a known profile, opens the bank by a
 * tap, and reads back what came of it. Tests act through taps or through player.In, and then look
 * at the recorded port calls, the profile and the texts on the screen.
 */
#pragma once
#include "engine/ports/StorePurchasing.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/bank/Bank.h"
#include "support/WholeGameFixture.h"

class BankFixture : public WholeGameFixture {
protected:
    using WholeGameFixture::WholeGameFixture;
    using Tab = game::Bank::Tab;

    /// A player without gold to whom the kits are offered, unless `profile` says otherwise.
    Player& AddCustomer(engine::Value::Table profile = {}, std::function<void()> prepare = {}) {
        // try_emplace adds a key only where the test gave none, so a profile with its own Gold or
        // Kits keeps it.
        profile.try_emplace("Gold", 0);
        profile.try_emplace("Kits", engine::Value::Table());
        return AddInHangar({.profile = std::move(profile), .prepare = std::move(prepare)});
    }
    Player& AddInBank(engine::Value::Table profile = {}, std::function<void()> prepare = {}) {
        Player& player = AddCustomer(std::move(profile), std::move(prepare));
        player.Tap("btnBank");
        return player;
    }

    /// Taps the card, and agrees.
    static void Buy(Player& player, const std::string& product) { player.TapEach({product, "btnYes"}); }
    static void ScriptPurchase(Player& player, engine::PortScript script) {
        player.In([&] { engine::Ports::SetScript(engine::StorePurchasing::PORT, "Purchase", std::move(script)); });
    }
    /// The arguments of each such call.
    static engine::Value::List CallsOf(Player& player, const char* port, const char* operation) {
        engine::Value::List found;
        for (const auto& call : player.In([&] { return engine::Ports::Calls(port); })) {
            // Other operations of the same port are dropped, so the size of the list counts this
            // operation alone.
            if (call.operation == operation) found.push_back(call.arguments);
        }
        return found;
    }
    static int Gold(Player& player) { return player.In(game::ProfileInfo::Gold); }
    static Tab CurrentTab(Player& player) { return player.In(game::Bank::Instance)->CurrentTab(); }
    /// All that can be read on the active object of that name.
    static std::vector<std::string> TextsOn(Player& player, const std::string& name) {
        std::vector<std::string> texts;
        const engine::App::Scope scope(player.Game());
        // An object that isn't found gives an empty list and no failure, so a check that a text is
        // absent also passes when the whole card is gone.
        if (engine::SceneObject* object = player.Game().Find(name)) {
            for (const auto* label : object->GetAllBelow<engine::Ui2dTextMesh>()) texts.push_back(label->text);
        }
        return texts;
    }
};
