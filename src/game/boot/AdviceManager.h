#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace game {

/// The advice texts that the splash screen shows while scenes load. On the template "Advices"; lives for the whole run.
class AdviceManager : public engine::Component {
public:
    static bool HasInstance() { return static_cast<bool>(*instance); }
    /// One of the texts, in the game's language.
    static std::string GetRandomAdvice();

    std::vector<int> advices; ///< n stands for the text "advice_n"

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(AdviceManager, (engine::Component), (advices), (), ())

private:
    static inline engine::PerApp<engine::Ref<AdviceManager>> instance;
};

} // namespace game
