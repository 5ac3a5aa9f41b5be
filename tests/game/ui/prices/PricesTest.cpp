/*
 * Exercises the widgets that show money: a price with its coin, a discount with two prices, the
 * line across an old price, the labels of the player's balance and the currency icon. MakePrice
 * builds a renderer together with the label and coin sprite that it writes to, and the tests read
 * the result back from those. The fixture's Dispatcher carries the language change that one widget
 * answers.
 */
#include "engine/text/Culture.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/ui/prices/DiscountRenderer.h"
#include "game/ui/prices/MoneyIcon.h"
#include "game/ui/prices/MoneyUpdater.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRendererEx.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

class PricesTest : public Ui2dFixture {
protected:
    // The Dispatcher has to exist before a test sends an event. The culture is fixed because the
    // expected texts group thousands with a comma, as in "1,500".
    PricesTest() {
        app.Create("Dispatcher").Add<Dispatcher>();
        Culture::SetCurrent(*Culture::Find("en-US"));
    }

    template <class Renderer>
    Renderer& MakePrice() {
        auto& renderer = app.Create("price").Add<Renderer>();
        renderer.amount = &AddLabel("");
        auto& coin = app.Create("coin").Add<Ui2dSprite>();
        coin.sprite.asset = Ui2dCollection::Make({}, {{"gold", {}, {}}, {"silver", {}, {}}});
        renderer.sprCoins = &coin;
        return renderer;
    }
};

TEST_F(PricesTest, AnAmountComesWithItsCoinAndColour) {
    auto& price = MakePrice<PriceRendererEx>();
    auto& goldOnly = app.Create("goldOnly").Add<Ui2dSprite>();
    // Objects listed here are shown for a gold price and hidden for a silver one, so the same
    // object is checked after each of the two SetPrice calls.
    price.goldSprites = {&goldOnly};
    price.SetPrice(Price::Silver(1500));
    EXPECT_EQ(price.amount->text, "1,500");
    EXPECT_EQ(price.sprCoins->SpriteName(), "silver");
    EXPECT_FALSE(goldOnly.Object().IsActive());

    // With inline styling the currency's colour goes into the text as a ^C code. The label's own
    // colour must then be white so as not to tint it, and keeps just its alpha: (0, 0, 1, 0.5)
    // becomes (1, 1, 1, 0.5).
    price.amount->inlineStyling = true;
    price.amount->color = Color(0, 0, 1, 0.5f);
    price.SetPrice(Price::Gold(1500));
    EXPECT_EQ(price.amount->text,
              HelpTools::ToUi2dColorFormatString(Price::Gold(1).MoneySpecificColor(), "^C") + "1,500");
    EXPECT_EQ(price.amount->color, Color(1, 1, 1, 0.5f));
    EXPECT_EQ(price.sprCoins->SpriteName(), "gold");
    EXPECT_TRUE(goldOnly.Object().IsActive());
}

TEST_F(PricesTest, ADiscountShowsTheOldPriceWhereThereIsOne) {
    auto& discount = app.Create("discount").Add<DiscountRenderer>();
    discount.curPrice = &MakePrice<PriceRenderer>();
    discount.oldPrice = &MakePrice<PriceRenderer>();
    discount.SetupPrices(Price::Gold(5), Price::Gold(8), true);
    // A current price of zero is not taken over: the label still reads "5" afterwards.
    discount.SetCurPrice(Price::Gold(0));
    EXPECT_EQ(discount.curPrice->amount->text, "5");
    EXPECT_EQ(discount.oldPrice->amount->text, "8");
    EXPECT_TRUE(discount.oldPrice->Object().IsActive());
    discount.SetOldPrice(std::nullopt, true);
    EXPECT_FALSE(discount.oldPrice->Object().IsActive());
}

TEST_F(PricesTest, TheLineAcrossAnOldPriceFollowsItsText) {
    auto& old = app.Create("old").Add<OldPriceRenderer>();
    old.wrapper = &app.Create("wrapper");
    old.oldPriceAmount = &AddLabel("");
    old.sprRedLine = &app.Create("line").Add<Ui2dSlicedSprite>();
    old.SetOldPrice(Price::Gold(12345));
    EXPECT_EQ(old.sprRedLine->dimensions.x, 100); // "12,345" is 60 wide
    // The text changes without SetOldPrice, and the event has the line measured again. Five
    // characters of 10 plus the margin of 40 give 90, where six gave 100.
    old.oldPriceAmount->text = "12345";
    Dispatcher::Send(EventId::OnLanguageChange);
    EXPECT_EQ(old.sprRedLine->dimensions.x, 90);
    old.SetActive(false);
    EXPECT_FALSE(old.wrapper->IsActive());
}

TEST_F(PricesTest, BalancesFollowThePlayersMoney) {
    // Created asleep so that both labels are set before the component wakes. Waking alone already
    // writes the balance, "0".
    SceneObject& object = app.CreateAsleep("money");
    auto& money = object.Add<MoneyUpdater>();
    money.goldLable = &AddLabel("");
    money.silverLable = &AddLabel("");
    app.Wake(object);
    EXPECT_EQ(money.goldLable->text, "0");
    (*ProfileInfo::accomplishedTutorials)[Tutorials::battleTutorial] = true;
    ProfileInfo::ReplenishBalance(Price::Silver(12000));
    EXPECT_EQ(money.silverLable->text, "12,000");

    auto& icon = app.Create("icon").Add<MoneyIcon>();
    icon.goGoldIcon = &app.Create("gold");
    app.Frame();
    EXPECT_FALSE(icon.goGoldIcon->IsActive());
    icon.SetIsGold(true);
    EXPECT_TRUE(icon.goGoldIcon->IsActive());
}

} // namespace
