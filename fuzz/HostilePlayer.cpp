// One of three players of a running battle sends whatever he likes: bus events, announcements, calls, properties and
// states. The other two stand still; one of them is the master until he leaves, and then the hostile player is.
// It fails on a crash, a hang or a place that is no number in their games, and when for one of them
// - gold, silver, score or kills fall, or a negative amount is announced as earned;
// - damage is booked as dealt by him, which the server would pay for;
// and, as long as the hostile player has not been the master, who gives out bonuses and drives the bots,
// - the battle ends;
// - gold or silver rises although no bonus has come near him;
// - score or kills rise although no bonus has come near him and the hostile player has not died;
// - he is named as the killer of anybody but the hostile player, who may say what he likes of his own death.
// Error lines are allowed: that is how the game drops a message.
#include "engine/http/Web.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/WireTable.h"
#include "engine/value/Json.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/matchmaking/RoomCountryInfo.h"
#include "game/battle/net/BattleEvents.h"
#include "game/battle/net/PlayerDisconnectInfo.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/NetworkEventAdapter.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"
#include "support/WholeGames.h"

namespace {

using namespace engine;
using namespace game;
using fuzz::Choices;
using playtest::Player;

// The ids follow the order in which Battle adds the players; its constructor checks that the
// second one really got HOSTILE.
constexpr int MASTER = 1, HOSTILE = 2, GUEST = 3; // their ids in the room
constexpr int MOST_FRAMES = 40;                   ///< of an input, before the battle's end
constexpr double FRAME = 0.06;                    ///< seconds
constexpr float NEAR = 8;                         ///< metres
const Quaternion UNTURNED(1, 0, 0, 0);

/// Lets messages be put on a player's connection beside his game.
class Wiretap : public RoomTransport {
public:
    explicit Wiretap(std::shared_ptr<RoomTransport> line) : line(std::move(line)) {}
    // The game owns the connection; the tap keeps a bare pointer to it, which is good for as long
    // as the game holds on to it. A second call makes the tap point to the newer connection.
    std::unique_ptr<RoomConnection> Open(const std::string& address) override {
        auto opened = line->Open(address);
        connection = opened.get();
        return opened;
    }
    // Closes the line beneath the game, so to the others the player has dropped out.
    void Leave() const { connection->Close(); }

    RoomConnection* connection = nullptr;

private:
    std::shared_ptr<RoomTransport> line;
};

// Three games in one battle, ready for an input, with what Forger needs to know about them. It is
// costly to set up, so one is built per process and each input plays in a fork of it.
struct Battle {
    Battle() {
        for (auto& tap : taps) {
            Player& player = stage.Add();
            tap = std::make_shared<Wiretap>(player.line);
            // Must come before the player goes online, or his game would open its connection past
            // the tap.
            player.In([&] { Rooms::SetTransport(tap); });
            player.AwaitHangar();
            player.ChooseBattle("scnb_zgm_factory");
            player.AwaitBattle();
            stage.RunFor(1.5);                                    // the lobby's list is renewed once a second
            player.In([] { Web::Script().otherwise = nullptr; }); // forks would share the server's file
        }
        // The statics of BattleController belong to the current game, so they are read within the
        // hostile player's App.
        Of(HOSTILE).In([&] {
            for (const auto& [id, vehicle] : *BattleController::allVehicles) {
                vehicles.push_back(id);
                views.push_back(vehicle->NetworkView()->Id());
                places.push_back(vehicle->Object().Position());
            }
            // A copy, from which Forger makes its altered versions.
            own = *BattleController::MyVehicle()->data;
            ownView = BattleController::MyVehicle()->NetworkView()->Id();
            battleView = BattleController::Instance()->NetworkView()->Id();
        });
        // More vehicles than the three players means that bots are there too. Without them, or
        // with other ids, the rules of Oracle would test something else.
        if (own.playerId != HOSTILE || vehicles.size() <= taps.size()) fuzz::Fail("not one battle with bots");
        Of(HOSTILE).isFrozen = true;
    }
    // Ids start at 1, the stage counts from 0.
    Player& Of(int id) { return stage[id - 1]; }

    // Six places for three players leave room for the bots that the constructor looks for.
    playtest::Stage stage{{ProjectFolder(), BundlesFolder(), 1, ReadJson(R"({"GameData": {"maxPlayers": 6}})").value}};
    std::array<std::shared_ptr<Wiretap>, 3> taps;
    std::vector<int> vehicles;
    std::vector<int> views;
    std::vector<Vector3> places;
    TankData own;
    int ownView = 0;
    int battleView = 0;
};

/// Makes the hostile player's messages, in his App. Most of their values are plausible, so that they get far.
class Forger : private EventFields {
public:
    Forger(Battle& battle, Choices& choices) : battle(battle), choices(choices) {}

    // Builds one message out of the input's choices and puts it on the line. A kind that is listed
    // more often is chosen more often: bus events have 4 of the 12 places, destruction has one.
    void SendOne() {
        out = {};
        // clang-format off
        (this->*choices.Of({&Forger::BusEvent, &Forger::BusEvent, &Forger::BusEvent, &Forger::BusEvent,
                            &Forger::Announcement, &Forger::Announcement, &Forger::Call, &Forger::State,
                            &Forger::State, &Forger::RoomProperty, &Forger::OwnProperty, &Forger::Destruction}))();
        // clang-format on
        if (choices.OneIn(16)) {
            // Spoils one byte now and then, to reach the code that reads broken messages. There is
            // always a byte to spoil, because each kind of message starts with Begin, which writes
            // at least one.
            const std::size_t place = choices.Below(out.bytes.size());
            out.bytes[place] = choices.Byte();
        }
        battle.taps[HOSTILE - 1]->connection->Send(out.bytes, RoomChannel::Reliable);
    }

private:
    // --- Values

    int Number() {
        // Mostly a small number, among which the players' ids lie; otherwise one that is negative,
        // large or at the limits of int, where sums overflow.
        if (!choices.OneIn(3)) return static_cast<int>(choices.Below(12));
        return choices.Of({-1, -1000, 50, 101, 102, 103, 104, 105, 106, 200, 5000, 1'000'000, INT_MAX, INT_MIN});
    }
    // One in eight is just a number; the rest is divided between the hostile player himself and
    // the vehicles of the battle.
    int Vehicle() { return choices.OneIn(8) ? Number() : choices.OneIn(2) ? HOSTILE : choices.Of(battle.vehicles); }
    // The view of his vehicle or one of the five ids after it, which may belong to nothing yet.
    int OwnView() { return battle.ownView + static_cast<int>(choices.Below(6)); }
    // The view of a vehicle in the battle, or one of the first 16 ids from FIRST_ROOM_VIEW on.
    int RoomView() { return choices.OneIn(4) ? choices.Of(battle.views) : FIRST_ROOM_VIEW + choices.Byte() % 16; }
    int View() { return choices.OneIn(2) ? OwnView() : choices.OneIn(2) ? choices.Of(battle.views) : RoomView(); }
    float Real() {
        if (!choices.OneIn(3)) return choices.Of({1.f, 0.f, 0.5f, -1.f, 30.f, 1000.f});
        // Not-a-number, the infinities, values whose products overflow a float, and 1e-44, which
        // is too small for a normal float.
        return choices.Of({NAN, INFINITY, -INFINITY, 3e38f, -3e38f, 1e20f, 9e8f, -9e8f, 9e5f, -9e4f, 1e-30f, 1e-44f});
    }
    // A time near the stage's clock, or none at all if Real gives not-a-number or an infinity.
    double Moment() { return battle.stage.Seconds() + Real(); }
    Vector3 Place() {
        // Starts where a vehicle stood when the battle began, so that the place makes sense, and
        // then shifts single axes. Shifts add up, and a not-a-number on an axis stays there.
        Vector3 place = choices.OneIn(4) ? Vector3(0) : choices.Of(battle.places);
        while (choices.OneIn(3)) {
            const int axis = static_cast<int>(choices.Below(3));
            place[axis] += Real();
        }
        return place;
    }
    // The made-up ones seldom have the length 1 that a rotation must have.
    Quaternion Rotation() { return choices.OneIn(4) ? Quaternion{Real(), Real(), 0, 0} : UNTURNED; }
    std::string Words() {
        if (choices.OneIn(8)) return std::string(choices.Of({3, 300, 5000}), 'W');
        // Pieces that could upset code that formats, splits or shows a text: placeholders, a
        // comma, bytes that are not valid UTF-8, line breaks and a path that climbs up.
        return choices.Of({"", "de", "Name, True", ",", "{0}{1}{", "%s%n", "^cffff", "^", "\xff\xc3", "\n\n", "../x"});
    }
    // Starts from his true data and changes a field one time in five, so of the 18 fields three or
    // four differ on average. The record stays believable enough to pass the first checks.
    TankData Data() {
        TankData data = battle.own;
        data.playerId = choices.OneIn(2) ? Vehicle() : HOSTILE;
        for (int* field : {&data.playerLevel, &data.maxArmor, &data.armor, &data.attack, &data.patternId, &data.teamId,
                           &data.decalId, &data.profileId, &data.regeneration}) {
            if (choices.OneIn(5)) *field = Number();
        }
        for (float* field :
             {&data.bulletSpeed, &data.speed, &data.rof, &data.takenDamageRatio, &data.spineRotationPercentagesSpeed}) {
            if (choices.OneIn(5)) *field = Real();
        }
        for (std::string* field : {&data.playerName, &data.country, &data.clanName, &data.socialUID}) {
            if (choices.OneIn(5)) *field = Words();
        }
        return data;
    }
    // 'R' asks for a vehicle, 'G' for a bonus, and anything else gives an item.
    std::string Template(char shape) {
        if (shape == 'R') return choices.Of({"01_ZGM_battle", "05_ZGM_battle", "01_ZGM_bot", "12_ZGM_bot"});
        if (shape == 'G') {
            return std::string("Bonus_") + choices.Of({"Gold", "Silver", "Experience", "GoldRush", "Health", "Fuel",
                                                       "Speedup", "Attack", "Reload", "Missile", "Landmine"});
        }
        return choices.Of({"Landmine", "Shield", "Missile", "MachineGun", "GrenadeLauncher", "Drone_Guns",
                           "Drone_Gauss", "Drone_Rocket"});
    }

    /// A value of the shape, and now and then one of another.
    Value Make(char shape) {
        // Swaps the type once in 40 values, so that a receiver meets one it does not expect. The
        // dash has no case below and makes an empty value.
        if (choices.OneIn(40)) shape = choices.Of(std::string_view("-bivfdpqsTBCDRGI"));
        switch (shape) {
            case 'b': return choices.OneIn(2);
            case 'i': return Number();
            case 'v': return Vehicle();
            case 'c': return choices.OneIn(2) ? Number() : 101 + choices.Byte() % 6; // a consumable
            case 'o': return OwnView();
            case 'f': return Real();
            case 'd': return Moment();
            case 'p': return Place();
            case 'q': return Rotation();
            case 's': return Words();
            case 'T': return Value::Box(Data());
            case 'B': return Value::Box(BonusInfo{Number(), Moment(), Number(), Vehicle()});
            case 'C': return Value::List(choices.Below(4), Value::Box(Country()));
            case 'D': return Value::List(choices.Below(12), Value::Box(Reservation()));
            case 'R':
            case 'G':
            case 'I': return Template(shape);
            default: return {};
        }
    }
    Matchmaking::RoomCountryInfo Country() {
        Matchmaking::RoomCountryInfo country;
        // Cut to two characters, so a longer text does not get through here.
        country.countryName = Words().substr(0, 2);
        country.players = Number();
        return country;
    }
    Disconnect::PlayerDisconnectInfo Reservation() { return {Number(), static_cast<float>(Moment()), Number()}; }
    // One value for each letter: "vivip" becomes a list of five, a vehicle, a number, a vehicle, a
    // number and a place.
    Value::List MakeEach(std::string_view shapes) {
        Value::List list;
        for (const char shape : shapes) list.push_back(Make(shape));
        return list;
    }

    // --- The fields of a bus event

    void Int(int& value, ByteOrder, const char*) override {
        // Visit passes no position, so the integers are counted here; BusEvent sets the count to 0
        // before each event.
        const bool isFirst = fieldsMade++ == 0;
        if (event == EventId::TryingTakeItem) {
            value = isFirst ? RoomView() : Vehicle();
        } else {
            // The first integer is usually a vehicle and later ones are so less often; for
            // ItemTaken it is the other way round. There the first gives true != true, hence
            // false, and has even odds, while the second is drawn from Vehicle three times in
            // four.
            const bool mayBeVehicle = isFirst != (event == EventId::ItemTaken);
            value = (mayBeVehicle ? !choices.OneIn(4) : choices.OneIn(2)) ? Vehicle() : Number();
        }
    }
    void ByteBool(bool& value, const char*) override { value = choices.OneIn(2); }
    void IntBool(bool& value, ByteOrder, const char*) override { value = choices.OneIn(2); }
    void Double(double& value) override { value = Moment(); }
    void Vector(Vector3& value) override { value = Place(); }
    void Text(std::string& value) override { value = Words(); }
    void Effect(VehicleEffect& value) override {
        value = VehicleEffect{Number(),
                              static_cast<VehicleEffect::ParameterType>(choices.Below(11)),
                              static_cast<VehicleEffect::ModifierType>(choices.Below(3)),
                              Real(),
                              Real(),
                              Moment(),
                              choices.Of({BonusType::Consumable, BonusType::Boost}),
                              IEIcon::None,
                              Number()};
    }
    // The events that carry a list differ in what it holds, so the shapes depend on `event`, which
    // must be set before Visit.
    void Objects(Value::List& value) override {
        value = MakeEach(event == EventId::FirstRequestToMaster ? "T"
                         : event == EventId::BattleChatCommand  ? "vi"
                         : event == EventId::TankDamageApplied  ? "vivip"
                                                                : "viviipi");
    }

    // --- Messages

    void Begin(ClientMessage kind) {
        // The header of a message. It relies on the order of ClientMessage: the kinds from Event
        // on carry a time, and of these only Event and Call also name receivers and caching.
        out.Byte(static_cast<std::uint8_t>(kind));
        if (kind >= ClientMessage::Event) out.Double(choices.OneIn(8) ? Moment() : battle.stage.Seconds() + 1);
        if (kind != ClientMessage::Event && kind != ClientMessage::Call) return;
        out.Byte(static_cast<std::uint8_t>(choices.OneIn(8) ? Receivers::Master : Receivers::Others));
        out.Byte(static_cast<std::uint8_t>(Caching::None));
    }
    // A failure to write is not looked at: the message then goes out with what it holds so far.
    void Put(const Value& value) { std::ignore = WriteValue(out, value, WireTypes::Current()); }
    void PutTable(const Value::Table& table) { std::ignore = WriteTable(out, table, WireTypes::Current()); }

    void BusEvent() {
        std::vector<EventId> travelling;
        // Only events for which a sender is found can travel, so the others are left out of the
        // choice.
        std::ranges::copy_if(ValuesOf<EventId>(), std::back_inserter(travelling), FindEventSender);
        event = choices.Of(travelling);
        const std::unique_ptr<EventInfo> payload = EventInfo::Make(static_cast<int>(event));
        fieldsMade = 0;
        // Calls the overrides above, one per field, which fill the payload. Nothing is written to
        // `out` yet, so the header can still follow.
        payload->Visit(*this);
        Begin(ClientMessage::Event);
        out.Byte(Dispatcher::DISPATCHER_EVENT_CODE);
        // False stands before a single value; Announcement writes true, as a table follows there.
        out.Bool(false);
        // The payload is serialized first and then travels as plain bytes within the adapter. If
        // it cannot be serialized, the event goes out with no bytes.
        Put(Value::Box(NetworkEventAdapter{static_cast<int>(event), payload->Serialize().value_or(Value::Bytes())}));
    }

    // An event with a code of its own and a table as content. Spawning an item needs the template,
    // the place and the rotation beside the data; the other kinds put everything into "data".
    void Announcement() {
        const BattleEvent kind = choices.Of(ValuesOf<BattleEvent>());
        Value::Table content;
        if (kind == BattleEvent::BattleItemSpawn) {
            content = {{"templateName", Make('I')}, {"position", Make('p')}, {"rotation", Make('q')}};
            content["data"] = MakeEach(choices.OneIn(3) ? "vc" : "vcvp");
        } else {
            content["data"] = MakeEach(kind == BattleEvent::BotSpawn ? "RTidipq" : "GpbB");
        }
        // Items are announced under views of the hostile player and everything else under those of
        // the room, but one time in eight the view is drawn from all sorts.
        const int view = choices.OneIn(8) ? View() : kind == BattleEvent::BattleItemSpawn ? OwnView() : RoomView();
        content[BattleEvents::ViewIdKey(kind)] = view;
        Begin(ClientMessage::Event);
        out.Byte(static_cast<std::uint8_t>(kind));
        out.Bool(true);
        PutTable(content);
    }

    void Call() {
        // The methods that can be called, with a letter for each argument; "vpi" is a vehicle, a
        // place and a number.
        constexpr std::pair<std::string_view, const char*> CALLS[] = {{"VehicleSpawn", "RpqoTci"},
                                                                      {"Respawn", "pqb"},
                                                                      {"Shoot", "vpi"},
                                                                      {"SetTarget_RPC", "v"},
                                                                      {"SendActualVehicleDataForOther", ""}};
        const auto [name, arguments] = choices.Of(CALLS);
        Begin(ClientMessage::Call);
        // VehicleSpawn goes to the battle's own view. The others go to his vehicle half of the
        // time, and otherwise to whatever View picks.
        out.Int32(name == "VehicleSpawn" ? battle.battleView : choices.OneIn(2) ? battle.ownView : View());
        out.Text(name);
        Put(MakeEach(arguments));
    }

    void State() {
        Begin(ClientMessage::State);
        const int view = choices.OneIn(2) ? View() : battle.ownView;
        out.Int32(view);
        StateStream stream(out);
        // A vehicle streams six values and other objects three. The comparison with OneIn(8) swaps
        // the layouts once in eight times, so that a view also gets a state meant for the other
        // sort.
        const bool isVehicle = std::ranges::count(battle.views, view) > 0;
        for (const char shape : std::string_view(isVehicle != choices.OneIn(8) ? "pqpbfq" : "bpq")) {
            if (shape == 'p') stream.Write(Place());
            if (shape == 'q') stream.Write(Rotation());
            if (shape == 'f') stream.Write(Real());
            if (shape == 'b') stream.Write(!choices.OneIn(6));
        }
    }

    struct Property {
        std::string key;
        char shape;
    };
    // The keys of a vehicle's values with the shape of each. OwnProperty sends them as they are,
    // RoomProperty builds a longer key from them.
    Property OfPlayer() {
        return choices.Of<Property>({{"hl", 'i'},
                                     {"mar", 'i'},
                                     {"at", 'i'},
                                     {"ra", 'i'},
                                     {"sp", 'f'},
                                     {"rf", 'f'},
                                     {"ir", 'f'},
                                     {"sc", 'i'},
                                     {"dt", 'i'},
                                     {"kl", 'i'},
                                     {"st", 's'},
                                     {"rg", 'i'},
                                     {"sh", 'i'},
                                     {"tdr", 'f'}});
    }
    void OwnProperty() {
        const Property property = OfPlayer();
        Begin(ClientMessage::SetPlayerProperties);
        PutTable({{property.key, Make(property.shape)}});
    }
    void RoomProperty() {
        Property property = OfPlayer();
        // The room keeps such values under a key that ends in the vehicle's id: "hl" for vehicle 5
        // becomes "bthl5". Half of the time the whole property is then replaced by one of the
        // room's own.
        property.key = fmt::format("bt{}{}", property.key, Vehicle());
        if (choices.OneIn(2)) {
            property = choices.Of<Property>({{"mp", 'i'},
                                             {"lv", 'i'},
                                             {"gm", 'i'},
                                             {"rp", 'i'},
                                             {"cntr", 'C'},
                                             {"bcn", 'i'},
                                             {"ct", 'd'},
                                             {"nbr", 'd'},
                                             {"bc", 'i'},
                                             {"stake", 'i'},
                                             {"goldLeader", 'v'},
                                             {"awardPermission", 'b'},
                                             {"lm", 'v'},
                                             {"bs", 'D'}});
        }
        Begin(ClientMessage::SetRoomProperties);
        PutTable({{property.key, Make(property.shape)}});
    }

    void Destruction() {
        Begin(ClientMessage::Destroy);
        // The view may belong to anybody, not just to him.
        out.Int32(View());
    }

    Battle& battle;
    Choices& choices;
    ByteWriter out;
    EventId event = EventId::None;
    int fieldsMade = 0;
};

/// What the hostile player may not do to an honest one.
class Oracle {
public:
    // Takes the first earnings and subscribes to kills and gains within each honest player's App.
    // It has to be built before the first forged message; value() throws if a battle is not
    // running by then.
    explicit Oracle(Battle& battle) : battle(battle) {
        for (const int id : {MASTER, GUEST}) {
            battle.Of(id).In([&] {
                before[id] = Earned().value();
                Dispatcher::Subscribe(EventId::TankKilled, On<&OnKilled>(), 0);
                Dispatcher::Subscribe(EventId::HelicopterKilled, On<&OnKilled>(), 0);
                for (const EventId gain : {EventId::GoldAcquired, EventId::SilverAcquired, EventId::ExperienceAcquired})
                    Dispatcher::Subscribe(gain, On<&OnAcquired>());
            });
        }
    }

    void Check() {
        // Both games are searched before either is judged, because nearBonus is shared: a bonus
        // that one game shows near a vehicle also excuses a rise seen in the other.
        for (const int id : {MASTER, GUEST}) {
            if (!battle.Of(id).isFrozen) battle.Of(id).In([&] { LookForBonuses(); });
        }
        for (const int id : {MASTER, GUEST}) {
            if (battle.Of(id).isFrozen) continue;
            fuzz::CheckPlaces(battle.Of(id));
            battle.Of(id).In([&] { CheckEarnings(id); });
        }
    }

    // Static, as OnKilled has no object to ask. Play sets it and nothing sets it back, which is
    // enough since each input has a process of its own.
    static inline bool wasMaster = false;

private:
    struct Earnings {
        int gold, silver, score, kills;
    };
    // Reads the current game, so it must run within a player's App. It gives nothing if he has no
    // vehicle or is no longer in the battle.
    static std::optional<Earnings> Earned() {
        const VehicleController* own = BattleController::MyVehicle();
        if (!own || !BattleController::PlayerInBattle()) return std::nullopt;
        return Earnings{ProfileInfo::Gold(), ProfileInfo::Silver(), own->Statistics()->score, own->Statistics()->kills};
    }

    void LookForBonuses() {
        for (const Ref<BonusItem>& bonus : BonusDispatcher::Instance()->BonusItems()) {
            for (const auto& [id, vehicle] : *BattleController::allVehicles) {
                // Looks at all vehicles and not just the player's own. An id stays in the set for
                // the rest of the input, so a bonus that has been taken and is gone by the next
                // check still counts.
                if (bonus && vehicle && glm::distance(bonus->Object().Position(), vehicle->Object().Position()) < NEAR)
                    nearBonus.insert(id);
            }
        }
    }

    void CheckEarnings(int id) {
        const auto fail = [&](const char* what) { fuzz::Fail(fmt::format("player {}: {}", id, what)); };
        const std::optional<Earnings> now = Earned();
        // A battle that is over fails the run only while the hostile player has not been master,
        // who may end it. The old earnings then stay as they were.
        if (!now) return wasMaster ? void() : fail("his battle has ended");
        // Compares with the frame before and not with the start, so a loss is noticed even if a
        // later gain makes up for it.
        const Earnings old = std::exchange(before[id], *now);
        if (now->gold < old.gold || now->silver < old.silver) fail("he has lost money");
        if (now->score < old.score || now->kills < old.kills) fail("he has lost points");
        if (BattleStatisticsManager::BattleStats["GivenDamage"] != 0) fail("damage in his name");
        // The checks above hold in any case; a rise below is wrong only when neither a bonus nor
        // the role of master could explain it.
        if (wasMaster || nearBonus.contains(id)) return;
        if (now->gold > old.gold || now->silver > old.silver) fail("money from nowhere");
        if ((now->score > old.score || now->kills > old.kills) && !hasDied) fail("points from nowhere");
    }

    static void OnKilled(EventId id, const EventInfo* info) {
        // The two events have payloads of different types, but both keep the victim first and the
        // killer second. Reading one as the other would be a wrong cast.
        const auto [victim, killer] = id == EventId::TankKilled
                                          ? std::pair(As<EventInfo_III>(info).int1, As<EventInfo_III>(info).int2)
                                          : std::pair(As<EventInfo_IIV>(info).int1, As<EventInfo_IIV>(info).int2);
        hasDied |= victim == HOSTILE;
        // With victim 3 and killer 1 the run fails. Victim 2 passes, as it is the hostile player's
        // own death, and so does a player who is named as his own killer.
        if (!wasMaster && victim != HOSTILE && victim != killer && (killer == MASTER || killer == GUEST))
            fuzz::Fail(fmt::format("player {} is named as the killer of {}", killer, victim));
    }
    static void OnAcquired(EventId id, const EventInfo* info) {
        if (As<EventInfo_I>(info).int1 < 0) fuzz::Fail(NameOf(id) + " of a negative amount");
    }

    Battle& battle;
    std::map<int, Earnings> before;
    std::set<int> nearBonus;
    static inline bool hasDied = false;
};

// One input from start to end: perhaps the master leaves, then come forged messages with frames
// between them, then the hostile player leaves and the guest's battle is ended. Forger uses the
// copy of the choices by reference, so Play and Forger consume the same input.
void Play(Battle& battle, Choices choices) {
    Forger forger(battle, choices);
    Oracle oracle(battle);
    int frames = 0;
    const auto wait = [&](int count) {
        // Checks after each single frame, so that nothing can rise and fall again unseen between
        // two checks.
        for (frames += count; count > 0; --count) {
            battle.stage.Frame(FRAME);
            oracle.Check();
        }
    };
    const auto leave = [&](int id) {
        // Frozen as well as cut off, so that Oracle no longer judges a game that has lost its
        // room.
        battle.Of(id).isFrozen = true;
        battle.taps[id - 1]->Leave();
    };
    if (choices.OneIn(3)) {
        leave(MASTER);
        // Set before the first frame without the old master, because Check runs at the end of that
        // frame and must already use the milder rules.
        Oracle::wasMaster = true;
        wait(1);
    }
    // With the table open in half of the runs, the forged names and scores also reach the code
    // that shows them.
    if (choices.OneIn(2)) battle.Of(GUEST).In([] { BattleController::Instance()->ShowStatTable(); });
    while (choices.Left() > 0 && frames < MOST_FRAMES) {
        battle.Of(HOSTILE).In([&] { forger.SendOne(); });
        // Several messages usually fall into one frame, about six on average, so they also meet
        // before the game has dealt with the earlier ones.
        if (choices.OneIn(6)) wait(1);
    }
    // Time for the last messages to arrive and take effect while their sender is still in the
    // room.
    wait(4);
    leave(HOSTILE); // a new master inherits the room as it was left
    wait(4);
    battle.Of(GUEST).In([] { BattleController::EndBattle(BattleController::EndBattleCause::Timeouted); });
    // Plain frames without Oracle, which would report the ended battle as a failure.
    for (int i = 0; i < 3; ++i) battle.stage.Frame(FRAME);
}

Battle& TheBattle() {
    static Battle battle;
    return battle;
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // Builds the battle before the first input, so that no input has to pay for it.
    TheBattle();
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    Battle& battle = TheBattle();
    // What an input does to the battle stays in its fork, so the next one starts from the same
    // state.
    fuzz::PlayInFork([&] { Play(battle, Choices({data, size})); });
    return 0;
}
