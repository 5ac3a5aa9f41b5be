#pragma once
#include <string>

#include "engine/core/Component.h"

namespace game {

class Indicator;

/// Opens the chat, and carries its badge.
class ChatButton : public engine::Component {
public:
    engine::Ref<Indicator> requestsIndicator = engine::needed;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ChatButton, (engine::Component), (requestsIndicator), (), ())

private:
    void ShowText(const std::string& text);
};

} // namespace game
