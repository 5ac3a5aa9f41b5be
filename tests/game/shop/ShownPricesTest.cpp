/*
 * Compares the amounts that the pages show with what the server's account really gains or loses,
 * for purchases, gifts, kits, offers and tasks. Amounts are read as text from the scene, then the
 * buttons are tapped and the stored profile is compared with the earlier one. Many tests run
 * twice, with the shipped options and with odd ones whose amounts are fractions or texts. Others
 * restart the server with new options beneath an open page: the game must then refuse with a
 * message, take nothing and show the new amounts. Options are set before RestartServer, which puts
 * them into force.
 */
#include <cctype>

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/options/GameData.h"
#include "game/hangar/maps/MapSelector.h"
#include "game/hangar/settings/Settings.h"
#include "game/rewards/daily/FortunePage.h"
#include "game/rewards/offers/SMOKit.h"
#include "game/shop/Purchases.h"
#include "game/shop/bank/Bank.h"
#include "game/shop/bank/kits/NewbieKitInfoPage.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/prices/SaleSticker.h"
#include "rules/Fuel.h"
#include "server/economy/NewDay.h"

using namespace engine;
using namespace game;
using testing::HasSubstr;

namespace {

/// The same options with each price, discount and reward changed.
Value Repriced(Value options, const std::function<Value(int)>& change) {
    // Walks lists and tables recursively on its own copy, so the caller's options stay as they
    // were.
    if (options.IsList()) {
        for (Value& item : options.EditList()) item = Repriced(item, change);
    } else if (options.IsTable()) {
        for (auto& [key, entry] : options.EditTable()) {
            // A "value" counts as money only beside a currency text. The lookup goes through const
            // access, so it cannot alter the table that is being walked.
            const bool isPrice = key == "value" && std::as_const(options)["currency"].IsText();
            const bool isList = key == "prices" || key == "speedupPrices";
            if (isPrice) entry = change(entry.AsInt());
            if (isList) {
                for (Value& price : entry.EditList()) price = change(price.AsInt());
            }
            // Changed entries are not entered again, so no amount is changed twice.
            if (!isPrice && !isList) entry = Repriced(entry, change);
        }
    }
    return options;
}

/// What the text says as a number: "+1,234" is 1234.
int NumberIn(std::string text) {
    // "^C" and eight hex digits make ten characters. Left in, the digits of the colour would run
    // into the amount.
    constexpr std::size_t COLOUR = 10; // "^CRRGGBBAA"
    if (text.starts_with('^')) text.erase(0, COLOUR);
    // Signs, separators and points vanish alike, so "1.5" would read as 15: fit for whole amounts
    // only. The unsigned parameter matters because isdigit is undefined for negative characters.
    std::erase_if(text, [](unsigned char c) { return std::isdigit(c) == 0; });
    // stoi throws on an empty text, so a text without digits counts as 0.
    return text.empty() ? 0 : std::stoi(text);
}

class ShownPricesTest : public PurchasesFixture {
protected:
    using PurchasesFixture::PurchasesFixture;

    // Reads the file anew at each call, so a test can alter its copy freely.
    static Value ShippedOptions() {
        return server::ReadSettings(ProjectFolder() + "/content/server/options.json")["options"];
    }
    // The player of the old server goes first; a new one has to be added afterwards.
    void StartServerWith(const Value& options) {
        if (player) player->Kill();
        stage.serverOptions = options;
        stage.RestartServer();
    }
    /// "ConsumableCard_3/btnBuy" is the button below the card.
    SceneObject* Find(const std::string& path) {
        // Without a slash, `end` is npos and substr takes the whole path. The result is null if
        // either part is missing, which callers have to check.
        const std::size_t end = path.find('/');
        SceneObject* top = player->Game().Find(path.substr(0, end));
        return top && end != path.npos ? top->FindBelow(path.substr(end + 1)) : top;
    }
    /// The amount of money that can be read at the button: on it, or else on the smallest part of the page around it.
    Price ShownAt(const std::string& button) {
        // The scene is walked directly here and not through player->In, so the scope takes its
        // place.
        const App::Scope scope(player->Game());
        // Climbs from the button to its parents until some part holds a readable price. Stopping
        // at the smallest part keeps the prices of neighbouring cards out.
        for (SceneObject* part = Find(button); part; part = part->Parent()) {
            // Starts at the largest int, so any real price is lower and the lowest one wins.
            Price shown = Price::Gold(INT32_MAX); // beside a lower price, the old one is crossed out
            for (const PriceRenderer* price : part->GetAllBelow<PriceRenderer>()) {
                // The amount is taken from the drawn text and just the currency from the data,
                // since the test is about what the player reads.
                if (price->Price() && price->Object().IsActive() && NumberIn(price->amount->text) < shown.value)
                    shown = {NumberIn(price->amount->text), price->Price()->currency};
            }
            if (shown.value < INT32_MAX) return shown;
        }
        return {};
    }
    // Like GoTo, but with a profile of the test's own and without keeping `before`.
    void MeetGift(Value::Table profile) {
        if (player) player->Kill();
        player = &AddInHangar({.profile = std::move(profile)});
    }
    /// All that the account has: of a gift, only one of these changes.
    int Holdings() {
        // Adds silver, gold, pieces and rented items into one sum. Units may be mixed because a
        // gift raises it by just its own amount. Fuel and VIP time are not part of it.
        const Value profile = player->StoredProfile();
        int sum = profile["Silver"].AsInt() + profile["Gold"].AsInt();
        for (const auto& [id, item] : profile["Consumables"].AsTable()) sum += item["count"].AsInt();
        for (const char* rents : {"ownedCamouflages", "ownedDecals"})
            sum += static_cast<int>(profile["Tanks"]["1"][rents].Size());
        return sum;
    }
    /// `label` says how much it is: money, pieces, or one day or hour.
    void ExpectGift(const std::string& label, const std::string& button) {
        SceneObject* text = Find(label);
        ASSERT_TRUE(text) << label;
        // The label is read before the tap, which may close its page.
        const int shown = NumberIn(text->Get<Ui2dTextMesh>()->text), had = Holdings();
        Tap(button);
        EXPECT_GT(shown, 0) << label;
        EXPECT_EQ(Holdings() - had, shown) << label;
        EXPECT_EQ(player->DifferenceToAccount(), "");
    }
    /// Taps the buttons, and expects that the account changes by what is shown.
    void ExpectPaidAsShown(const std::vector<std::string>& buttons, const Price& shown, bool isGain = false) {
        // Keeps the profile anew, so it measures these taps alone and replaces what GoTo had kept.
        before = player->StoredProfile();
        TapEach(buttons);
        const int amount = isGain ? -shown.value : shown.value;
        EXPECT_GT(shown.value, 0);
        // The other currency is expected to stay as it was.
        ExpectPaid(shown.currency == PriceCurrency::Silver ? amount : 0,
                   shown.currency == PriceCurrency::Gold ? amount : 0);
    }
};

TEST_F(ShownPricesTest, EachPurchaseCostsWhatItsButtonSays) {
    const Value shipped = ShippedOptions();
    int count = 0;
    // Odd calls give a fraction, even ones a text: 400 becomes 600.5 or "600". Zero stays zero and
    // is not counted, so what is free remains free.
    Value odd = Repriced(shipped, [&](int price) -> Value { // as texts and fractions too
        if (price == 0) return price;
        return ++count % 2 == 0 ? Value(std::to_string(price * 3 / 2)) : Value(price * 1.5 + 0.5);
    });
    // Discounts of 10.5, 20.5, 30.5 and 40.5 for the ids 1 to 4, so the fractions reach the
    // reduced prices as well.
    for (const char* offers : {"TankOffers", "PatternOffers", "DecalOffers", "KitOffers"}) {
        Value::List all;
        for (int id = 1; id <= 4; ++id)
            all.push_back(Value::Table{{"id", id}, {"discount", 10 * id + 0.5}, {"endTime", "week"}});
        odd.EditTable()["DiscountOfferItems"].EditTable()[offers] = all;
    }
    for (const Value& options : {shipped, odd}) {
        StartServerWith(options);
        for (const Purchase& purchase : PURCHASES) {
            SCOPED_TRACE(fmt::format("{}, {}", purchase.name, options == odd ? "odd" : "shipped"));
            GoTo(purchase);
            const bool isGain = purchase.gold < 0;
            // The price of fuel comes from the rules and not from the options, so the constant is
            // used.
            const Price price = std::string(purchase.name) == "fuel" ? Price::Gold(rules::GOLD_FOR_FULL_FUEL_TANK)
                                                                     : ShownAt(purchase.buttons[0]);
            ExpectPaidAsShown(purchase.buttons, price, isGain);
        }
    }
}

TEST_F(ShownPricesTest, AfterARestartWithHigherPricesNobodyPaysMoreThanHeSaw) {
    const Value shipped = ShippedOptions();
    const Value dearer = Repriced(shipped, [](int price) { return Value(price * 10); });
    for (const Purchase& purchase : PURCHASES) {
        if (std::string(purchase.name) == "fuel") continue; // its price is fixed
        SCOPED_TRACE(purchase.name);
        StartServerWith(shipped);
        GoTo(purchase);
        // The page is open with the old prices when the server comes back with tenfold ones.
        stage.serverOptions = dearer;
        stage.RestartServer();
        TapEach(purchase.buttons);
        // Here the money went to the store, so the purchase is credited with the old amount and
        // not refused.
        if (purchase.gold < 0) { // the store was paid already
            ExpectPaid(purchase.silver, purchase.gold);
            continue;
        }
        EXPECT_THAT(player->Message(), HasSubstr("Prices or rewards have changed"));
        ExpectPaid(0, 0);
        Tap("btnOk");
        // After the message is closed the same button must show the new price. The next line
        // checks it against the table: the robot now costs 35,000 silver.
        ExpectPaidAsShown(purchase.buttons, ShownAt(purchase.buttons[0]));
        ExpectPaid(purchase.silver * 10, purchase.gold * 10);
    }
}

/// A server that was started with other rewards gives none that the player has not seen.
TEST_F(ShownPricesTest, AfterARestartWithOtherRewardsAGiftIsShownAnew) {
    const Value shipped = ShippedOptions();
    Value richer = Repriced(shipped, [](int amount) { return Value(amount * 3); });
    // Repriced does not touch the coefficients, as they stand under other keys, so this one is set
    // by hand.
    richer.EditTable()["GameData"].EditTable()["levelUpAwardCoeffGold"] = 9;
    // The start of the server's current day: the next day's start less one day.
    const UnixSecond today = server::NextDay(stage.UnixTime()) - server::DAY;
    const Value wheelToday = today + server::DAY;
    const struct {
        const char* button; ///< of the main menu; none: the page opens by itself
        const char* label;
        std::vector<std::string> taps;
        // What the gift brings under the richer options. For level 20 that is 20 * (500 + 9) =
        // 10,180: silver with its old coefficient, gold with the new 9.
        int amount;
        Value::Table profile;
    } gifts[] = {
        {"",
         "day_01/Count",
         {"btnTakeBonus"},
         3000,
         {{"DailyBattleBonus", Value::Table{{"day", 0}, {"dueAt", today}}}}},
        {"btnWheel",
         "Won/Count",
         {"btnTakeRoulettAward"},
         1500,
         {{"NextDayServerTime", wheelToday}, {"WheelOfFortune", Value::Table{{"sector", 1}}}}},
        {"",
         "btnTakeAward",
         {"btnTakeAward", "btnTakeAward", "btnTakeAward"},
         20 * (500 + 9),
         {{"LastLevelUpAward", 19}}},
    };
    for (const auto& gift : gifts) {
        SCOPED_TRACE(gift.label);
        StartServerWith(shipped);
        MeetGift(gift.profile);
        // An empty name stands for a page that opens by itself.
        if (*gift.button) Tap(gift.button);
        const auto awaitGift = [&] { stage.Await("the gift", [&] { return player->Find(gift.taps[0]).has_value(); }); };
        awaitGift();
        stage.serverOptions = richer;
        stage.RestartServer();
        const int had = Holdings();
        // The gift was shown under the old options, so the taps must bring the message and leave
        // the holdings alone.
        TapEach(gift.taps);
        EXPECT_THAT(player->Message(), HasSubstr("Prices or rewards have changed"));
        EXPECT_EQ(Holdings(), had);
        Tap("btnOk");
        awaitGift();
        // The page of the new level is left out, since its label is a button. It is the gift with
        // more than one tap.
        if (gift.taps.size() == 1) EXPECT_EQ(NumberIn(Find(gift.label)->Get<Ui2dTextMesh>()->text), gift.amount);
        TapEach(gift.taps);
        EXPECT_EQ(Holdings() - had, gift.amount);
        EXPECT_EQ(player->DifferenceToAccount(), "");
    }
}

TEST_F(ShownPricesTest, TheWheelStopsWhereItsSectorsHaveChanged) {
    MeetGift(
        {{"NextDayServerTime", server::NextDay(stage.UnixTime())}, {"WheelOfFortune", Value::Table{{"attempts", 2}}}});
    Tap("btnWheel");
    stage.serverOptions = Repriced(ShippedOptions(), [](int amount) { return Value(amount * 3); });
    stage.RestartServer();
    Tap("Spinning/btnOk");
    EXPECT_THAT(player->Message(), HasSubstr("Prices or rewards have changed"));
    // The refused spin has used up no attempt; the one after the message does, and leaves 1.
    EXPECT_EQ(player->StoredProfile()["WheelOfFortune"]["attempts"].AsInt(), 2);
    // The first sector shows its tripled reward, 1500, while the message is still open.
    EXPECT_EQ(NumberIn(Find("Item_01/Count")->Get<Ui2dTextMesh>()->text), 1500);
    Tap("btnOk");
    Tap("Spinning/btnOk");
    EXPECT_EQ(player->StoredProfile()["WheelOfFortune"]["attempts"].AsInt(), 1);
}

TEST_F(ShownPricesTest, ABattleBurnsTheFuelThatItsMapShows) {
    Value options = ShippedOptions();
    player = &AddInHangar();
    const double had = player->StoredProfile()["Fuel"].AsDouble();
    // Given as a text, which has to work like a number on the map's page and in the account.
    for (Value& map : options.EditTable()["Maps"].EditList()) map.EditTable()["fuelRequired"] = "3";
    stage.serverOptions = options;
    stage.RestartServer();
    player->ChooseBattle("scnb_zgm_factory");
    // The refusal comes on the way into the battle, so it may take a while to appear.
    stage.Await(
        "the refusal", [&] { return !player->Message().empty(); }, 40);
    EXPECT_THAT(player->Message(), HasSubstr("Prices or rewards have changed"));
    EXPECT_EQ(player->StoredProfile()["Fuel"].AsDouble(), had);
    Tap("btnOk");
    player->AwaitHangar();
    EXPECT_EQ(player->Page(), "MainMenu") << "there was no battle to tell of";
    player->GoToMainMenu();
    Tap("btnToBattle");
    EXPECT_EQ(Find("scnb_zgm_factory")->Get<MapSelector>()->lblFuelRequired->text, "3");
    player->GoToMainMenu();
    player->ChooseBattle("scnb_zgm_factory");
    player->AwaitBattle();
    // The second try burns the three units that the map has shown since the refusal.
    EXPECT_EQ(player->StoredProfile()["Fuel"].AsDouble(), had - 3);
}

TEST_F(ShownPricesTest, AKitIsSoldWithWhatItsPageShows) {
    GoTo(*std::ranges::find(PURCHASES, std::string_view("kit"), &Purchase::name));
    Value options = ShippedOptions();
    // Takes away the kit's last item and leaves the price alone, so the refusal can come only from
    // the changed contents.
    options.EditTable()["TanksData"].EditTable()["kits"].EditList()[0].EditTable()["items"].EditList().pop_back();
    stage.serverOptions = options;
    stage.RestartServer();
    Tap("btnBuy");
    EXPECT_THAT(player->Message(), HasSubstr("Prices or rewards have changed"));
    ExpectPaid(0, 0);
}

/// Whatever was for sale and is no longer: else its button would be dead until the game's next start.
TEST_F(ShownPricesTest, WhoWantsWhatIsNoLongerSoldIsToldAndSeesNewPages) {
    // The entries are gone, hidden, without upgrades, or from level 50 on. To the player they mean
    // the same: the message, and nothing paid.
    const Value shipped = ShippedOptions();
    const struct {
        std::string_view purchase;
        const char* catalogue;
        int id;
        Value::Table change; ///< none: the entry is gone
    } cases[] = {
        {"robot", "tanks", 2, {{"hidden", 1}}},
        {"robot", "tanks", 2, {}},
        {"module", "tanks", 1, {{"cannonUpgrades", Value::List()}}},
        {"camouflage", "patterns", 1, {}},
        {"pack", "consumables", 3, {{"availabilityLevel", 50}}},
        {"kit", "kits", 1, {}},
    };
    for (const auto& [name, catalogue, id, change] : cases) {
        SCOPED_TRACE(fmt::format("{}{}", name, change.empty() ? ", gone" : ""));
        const Purchase& purchase = *std::ranges::find(PURCHASES, name, &Purchase::name);
        StartServerWith(shipped);
        GoTo(purchase);
        Value options = shipped;
        Value::List& entries = options.EditTable()["TanksData"].EditTable()[catalogue].EditList();
        // Looks the entry up by its id, as its place in the list is not fixed.
        const auto entry = std::ranges::find(entries, id, [](const Value& one) { return one["id"].AsInt(); });
        for (const auto& [key, value] : change) entry->EditTable()[key] = value;
        // Erased only after the loop over the changes, which is empty in this case, so the
        // iterator is still valid when it is used.
        if (change.empty()) entries.erase(entry);
        stage.serverOptions = options;
        stage.RestartServer();
        TapEach(purchase.buttons);
        EXPECT_THAT(player->Message(), HasSubstr("Prices or rewards have changed"));
        ExpectPaid(0, 0);
        Tap("btnOk");
        player->GoToMainMenu();
    }
}

TEST_F(ShownPricesTest, ARobotOfNewContentIsSoldFromTheNextStartWhichDownloadsIt) {
    constexpr int NEW_ROBOT = 15;
    Enter("btnShopWindow");
    Value options = ShippedOptions();
    Value::List& robots = options.EditTable()["TanksData"].EditTable()["tanks"].EditList();
    // A copy of an existing robot under a new id, so the new entry has data that the game can
    // read.
    robots.push_back(robots.at(1));
    robots.back().EditTable()["id"] = NEW_ROBOT;
    stage.serverOptions = options;
    stage.RestartServer();
    Select(2);
    // The first tap is refused because the options have changed. After OK the second buys robot 2,
    // which was for sale before.
    TapEach({"btnBuy", "btnOk", "btnBuy"});
    EXPECT_TRUE(player->StoredProfile()["Tanks"]["2"].IsTable());
    const auto isSold = [&] { return player->In([] { return VehicleShop::CellOf(NEW_ROBOT) != nullptr; }); };
    // The refreshed pages still leave out the robot whose content this running game does not have.
    EXPECT_FALSE(isSold());
    player->Restart();
    player->AwaitHangar();
    EXPECT_TRUE(isSold());
}

TEST_F(ShownPricesTest, WhoIsInBattleHearsOfNoPrices) {
    GoTo(*std::ranges::find(PURCHASES, std::string_view("pack"), &Purchase::name));
    stage.serverOptions = Repriced(ShippedOptions(), [](int price) { return Value(price * 3); });
    stage.RestartServer();
    // Holds the refusal back until the player is in battle. Switched off right after the tap, so
    // the way into the battle is not slowed.
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "", 0, 8});
    player->Tap("ConsumableCard_3/btnBuy");
    stage.Server().Misbehave({});
    player->GoToMainMenu();
    player->ChooseBattle("scnb_zgm_factory");
    player->AwaitBattle();
    stage.RunFor(8);
    // The late refusal must not open a message over the battle, and the pack must not be paid for.
    EXPECT_EQ(player->Message(), "");
    ExpectPaid(0, 0);
}

TEST_F(ShownPricesTest, ANewNameCostsWhatTheSettingsShowAlsoAfterARestart) {
    Enter("btnSettings");
    stage.serverOptions = Repriced(ShippedOptions(), [](int price) { return Value(price * 3); });
    stage.RestartServer();
    // The first try meets the changed price and is refused, so nothing is paid. The second pays
    // 30, three times the usual 10.
    for (const int paid : {0, 30}) {
        before = player->StoredProfile();
        player->In([] { Settings::Instance()->SetNickName("Ada", {}); });
        stage.RunFor(0.3);
        ExpectPaid(0, paid);
        EXPECT_EQ(player->In([] { return Settings::Instance()->nickChangePrice->Price(); }), Price::Gold(30));
    }
}

TEST_F(ShownPricesTest, RepliesThatCrossLeaveTheNewestBalance) {
    // Two equal tasks of 70 silver each make 1,000,140 out of the first million.
    const auto task = Value::Table{{"action", "Play"},
                                   {"amount", 1},
                                   {"progress", 1},
                                   {"expirationTime", INT32_MAX},
                                   {"reward", Value::Table{{"base", Value::Table{{"value", 70}}}}}};
    player = &AddInHangar(
        {.profile = {{"NextDayServerTime", stage.UnixTime() + server::DAY},
                     {"DailyTasks", Value::Table{{"expirationTime", INT32_MAX}, {"tasks", Value::List{task, task}}}}}});
    player->Tap("btnQuests");
    // The reply to the first tap is held back and that to the second is not. The older balance
    // thus arrives last and must not replace the newer one.
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "", 0, 1});
    // Both places are noted before the first tap, which may change the rows.
    const std::vector<Vector2> buttons = player->FindAll("btnTake");
    player->TapAt(buttons.at(0));
    stage.Server().Misbehave({});
    player->TapAt(buttons.at(1));
    stage.RunFor(2);
    EXPECT_EQ(player->In(ProfileInfo::Silver), 1'000'140);
    EXPECT_EQ(player->DifferenceToAccount(), "");
}

TEST_F(ShownPricesTest, EachCardOfTheBankGivesWhatItShows) {
    const Value shipped = ShippedOptions();
    const Value odd = Repriced(shipped, [](int amount) { return Value(amount * 1.5 + 0.5); });
    for (const Value& options : {shipped, odd}) {
        StartServerWith(options);
        for (const Value& product : options["DonateCatalog"].AsList()) {
            const std::string& id = product["id"].AsText();
            const auto tab = ParseEnum<Bank::Tab>(product["type"].AsText());
            if (!tab) continue; // a kit has a page of its own
            SCOPED_TRACE(id);
            MeetGift({});
            player->In([&] { Bank::GoToLot(*tab, id); });
            // Cards with money are measured as a gain. VIP adds time instead and is checked by the
            // expiry date below.
            if (*tab != Bank::Tab::Vip) {
                ExpectPaidAsShown({id, "btnYes"}, ShownAt(id), true);
                continue;
            }
            const int days = NumberIn(Find(id + "/Title")->Get<Ui2dTextMesh>()->text);
            TapEach({id, "btnYes"});
            const std::int64_t seconds = player->StoredProfile()["VipExpiration"].AsInt64() - stage.UnixTime().Whole();
            // The division drops the fraction, so the few seconds since the purchase would cost a
            // whole day. The added minute makes up for them.
            EXPECT_EQ((seconds + 60) / server::DAY, days);
        }
    }
}

TEST_F(ShownPricesTest, EachKitAndOfferOfTheStoreGivesWhatItsPageShows) {
    const Value shipped = ShippedOptions();
    Value odd = Repriced(shipped, [](int amount) { return Value(amount * 1.5 + 0.5); });
    // The offers keep their amounts under keys that Repriced does not know, so they are doubled
    // here, as texts. Missing amounts stay missing.
    for (Value& offer : odd.EditTable()["SpecialMarketOffers"].EditTable()["offers"].EditList()) {
        for (const char* amount : {"gold", "silver", "vip"}) {
            Value& given = offer.EditTable()[amount];
            if (!given.IsNone()) given = std::to_string(given.AsInt() * 2);
        }
    }
    const auto gained = [&](const char* currency) {
        return player->StoredProfile()[currency].AsInt() - before[currency].AsInt();
    };
    for (const Value& options : {shipped, odd}) {
        SCOPED_TRACE(options == odd ? "odd" : "shipped");
        StartServerWith(options);
        MeetGift({{"Kits", Value::Table()}});
        TapEach({"btnBank", "Tabs/Kits", "brimvale.gold_kit"});
        const auto& page = *player->Game().FindAll<NewbieGoldKitInfoPage>().at(0);
        // Both amounts are read before the purchase, since the page may close with it.
        const int atOnce = NumberIn(page.lblOneTimeOfferGoldSubscriptionDetails1->text);
        const int daily = NumberIn(page.lblOneTimeOfferGoldSubscriptionDetails2->text);
        before = player->StoredProfile();
        TapEach({"btnBuy", "btnYes"});
        EXPECT_EQ(gained("Gold"), atOnce);
        EXPECT_EQ(player->StoredProfile()["GoldKit"]["dailyReward"].AsInt(), daily);

        const std::size_t count = options["SpecialMarketOffers"]["offers"].Size();
        for (std::size_t i = 0; i < count; ++i) {
            SCOPED_TRACE(options["SpecialMarketOffers"]["offers"][i]["name"].AsText());
            // The count of offers already seen selects the next one, so `i` walks through the
            // list.
            MeetGift({{"LastSpecialOffer", Value::Table{{"count", static_cast<int>(i)}}}});
            stage.Await("the offer", [&] { return player->Page() == "SpecialMarketOffersPage"; });
            const auto shown = [&](SpecialMarketOfferItemType type) {
                const SMOKit& kit = *player->Game().FindAll<SMOKit>().at(0);
                const SMOItemManagerBase* item = kit.GetItemManager(type);
                // An offer without this kind of item shows nothing, so 0 is expected to be gained.
                return item ? NumberIn(item->lblValue->text) : 0;
            };
            const int gold = shown(SpecialMarketOfferItemType::Gold),
                      silver = shown(SpecialMarketOfferItemType::Silver);
            const int days = shown(SpecialMarketOfferItemType::Vip);
            before = player->StoredProfile();
            TapEach({"btnBuyOffer", "btnYes"});
            EXPECT_EQ(gained("Gold"), gold);
            EXPECT_EQ(gained("Silver"), silver);
            const std::int64_t vip = player->StoredProfile()["VipExpiration"].AsInt64() - stage.UnixTime().Whole();
            // Without VIP the expiry may lie in the past; a negative time is raised to 0 and gives
            // 0 days.
            EXPECT_EQ((std::max<std::int64_t>(vip, 0) + 60) / server::DAY, days);
        }
    }
}

TEST_F(ShownPricesTest, EachGiftIsWhatItsPageShows) {
    const Value shipped = ShippedOptions();
    // Sevenfold and as texts. The coefficients of the new level are set separately, one as a
    // fraction and one as a text.
    Value odd = Repriced(shipped, [](int amount) { return Value(std::to_string(amount * 7)); });
    Value::Table& rules = odd.EditTable()["GameData"].EditTable();
    rules["levelUpAwardCoeffSilver"] = 250.5;
    rules["levelUpAwardCoeffGold"] = "1.52";
    const UnixSecond today = server::NextDay(stage.UnixTime()) - server::DAY;
    for (const Value& options : {shipped, odd}) {
        StartServerWith(options);
        for (int day = 1; day <= 7; ++day) {
            // The profile stands at the day before, with the bonus due, so the page offers exactly
            // this day.
            MeetGift({{"DailyBattleBonus", Value::Table{{"day", day - 1}, {"dueAt", today}}}});
            stage.Await("the bonus", [&] { return player->Page() == "DailyBonus"; });
            ExpectGift(fmt::format("day_{:02}/Count", day), "btnTakeBonus");
        }
        for (int sector = 1; sector <= 6; ++sector) {
            MeetGift(
                {{"NextDayServerTime", today + server::DAY}, {"WheelOfFortune", Value::Table{{"sector", sector}}}});
            Tap("btnWheel");
            ExpectGift("Won/Count", "btnTakeRoulettAward");
        }
        MeetGift({{"LastLevelUpAward", 19}});
        stage.Await("the new level", [&] { return player->Page() == "LevelUpAward"; });
        const int had = Holdings();
        int shown = 0;
        // The page hands out its things one by one behind the same button, so the amount is read
        // anew before each tap.
        for (int thing = 0; thing < 3; ++thing) { // gold, silver, and at last fuel
            shown += NumberIn(Find("btnTakeAward")->Parent()->FindBelow("Amount")->Get<Ui2dTextMesh>()->text);
            Tap("btnTakeAward");
        }
        EXPECT_GT(shown, 0);
        EXPECT_EQ(Holdings() - had, shown);
    }
}

TEST_F(ShownPricesTest, ATaskPaysWhatItsRowShows) {
    // A single known task replaces the groups, and buying the module below completes it. The odd
    // 1001 makes half amounts visible.
    const char* groups = R"([[{"action": "BuyModule", "amount": 1, "reward": {"value": 1001, "currency": "silver"}}]])";
    Value shipped = ShippedOptions();
    shipped.EditTable()["DailyTasks"].EditTable()["groups"] = ReadJson(groups).value;
    const Value odd = Repriced(shipped, [](int amount) { return Value(std::to_string(amount)); });
    for (const Value& options : {shipped, odd}) {
        for (const bool isVip : {false, true}) {
            SCOPED_TRACE(fmt::format("{}{}", options == odd ? "odd" : "shipped", isVip ? ", VIP" : ""));
            StartServerWith(options);
            MeetGift({{"VipExpiration", isVip ? Value(stage.UnixTime() + server::DAY) : 0}});
            TapEach({"btnArmory", "btnBuy"});
            player->GoToMainMenu();
            Tap("btnQuests");
            for (const char* button : {"btnTake", "btnTakeAll"}) ExpectPaidAsShown({button}, ShownAt(button), true);
            // The module costs 600. Both buttons together bring 1001, or for VIP one and a half
            // times that, 1501.5, rounded up to 1502.
            EXPECT_EQ(player->StoredProfile()["Silver"].AsInt(), 1'000'000 - 600 + (isVip ? 1502 : 1001));
        }
    }
}

// The sale of robot 4 ends eight seconds after the stage's start, so it runs out while the shop is
// open.
class EndingSaleTest : public ShownPricesTest {
protected:
    EndingSaleTest()
        : ShownPricesTest(
              fmt::format(R"({{"DiscountOfferItems": {{"TankOffers": [{{"id": 4, "discount": 15, "endTime": {}}}]}}}})",
                          playtest::Stage::START_TIME + 8)) {}
};

TEST_F(EndingSaleTest, ARobotsSaleBoxEndsWithItsSale) {
    Enter("btnShopWindow");
    Select(4);
    ASSERT_EQ(Box(), ActionBoxType::Sale);
    // Waits until more than a second past the end, so that the shop has had time to notice it.
    stage.Await("the end of the sale", [&] { return stage.UnixTime().Whole() > playtest::Stage::START_TIME + 9; });
    EXPECT_EQ(Box(), ActionBoxType::Buy);
    EXPECT_FALSE(player->In([] { return VehicleShop::CellOf(4)->saleSticker->sprSaleSticker->IsActive(); }));
    ExpectPaidAsShown({"btnBuy"}, ShownAt("btnBuy"));
    // The full price: with the 15 percent off it would have been 46,750.
    ExpectPaid(55'000, 0);
}

} // namespace
