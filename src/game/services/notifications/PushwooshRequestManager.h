#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/value/Value.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// The push service's remote interface. Nothing is sent unless the deployment names its HTTPS address. Bodies with the
/// access token are never logged.
class PushwooshRequestManager : public engine::Component,
                                public Singleton<PushwooshRequestManager, SecondCopy::Replaces> {
public:
    static constexpr const char* ADDRESS_SETTING = "pushServer";
    static constexpr const char* RESPONSE_KEY = "prevPushwooshResponse"; ///< on the device: the last created message

    /// Tells the service who plays on this device.
    engine::Task<> SetTagsAsync(std::string hwid);
    engine::Routine CreateMessage(engine::Value::List notifications);
    engine::Routine DeleteMessageApiRequest(std::string message);

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(PushwooshRequestManager, (engine::Component), (), (), ())
};

} // namespace game
