#pragma once
#include <algorithm>
#include <optional>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/value/Value.h"

namespace engine {

/// What other players may call, by name. Nothing else of a component can be reached from outside.
class RemoteCalls {
public:
    /// What the current App takes.
    static RemoteCalls& Current();

    /// Who may make a call. The owner of the room's objects is the master.
    enum class Callers { Anyone, Owner };

    /// `Register<&Vehicle::Respawn>("Respawn")`; an override is called in place of the method of its base.
    /// The same one again changes nothing.
    template <auto METHOD>
    void Register(const std::string& name, Callers callers = Callers::Anyone) {
        if (callers == Callers::Owner) ownersCalls.insert(name);
        std::vector<Call>& known = calls[name];
        if (std::ranges::count(known, &Run<METHOD>) == 0) known.push_back(&Run<METHOD>);
    }

    bool IsOwnersCall(const std::string& name) const { return ownersCalls.contains(name); }

    enum class Result { Done, Unknown, WrongArguments };
    /// On every component of the object that registered the name.
    Result Run(SceneObject& object, const std::string& name, const Value::List& arguments) const;

private:
    using Call = Result (*)(Component& component, const Value::List& arguments);

    template <class T>
    static std::optional<T> Argument(const Value& value) {
        if constexpr (std::is_same_v<T, Value>) {
            return value;
        } else {
            return value.TryGet<T>();
        }
    }

    template <auto METHOD>
    static Result Run(Component& component, const Value::List& arguments) {
        return RunOn(METHOD, component, arguments);
    }
    template <class Class, class Return, class... Params>
    static Result RunOn(Return (Class::*method)(Params...), Component& component, const Value::List& arguments) {
        auto* target = dynamic_cast<Class*>(&component);
        if (!target) return Result::Unknown;
        if (arguments.size() != sizeof...(Params)) return Result::WrongArguments;
        return [&]<std::size_t... I>(std::index_sequence<I...>) {
            std::tuple<std::optional<std::decay_t<Params>>...> read{Argument<std::decay_t<Params>>(arguments[I])...};
            if (!(std::get<I>(read).has_value() && ...)) return Result::WrongArguments;
            (target->*method)(*std::get<I>(read)...);
            return Result::Done;
        }
        (std::index_sequence_for<Params...>());
    }

    std::unordered_map<std::string, std::vector<Call>> calls;
    std::set<std::string> ownersCalls;
};

} // namespace engine
