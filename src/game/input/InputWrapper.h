#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// Recognises quick multiple presses of an action.
class InputWrapper : public engine::Component, public Singleton<InputWrapper, SecondCopy::Replaces> {
public:
    static constexpr float MULTIPLE_CLICK_RATE = 0.25f; ///< longest gap between two presses of a row, seconds

    struct ButtonInteraction {
        double lastInteractedTime = 0;
        int MultipleClicksCount = 0;

        void RegisterInteraction();
    };

    /// The action went down for at least the `times`-th time in a row. A press counts only in a frame that asks.
    static bool GetButtonDown(std::string_view buttonName, int times);
    /// Registers one press.
    const ButtonInteraction& GetInteraction(std::string_view buttonName);

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(InputWrapper, (engine::Component), (), (), ())

private:
    std::map<std::string, ButtonInteraction, std::less<>> buttonInteractions;
};

} // namespace game
