#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// The advice texts that the splash screen shows while scenes load. On the template "Advices"; lives for the whole run.
class AdviceManager : public engine::Component, public Singleton<AdviceManager, SecondCopy::Replaces> {
public:
    /// One of the texts, in the game's language.
    static std::string GetRandomAdvice();

    std::vector<int> advices; ///< n stands for the text "advice_n"

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(AdviceManager, (engine::Component), (advices), (), ())
};

} // namespace game
