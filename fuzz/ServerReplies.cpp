// The game server's replies, changed and signed anew: options and profile at the start of a game, then shops, chat and
// boards while the player taps through them. It fails on a crash, a hang or a place that is no number. Error lines and
// a game that gives up with a message are allowed.
#include "app/playtest/Rivals.h"
#include "engine/http/Web.h"
#include "engine/value/Json.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "support/WholeGames.h"

namespace {

using namespace engine;
using namespace game;
using fuzz::Choices;
using playtest::Player;

/// Each begins in the main menu.
const std::vector<std::vector<std::string>> TOURS{
    {"btnShopWindow", "btnVehicle_2", "btnBuy", "btnVehicle_3"},
    {"btnArmory", "btnModule_Armor", "btnBuy", "btnDeliver"},
    {"btnPattern", "btnBuy", "btnBack", "btnDecal", "btnBodykit_2", "btnBuy"},
    {"InventoryCell_2", "ConsumableCard_3/btnBuy", "tabKits", "KitCard_1/btnConsumableKitInfo", "btnBuy"},
    {"btnBank", "Tabs/Kits", "brimvale.vehicle_kit"},
    {"btnChat", "Sender", "Info/Button"},
    {"btnTournament"},
    {"Areas/btnNext", "ClanRow", "Areas/btnNext"},
    {"btnStatistics"},
};

void Collect(Value& value, std::vector<Value*>& all) {
    all.push_back(&value);
    if (value.IsList()) {
        for (Value& item : value.EditList()) Collect(item, all);
    } else if (value.IsTable()) {
        for (auto& [key, entry] : value.EditTable()) Collect(entry, all);
    }
}

Value OddNumber(Choices& choices) {
    return choices.Of<Value>({0, -1, 1, 2, 7, 100, -1000, 1'000'000, INT_MAX, INT_MIN, INT64_MAX, INT64_MIN, 0.5, 1e-30,
                              3e38, 1e308, -1e308, "NaN", "-Infinity"});
}

Value OddText(Choices& choices) {
    return choices.Of<Value>({"", " ", "0", "-1", "99999999999", "{0}{9}{", "%s%n", "^cffff", "^", "\n", "../x", "鉄",
                              "{}", "[]", std::string(3000, 'W')});
}

/// One value somewhere in the reply; mostly it keeps its kind, so that it is believed.
void Edit(Value& reply, Choices& choices) {
    std::vector<Value*> all;
    Collect(reply, all);
    Value& value = *choices.Of(all);
    if (choices.OneIn(8)) {
        value = choices.Of<Value>({Value(), true, 1, "x", Value::List(), Value::Table(), Value::List{value}});
    } else if (value.IsNumber()) {
        value = OddNumber(choices);
    } else if (value.Kind() == ValueKind::Bool) {
        value = !value.AsBool();
    } else if (value.IsList() && value.Size() > 0) {
        const Value item = choices.Of(value.AsList());
        const std::size_t size = value.Size();
        value.EditList().resize(choices.Of({std::size_t(0), std::size_t(1), size - 1, size + 1, size + 20}), item);
    } else if (value.IsTable() && value.Size() > 0) {
        const auto [key, entry] = choices.Of(value.AsTable());
        value.EditTable().erase(key);
        if (choices.OneIn(2)) value.EditTable()[OddText(choices).AsText()] = entry;
    } else {
        const Value other = *choices.Of(all);
        value = other.IsText() ? other : OddText(choices);
    }
}

/// One player takes all tours with the real server. The others are told what he was told, so no fork needs the server.
class Hangars {
public:
    Hangars() {
        Player& first = stage.Add({.profile = {{"Kits", Value::Table()}}, .prepare = [this] { Record(); }});
        first.AwaitHangar();
        first.Tap("btnChat");
        first.Say("Anybody for a battle?");
        recorded.clear();
        playtest::MeetRivals(stage, first);
        for (const auto& tour : TOURS) {
            Take(tour, first);
            first.In([] { GUIPager::SetActivePage("MainMenu"); });
            stage.RunFor(1);
        }
        profile = first.StoredProfile();
        first.Kill();

        arrived = &stage.Add({.prepare = [this] { Replay(); }});
        arrived->AwaitHangar();
        playtest::AwaitBoards(stage, *arrived);
        arrived->isFrozen = true;
        starting = &stage.Add({.prepare = [this] { Replay(); }});
        stage.Await("the texts", [&] { return starting->In(Localizer::Loaded); });
        starting->isFrozen = true;
    }

    void Play(Choices input) {
        choices = &input;
        Player& player = input.OneIn(3) ? *starting : *arrived;
        const std::vector<std::string> tour = input.Of(TOURS);
        player.isFrozen = false;
        if (stage.RunUntil([&] { return player.IsInHangar(); }, 3)) {
            if (&player == starting) stage.RunFor(0.3);
            Take(tour, player);
            for (int i = 0; i < 4; ++i) stage.Frame(0.3); // for what is done once a second
        }
        fuzz::CheckPlaces(player);
    }

private:
    /// What is not on the screen is left out.
    void Take(const std::vector<std::string>& tour, Player& player) const {
        for (const std::string& item : tour) {
            const auto pixel = player.Find(item);
            if (pixel) player.TapAt(*pixel);
            if (!pixel && !choices) fmt::print("An undisturbed player sees no {}: {}\n", item, player.Whereabouts());
            fuzz::CheckPlaces(player);
        }
    }

    void Record() {
        Web::Script().otherwise = [this, server = Web::Script().otherwise](const WebRequest& request) {
            ScriptedAnswer answer = server(request);
            if (request.method == HttpMethod::Post) recorded[request.Path()].push_back(answer.body);
            return answer;
        };
    }

    /// The replies of a path in their order, the last one again and again.
    void Replay() {
        Web::Script().signingKey = stage.settings["authenticationKey"].AsText();
        Web::Script().otherwise = [this, server = Web::Script().otherwise,
                                   asked = std::map<std::string, std::size_t>()](const WebRequest& request) mutable {
            if (request.method != HttpMethod::Post) return server(request);
            const std::vector<std::string>& replies = recorded[request.Path()];
            if (replies.empty()) return ScriptedAnswer{R"({"status": 1})"};
            const std::string& body = replies[std::min(asked[request.Path()]++, replies.size() - 1)];
            return ScriptedAnswer{choices ? Changed(body) : body};
        };
    }

    std::string Changed(const std::string& body) {
        Value reply = ReadJson(body).value;
        // Any reply may bring changes of the profile.
        if (choices->OneIn(3)) reply.EditTable()["profileChanges"] = profile;
        const std::size_t most = 4 + WriteJson(reply).size() / 200;
        for (std::size_t left = choices->Below(most); left > 0 && choices->Left() > 0; --left) Edit(reply, *choices);
        return WriteJson(reply);
    }

    playtest::Stage stage{{ProjectFolder(), BundlesFolder()}};
    std::map<std::string, std::vector<std::string>> recorded;
    Value profile;
    Player* arrived = nullptr;  ///< in the main menu
    Player* starting = nullptr; ///< about to ask for the options
    Choices* choices = nullptr;
};

Hangars& TheHangars() {
    static Hangars hangars;
    return hangars;
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    TheHangars();
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    Hangars& hangars = TheHangars();
    fuzz::PlayInFork([&] { hangars.Play(Choices({data, size})); });
    return 0;
}
