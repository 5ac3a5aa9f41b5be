// Many players at one of the two servers, over real sockets: load --help. scripts/load.sh runs it.
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <future>
#include <iterator>
#include <thread>

#include "engine/core/App.h"
#include "engine/device/CommandLine.h"
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/ViewIds.h"
#include "engine/rooms/WireTable.h"
#include "engine/value/Json.h"
#include "rules/ContentFormat.h"
#include "server/ServerContent.h"

using namespace engine;

namespace {

constexpr const char* HELP = R"(usage: load rooms|requests --server HOST:PORT --process ID [OPTION VALUE]...
  rooms            players in rooms of ten send a room_server what a battle sends
  requests         players go through battles, saves, boards and chat at a gathmor_server
  --process ID     the server's, whose processor time and memory are printed
  --players 1000
  --seconds 20     of measuring, after all have arrived
  --settings FILE  with the key of the requests (default: settings/local.json)
)";

constexpr double ARRIVAL = 5; ///< seconds over which the players come
// Counted from the making of the crowd; after it the run is given up.
constexpr double LONGEST_ARRIVAL = 60;
constexpr double SETTLING = 10; ///< until what has piled up at their arrival is answered
constexpr int THREADS = 4;

// A steady clock does not jump when the system's time is set. All players live in this process, so
// a time that one sends can be subtracted by another.
double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

void Wait(double seconds) { std::this_thread::sleep_for(std::chrono::duration<double>(seconds)); }

/// What players have seen.
struct Tally {
    std::vector<double> delays; ///< seconds
    int failures = 0;
    int rounds = 0; ///< in each of which every player has looked for answers
};

// One player, driven by Crowd. He is made and stepped on one and the same thread, so he needs no
// locks, but a Step that blocks would hold up all other players of that thread.
class Visitor {
public:
    virtual ~Visitor() = default;
    virtual void Step(Tally& tally) = 0;
    virtual bool HasArrived() const = 0;
};

/// Ten states of a robot and five events (shots and hits) a second, each to the nine others. The delay is that from the
/// sending of one to its arrival at another player.
class Fighter : public Visitor {
public:
    static constexpr int ROOM_SIZE = 10;

    Fighter(const std::string& address, int number) : number(number), line(EnetTransport().Open(address)) {}

    bool HasArrived() const override { return player != 0; }

    // Takes in all that has arrived, up to the first empty message, then greets once the line is
    // open, and fights once he is in a room. A lost connection throws, which ends the whole thread
    // and comes out of Crowd::End.
    void Step(Tally& tally) override {
        for (auto bytes = line->Receive(); !bytes.empty(); bytes = line->Receive()) Hear(ByteReader(bytes), tally);
        if (line->IsClosed()) throw std::runtime_error(fmt::format("player {} has lost his connection", number));
        // The exchange runs only when the line is open, so the greeting is neither lost before
        // that nor sent twice.
        if (line->IsOpen() && !std::exchange(hasGreeted, true)) Greet();
        if (player != 0 && Now() >= nextState) Fight();
    }

private:
    static constexpr double STATE_INTERVAL = 0.1;
    static constexpr std::size_t STATE_BYTES = 67, EVENT_BYTES = 80;

    // All messages are built in the same buffer, so each must be sent before the next one begins.
    ByteWriter& Begin(ClientMessage kind) {
        message.bytes.assign(1, static_cast<std::uint8_t>(kind));
        return message;
    }
    void Send(RoomChannel channel = RoomChannel::Reliable) { line->Send(message.bytes, channel); }

    void Greet() {
        Begin(ClientMessage::Hello).Byte(ROOM_PROTOCOL);
        for (const char* text : {"1", "load", "Fighter"}) message.Text(text);
        message.Double(Now());
        Send();
    }

    /// Whoever comes first makes the room.
    void Enter(ClientMessage way) {
        // The integer division puts players 0 to 9 into Battle 0, 10 to 19 into Battle 1 and so
        // on.
        Begin(way).Text(fmt::format("Battle {}", number / ROOM_SIZE));
        if (way == ClientMessage::CreateRoom) {
            message.Bool(true); // visible
            message.Bool(true); // open
            message.Int32(ROOM_SIZE);
            message.Int32(0); // its life when empty
            WriteWireTable(message, {});
            message.Byte(0); // listed properties
        }
        WriteWireTable(message, {});
        Send();
    }

    void Fight() {
        // Advances by the interval and not from the present time, so a late round is caught up in
        // the next ones and the average stays at ten a second.
        nextState += STATE_INTERVAL;
        Begin(ClientMessage::State).Double(Now());
        // The number of a view contains that of its player; this is the first one after the start
        // of his range.
        message.Int32(player * VIEWS_OF_ONE + 1);
        // Zeros take the place of the robot's data, as only the size matters for the load.
        message.bytes.resize(message.bytes.size() + STATE_BYTES);
        Send(RoomChannel::States);
        // Every second state brings an event, which makes five a second.
        if (++states % 2 == 0) {
            Begin(ClientMessage::Event).Double(Now());
            message.Byte(static_cast<std::uint8_t>(Receivers::Others));
            message.Byte(static_cast<std::uint8_t>(Caching::None));
            message.bytes.resize(message.bytes.size() + EVENT_BYTES);
            Send();
        }
        line->Flush();
    }

    // Follows the handshake and measures. A State or Event carries the time at which its sender
    // called Now(), behind two fields that are skipped, and the difference to the present is the
    // delay.
    void Hear(ByteReader in, Tally& tally) {
        switch (static_cast<ServerMessage>(in.Byte())) {
            // Everyone tries to create the room first. For all but one of the ten it exists
            // already, and NotJoined sends them on to join it; a refused join is simply tried
            // again.
            case ServerMessage::Welcome: return Enter(ClientMessage::CreateRoom);
            case ServerMessage::NotJoined: return Enter(ClientMessage::JoinRoom);
            case ServerMessage::Joining:
                in.Bool();
                player = in.Int32();
                // The multiples of 0.618 spread neighbours over the interval: players 0 to 3 start
                // at 0, 0.618, 0.236 and 0.854 of it.
                nextState = Now() + STATE_INTERVAL * std::fmod(number * 0.618, 1.0); // out of step with the others
                return;
            case ServerMessage::State:
            case ServerMessage::Event:
                in.Int32();
                in.Byte();
                return tally.delays.push_back(Now() - in.Double());
            default: return;
        }
    }

    int number;
    std::unique_ptr<RoomConnection> line;
    ByteWriter message;
    bool hasGreeted = false;
    // Given by the server in Joining; 0 until then, which also means that he has not arrived.
    int player = 0;
    int states = 0;
    double nextState = 0;
};

/// One request in five seconds, on a connection of his own; in a real battle it is one in twenty.
class Customer : public Visitor {
public:
    Customer(const std::string& address, std::string key, int number)
        : url("http://" + address), key(std::move(key)), turn(number) {}

    bool HasArrived() const override { return !token.empty(); }

    // Has at most one request under way, kept in transfer. Between requests it returns before it
    // touches the App; otherwise it makes its own App the current one, because many customers
    // share a thread.
    void Step(Tally& tally) override {
        if (!transfer && Now() < nextRequest) return;
        const App::Scope scope(app);
        if (!transfer) Ask();
        app.Frame();
        if (!transfer->Done()) return;
        tally.delays.push_back(Now() - askedAt);
        const Value reply = ReadJson(transfer->Text()).value;
        transfer.reset();
        // Any status but 1 is a failure, during the arrival as well.
        if (reply["status"].AsInt() != 1) ++tally.failures;
        if (token.empty()) token = reply["token"].AsText();
        // A reply without these fields leaves the battle and the time of the last save as they
        // were.
        battle = reply["battleId"].AsInt(battle);
        savedAt = reply["profile"]["timestamp"].AsInt64(savedAt);
    }

private:
    static constexpr double INTERVAL = 5;

    void Ask() {
        askedAt = Now();
        // Counted from the asking, but the next request also waits for the answer, so a server
        // slower than the interval gets fewer.
        nextRequest = askedAt + INTERVAL;
        if (token.empty())
            return Post("/options/load",
                        {{"SystemInfo", "{}"}, {"contentFormat", std::to_string(rules::CONTENT_FORMAT)}});
        const std::string time = std::to_string(savedAt);
        // In a round of eight, 0 to 2 are chat, score and save, and the rest belong to a battle: 3
        // starts it, 4 to 6 send events and 7 ends it. The turn begins with the player's number,
        // so neighbours ask for different things at the same time.
        switch (++turn % 8) {
            case 0: return Post("/chat/getMessages", {});
            case 1: return Post("/statistics/setScore", {{"nickName", "Customer"}, {"score", "0"}});
            case 2:
                return Post("/player/save", {{"data", fmt::format(R"({{"LaunchesCount": {}}})", turn)},
                                             {"timestamp", time},
                                             {"lastTimestamp", time}});
            default: return Fight(time, turn % 8 == 7);
        }
    }

    // Without a battle it asks for one, whose number Step takes from the reply. Otherwise it sends
    // three events in one request, the last of which may end the battle.
    void Fight(const std::string& time, bool isEnd) {
        if (battle == 0) return Post("/battle/start", {{"timestamp", time}, {"json", R"({"tank": {"tankId": 1}})"}});
        const auto event = [&](const char* path) {
            // Filler that gives the event a size; its content means nothing.
            const std::string counters(900, 'x');
            return WriteJson(
                Value::Table{{"path", path}, {"eventId", ++events}, {"experience", 125}, {"stats", counters}});
        };
        Post("/battle/events", {{"timestamp", time},
                                {"battleId", std::to_string(battle)},
                                {"events[]", event("/battle/kill")},
                                {"events[]", event("/battle/death")},
                                {"events[]", event(isEnd ? "/battle/end" : "/battle/kill")}});
        // Cleared after the request has been built with the number, so that the next turn starts a
        // new battle.
        if (isEnd) battle = 0;
    }

    void Post(const char* path, std::initializer_list<std::pair<const char*, std::string>> fields) {
        Form form;
        for (const auto& [name, value] : fields) form.Add(name, value);
        form.Add("token", token);
        form.Add("requestNum", std::to_string(++requests));
        // The signature covers the whole body, so the token and the request number must be in the
        // form before this.
        transfer = Web::Post(url + path, form, {{SIGNATURE_HEADER, SignRequest(key, form.Body())}});
    }

    App app{AppOptions{.dataFolder = {}, .contentFolder = {}, .hasNetwork = true}};
    std::string url, key, token;
    std::optional<Transfer> transfer;
    int turn;
    int requests = 0, battle = 0, events = 0;
    std::int64_t savedAt = 0;
    double askedAt = 0, nextRequest = 0;
};

/// The players, each on one of a few threads.
class Crowd {
public:
    using Maker = std::function<std::unique_ptr<Visitor>(int number)>;

    Crowd(int players, const Maker& make) {
        // Thread 1 of 4 drives players 1, 5, 9 and so on. The maker is copied into each thread,
        // which may outlive the constructor's argument.
        for (int first = 0; first < THREADS; ++first)
            threads.push_back(std::async(std::launch::async, [=, this] { return Drive(first, players, make); }));
    }
    // The futures of std::async wait for their threads when destroyed. Without this, an exception
    // in Measure would leave it waiting forever.
    ~Crowd() { phase = Phase::Over; }

    // A thread whose player threw never counts itself, so this stays false and the reason comes
    // out of End.
    bool HasArrived() const { return arrivedThreads == THREADS; }
    void StartCounting() { phase = Phase::Counting; }
    /// Throws what a player has thrown.
    Tally End() {
        phase = Phase::Over;
        Tally all;
        for (auto& thread : threads) {
            const Tally part = thread.get();
            all.delays.insert(all.delays.end(), part.delays.begin(), part.delays.end());
            all.failures += part.failures;
            all.rounds += part.rounds;
        }
        return all;
    }

private:
    enum class Phase { Arriving, Counting, Over };

    // Runs one thread's share: lets its players in at their times, steps them round after round
    // and returns their tally when the phase is Over.
    Tally Drive(int next, int players, const Maker& make) {
        std::vector<std::unique_ptr<Visitor>> visitors;
        Tally tally;
        const double start = Now();
        for (bool areAllIn = false; phase != Phase::Over; ++tally.rounds) {
            // Spreads the arrivals evenly: of 1000 players, number 500 comes after 2.5 seconds. A
            // late round lets in all that are due.
            for (; next < players && Now() >= start + ARRIVAL * next / players; next += THREADS)
                visitors.push_back(make(next));
            for (const auto& visitor : visitors) visitor->Step(tally);
            // The test of next comes first, because all_of is also true for an empty list or for
            // the few who are in so far.
            if (!areAllIn && next >= players && std::ranges::all_of(visitors, &Visitor::HasArrived)) {
                areAllIn = true;
                ++arrivedThreads;
            }
            // Until counting starts, which includes the settling, delays and rounds are thrown
            // away each time. Failures are kept, so one at the arrival still spoils the run.
            if (phase == Phase::Arriving) tally = {.delays = {}, .failures = tally.failures};
            // Keeps the threads from using up the processor; the price is that an answer is
            // noticed up to a round late.
            Wait(0.0005);
        }
        return tally;
    }

    std::atomic<Phase> phase = Phase::Arriving;
    std::atomic<int> arrivedThreads = 0;
    // Declared last and so destroyed first: the threads still read the phase and the counter while
    // their futures wait for them.
    std::vector<std::future<Tally>> threads;
};

struct Usage {
    double seconds; ///< of the processor, since the start
    double megabytes;
};

Usage UsageOf(std::int64_t process) {
    std::ifstream file(fmt::format("/proc/{}/stat", process));
    const std::vector<std::string> fields{std::istream_iterator<std::string>(file), {}};
    // Places in the line counted from zero and parted by blanks, which holds for a process whose
    // name has none. Pages become megabytes by their size: 25600 of 4096 bytes are 100.
    constexpr std::size_t USER_TICKS = 13, SYSTEM_TICKS = 14, PAGES = 23;
    if (fields.size() <= PAGES) throw std::runtime_error(fmt::format("there is no process {}", process));
    return {
        (std::stod(fields[USER_TICKS]) + std::stod(fields[SYSTEM_TICKS])) / static_cast<double>(sysconf(_SC_CLK_TCK)),
        std::stod(fields[PAGES]) * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20)};
}

// Lets the crowd arrive, waits until the server has settled, and measures between two readings of
// its usage. Arrival and settling thus count neither in the delays nor in the processor's time.
int Measure(CommandLine& line) {
    const auto address = line.Address("--server");
    const auto process = line.Number("--process", 1, INT32_MAX);
    // At least one full room, since a fighter hears only the others in his.
    const auto players = static_cast<int>(line.Number("--players", Fighter::ROOM_SIZE, 8000).value_or(1000));
    const auto seconds = static_cast<double>(line.Number("--seconds", 5, 600).value_or(20));
    const std::string settings = line.Text("--settings").value_or("settings/local.json");
    const std::string kind = line.Word().value_or("");
    line.End();
    if (!address || !process || (kind != "rooms" && kind != "requests"))
        throw CommandLine::Bad("say rooms or requests, --server and --process");
    const std::string key = server::ReadSettings(settings)["authenticationKey"].AsText();

    // Called on the crowd's threads. What it refers to is declared before the crowd and therefore
    // outlives them.
    Crowd crowd(players, [&](int number) -> std::unique_ptr<Visitor> {
        if (kind == "rooms") return std::make_unique<Fighter>(*address, number);
        return std::make_unique<Customer>(*address, key, number);
    });
    for (const double limit = Now() + LONGEST_ARRIVAL; !crowd.HasArrived(); Wait(0.1)) {
        if (Now() < limit) continue;
        // Throws the error of a player if there was one, which tells more than the line below.
        crowd.End();
        throw std::runtime_error("not all players got in");
    }
    Wait(SETTLING);
    const Usage before = UsageOf(*process);
    crowd.StartCounting();
    Wait(seconds);
    const Usage after = UsageOf(*process);
    Tally tally = crowd.End();
    // Also keeps percentile from reading an empty list.
    if (tally.delays.empty()) throw std::runtime_error("nothing was answered");

    std::ranges::sort(tally.delays);
    const auto percentile = [&](std::size_t percent) {
        // Of 1000 sorted delays, 50 takes index 500 and 99 takes index 990; any percent below 100
        // stays inside the list.
        return 1000 * tally.delays[tally.delays.size() * percent / 100];
    };
    // The time between two looks is the mean length of a round: 20 seconds on 4 threads with 80000
    // rounds in all make 1 ms. Delays can't be told more finely than that.
    std::printf(
        "%-8s %4d players: %6.0f answers a second, delay %.1f ms (median) and %.1f ms (99th percentile) "
        "when looked for every %.1f ms; server: %.1f %% of a core, %.0f MB; %d failed\n",
        kind.c_str(), players, static_cast<double>(tally.delays.size()) / seconds, percentile(50), percentile(99),
        1000 * seconds * THREADS / tally.rounds, 100 * (after.seconds - before.seconds) / seconds, after.megabytes,
        tally.failures);
    // A single failure makes the exit code 1, so that a script can tell.
    return tally.failures == 0 ? 0 : 1;
}

} // namespace

int main(int count, char** arguments) { return CommandLine::Main(count, arguments, HELP, Measure); }
