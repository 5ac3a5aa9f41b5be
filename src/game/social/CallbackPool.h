#pragma once
#include <deque>
#include <map>
#include <memory>
#include <string>

#include "engine/value/Enum.h"
#include "engine/value/Value.h"
#include "game/core/scene/ComponentSingleton.h"

namespace game {

ENUM(CallbackType, int, UNKNOWN = 0, DISPOSABLE = 1, PERMANENT = 2)

/// Numbers the answers that the game expects from the web page it runs in: the game hands the page an id, and the page
/// names it with its answer.
class CallbackPool : public ComponentSingleton<CallbackPool> {
public:
    static constexpr std::int64_t UNSET_HTML_EVENT_ID = -100;

    struct Callback {
        explicit Callback(std::int64_t id) : id(id) {}

        const std::int64_t id; ///< never used again
        engine::Callback<const engine::Value& /*answer*/, Callback&> action;
        std::int64_t mailruEventId = UNSET_HTML_EVENT_ID;
        CallbackType type = CallbackType::UNKNOWN;
    };

    /// Forgets all callbacks and makes new free ones.
    void initialize();
    /// `DISPOSABLE`: answered once and then used again; `PERMANENT`: answered any number of times.
    Callback& getCallback(CallbackType type);
    /// It stays registered and is never used again: the page may still answer.
    void releasePermanentCallback(Callback& /*callback*/) {}
    void initHtmlJS() {} ///< this build has no page to prepare

    // Called by the page, with JSON texts.
    void callbackHandler(const std::string& answer);      ///< {"id", "object"}
    void setMailruEventId(const std::string& parameters); ///< {"callbackId", "mailruEventId"}

    bool initializeAtStart = false;
    int initPoolSize = 5;
    bool warningOnCallbackExceedLimit = true;
    int callbackLimit = 10;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(CallbackPool, (engine::Component),
                         (initializeAtStart, initPoolSize, warningOnCallbackExceedLimit, callbackLimit, callbackHandler,
                          setMailruEventId),
                         (), ())

private:
    std::shared_ptr<Callback> createNewCallback();
    std::shared_ptr<Callback> Find(const engine::Value& id) const;

    static inline engine::PerApp<std::int64_t> idCounter{0};

    std::map<std::int64_t, std::shared_ptr<Callback>> callbackDict; ///< free or handed out
    std::deque<std::shared_ptr<Callback>> callbackQueue;            ///< the free ones
};

} // namespace game
