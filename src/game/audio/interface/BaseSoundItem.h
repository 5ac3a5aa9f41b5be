#pragma once
#include "engine/ui2d/Ui2dItemControl.h"

namespace game {

/// Base of the components that make a clickable item sound.
class BaseSoundItem : public engine::Ui2dItemControl {
public:
    bool playOncePerActivation = false; ///< only the first click after each enabling sounds

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(BaseSoundItem, (engine::Ui2dItemControl), (playOncePerActivation), (), ())

protected:
    virtual void PlayClickSound() = 0;

private:
    void ReactOnClick();

    bool needPlay = true;
};

} // namespace game
