/*
 * Records the calls to outside services and puts scripted or usual answers into an inbox. Ask
 * writes the call, picks the result and posts it; OnDeliver later runs the callbacks of the
 * answers that are due. The mutex guards the inbox alone, because only Post runs on other threads,
 * so calls and scripts belong to the App's own thread.
 */
#include "engine/ports/Ports.h"

#include <filesystem>

#include "engine/core/App.h"
#include "engine/storage/Files.h"
#include "engine/text/Redact.h"
#include "engine/value/Json.h"

namespace engine {

namespace {
Ports& Now() { return App::Current().Use<Ports>(); }
} // namespace

std::vector<Ports::Call> Ports::Calls(std::string_view port) {
    std::vector<Call> found;
    const auto& all = Now().calls;
    std::copy_if(all.begin(), all.end(), std::back_inserter(found),
                 [&](const Call& call) { return call.port == port; });
    return found;
}

void Ports::SetScript(const std::string& port, const std::string& operation, PortScript script) {
    Now().scripts[{port, operation}] = std::move(script);
}

void Ports::Tell(const std::string& port, const std::string& operation, Value::Table arguments) {
    Now().Write({Time::RealNow(), port, operation, std::move(arguments)});
}

void Ports::Ask(const std::string& port, const std::string& operation, Value::Table arguments, const Value& usualResult,
                const OnAnswer& onAnswer) {
    Tell(port, operation, std::move(arguments));
    Ports& ports = Now();
    const auto found = ports.scripts.find({port, operation});
    const PortScript script = found == ports.scripts.end() ? PortScript() : found->second;
    // An error wins over a scripted result: the answer then carries an empty Value.
    const Value result = script.error.empty() ? script.result.value_or(usualResult) : Value();
    for (int i = 0; i < script.times; ++i) {
        // With a delay of 1.5, a call made at 12.0 has its answer due at 13.5.
        Arriving arriving{Time::RealNow() + script.delay, {result, script.error}, onAnswer};
        if (script.fromThread) {
            ports.threads.emplace_back(
                [&ports, arriving = std::move(arriving)]() mutable { ports.Post(std::move(arriving)); });
        } else {
            ports.Post(std::move(arriving));
        }
    }
}

void Ports::Post(Arriving arriving) {
    const std::lock_guard lock(mutex);
    inbox.push_back(std::move(arriving));
}

void Ports::OnDeliver() {
    // Has to come before the lock: the threads need the mutex to post, and waiting for them while
    // holding it would never end.
    threads.clear(); // waits for them, so that a run can be repeated
    std::vector<Arriving> due;
    {
        const std::lock_guard lock(mutex);
        const double now = Time::RealNow();
        // Due answers move to the front in the order in which they came: times 1, 5, 2 at 3 give 1
        // and 2, and 5 stays.
        const auto later =
            std::stable_partition(inbox.begin(), inbox.end(), [&](const auto& each) { return each.time <= now; });
        due.assign(std::make_move_iterator(inbox.begin()), std::make_move_iterator(later));
        inbox.erase(inbox.begin(), later);
    }
    // Runs after the lock is released, since a callback may Ask again and Post takes the same
    // mutex; that answer waits for the next delivery.
    for (const Arriving& arriving : due) {
        try {
            arriving.onAnswer(arriving.answer);
        } catch (...) {
            LogCaught("answer of an outside service");
        }
    }
}

void Ports::Write(Call call) {
    if (!App::Current().options.dataFolder.empty()) {
        if (!file.is_open()) {
            std::error_code error; // shows when the file does not open
            std::filesystem::create_directories(Files::Data().Root(), error);
            file.open(Files::Data().PathOf(FILE_NAME), std::ios::trunc);
        }
        const Value line = Value::Table{
            {"time", call.time}, {"port", call.port}, {"operation", call.operation}, {"arguments", call.arguments}};
        file << Redact(WriteJson(line)) << std::endl;
    }
    // The oldest call gives way in memory; a line already in the file stays there.
    if (calls.size() == MOST_KEPT) calls.pop_front();
    calls.push_back(std::move(call));
}

} // namespace engine
