#pragma once
#include <map>
#include <string>
#include <typeindex>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/PerApp.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace game {

/// Turns events of the game into those of the web analytics. A chain joins what a player did to what may follow from
/// it, and is reported only when that happens before the chain is broken.
class GoogleAnalyticsDispatcher : public engine::Component {
public:
    /// A member of any enumeration.
    struct Key {
        template <engine::NamedEnum E>
        Key(E member) : type(typeid(E)), name(engine::NameOf(member)) {}
        auto operator<=>(const Key&) const = default;

        std::type_index type;
        std::string name;
    };
    struct EventChain {
        Key key;
        engine::Value::List args;
    };

    /// A chain that runs already keeps its arguments.
    static void StartEventChain(const Key& eventKey, engine::Value::List args);
    static void BreakEventChain(const Key& eventKey);
    static void TryFinalizeEventChain(const Key& eventKey);

    static inline engine::PerApp<engine::Event<const EventChain&>> EventChainCompleted;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(GoogleAnalyticsDispatcher, (engine::Component), (), (), ())

private:
    static inline engine::PerApp<std::map<Key, engine::Value::List>> events;
};

} // namespace game
