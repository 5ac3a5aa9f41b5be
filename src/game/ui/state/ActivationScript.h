#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "game/ui/state/ActivationScriptBase.h"

namespace game {

/// Switches interface objects between visual states that content describes.
class ActivationScript : public ActivationScriptBase {
public:
    /// What a state makes of one object. What it leaves out stays as it is.
    struct ElementState {
        engine::Ref<engine::SceneObject> go;
        std::optional<bool> isActive;
        std::optional<std::string> text; ///< of a label; the picture's name for a sprite
        std::optional<engine::Color> color;
        std::optional<engine::Vector3> size; ///< of sliced sprites only
        std::optional<engine::Vector3> localPosition;
        std::optional<engine::Vector3> localRotation; ///< degrees
        std::optional<engine::Vector3> localScale;

        BOOST_DESCRIBE_CLASS(ElementState, (),
                             (go, isActive, text, color, size, localPosition, localRotation, localScale), (), ())
    };
    struct ElementStateArray {
        std::string description;
        std::vector<ElementState> elementsArray;

        BOOST_DESCRIBE_CLASS(ElementStateArray, (), (description, elementsArray), (), ())
    };

    std::vector<ElementStateArray> states;
    int activeState = 1; ///< that `SetActivated(true)` chooses
    int inactiveState = 0;
    int initState = 0;

    bool Activated() const override { return State() == activeState; }
    void SetActivated(bool activated) override;
    /// A number without a state changes nothing.
    void SetState(int newState) override;
    /// The state's description, or its number.
    std::string StateString() const;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ActivationScript, (ActivationScriptBase), (states, activeState, inactiveState, initState), (),
                         ())

private:
    void Init();
    void UpdateStateObjects();
    bool isInited = false;
};

} // namespace game
