#include "engine/rooms/RemoteCalls.h"

#include "engine/core/Lives.h"
#include "engine/core/PerApp.h"

namespace engine {

RemoteCalls& RemoteCalls::Current() {
    static PerApp<RemoteCalls> calls;
    return *calls;
}

RemoteCalls::Result RemoteCalls::Run(SceneObject& object, const std::string& name, const Value::List& arguments) const {
    const auto found = calls.find(name);
    Result result = Result::Unknown;
    if (found == calls.end()) return result;
    const std::size_t count = object.Components().size(); // those that a call adds are not meant
    for (std::size_t i = 0; i < std::min(count, object.Components().size()); ++i) {
        Component& component = *object.Components()[i];
        if (component.IsLeaving()) continue;
        // The latest registration first: a derived class may have one of its own.
        for (auto call = found->second.rbegin(); call != found->second.rend(); ++call) {
            Result one = Result::Done;
            Guard(component, [&] { one = (*call)(component, arguments); });
            if (one == Result::Unknown) continue;
            if (result != Result::Done) result = one;
            break;
        }
    }
    return result;
}

} // namespace engine
