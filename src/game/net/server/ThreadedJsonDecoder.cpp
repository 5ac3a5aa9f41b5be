/*
 * Parses each text on a thread started for it, while a routine looks every 0.1 s whether the
 * result is there and then calls back.
 */
#include "game/net/server/ThreadedJsonDecoder.h"

#include <future>

#include "engine/core/App.h"
#include "engine/value/Json.h"

namespace game::Http {

using namespace engine;

ThreadedJsonDecoder& ThreadedJsonDecoder::Instance() {
    if (!*instance) App::Current().Create("ThreadedJsonDecoder").Add<ThreadedJsonDecoder>();
    return **instance;
}

void ThreadedJsonDecoder::OnCreated() {
    KeepAcrossScenes(Object().Root());
    ClaimInstance();
}

void ThreadedJsonDecoder::Decode(std::string json, DecodeCallback callback) {
    Instance().Start(Instance().Run(std::move(json), std::move(callback)));
}

Routine ThreadedJsonDecoder::Run(std::string json, DecodeCallback callback) {
    // The thread may refer to json, which lives in the routine's frame: the future is destroyed
    // first and waits for the thread.
    std::future<Json> reading = std::async(std::launch::async, [&json] { return ReadJson(json); });
    while (reading.wait_for(std::chrono::seconds(0)) != std::future_status::ready) co_yield Seconds(0.1);
    const Json read = reading.get();
    callback(read.value, read.error);
}

} // namespace game::Http
