#pragma once
#include <cstdint>
#include <deque>
#include <fstream>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/core/Handler.h"
#include "engine/core/Service.h"
#include "engine/value/Value.h"

namespace engine {

/// What an outside service says to a call.
struct PortAnswer {
    Value result;
    std::string error; ///< empty when it went well
};

/// How an outside service behaves, for tests: usually it answers once, in the next frame.
struct PortScript {
    double delay = 0;                 ///< real seconds
    int times = 1;                    ///< 0: never
    std::string error = {};           ///< in place of a result
    std::optional<Value> result = {}; ///< in place of the usual one
    bool fromThread = false;          ///< the answer comes in on a thread of the service's own
};

/// Stands for all outside services: writes down what they are asked and answers as a script says. Calls return at
/// once; answers arrive in the first step of a frame.
class Ports : public Service {
public:
    struct Call {
        double time = 0; ///< real seconds since the start
        std::string port;
        std::string operation;
        Value arguments;
    };
    static constexpr std::size_t MOST_KEPT = 10'000;
    /// One line for each call, without secrets, in the App's data folder if it has one.
    static constexpr const char* FILE_NAME = "outside_calls.jsonl";

    // Of the current App.
    static std::vector<Call> Calls(std::string_view port);
    static void SetScript(const std::string& port, const std::string& operation, PortScript script);

    /// A call without an answer.
    static void Tell(const std::string& port, const std::string& operation, Value::Table arguments = {});
    /// For the ports, which live as long as answers can come; what they hand on to the game is a `Callback`.
    using OnAnswer = std::function<void(const PortAnswer&)>;
    static void Ask(const std::string& port, const std::string& operation, Value::Table arguments,
                    const Value& usualResult, const OnAnswer& onAnswer);

    void OnDeliver() override;

private:
    struct Arriving {
        double time;
        PortAnswer answer;
        OnAnswer onAnswer;
    };
    void Write(Call call);
    void Post(Arriving arriving); ///< from any thread

    std::deque<Call> calls;
    std::ofstream file;
    std::map<std::pair<std::string, std::string>, PortScript> scripts;
    std::mutex mutex;
    std::vector<Arriving> inbox; ///< in the order in which they came
    std::vector<std::jthread> threads;
};

} // namespace engine
