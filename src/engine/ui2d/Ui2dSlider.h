#pragma once
#include "engine/ui2d/Ui2dItemControl.h"

namespace engine {

/// A thumb on a track that begins at this object. The finger on its item moves it.
class Ui2dSlider : public Ui2dItemControl {
public:
    float value = 0; ///< 0 to 1; written by `SetValue`
    Ref<SceneObject> thumb;
    float length = 100;      ///< of the track, units
    bool isVertical = false; ///< downwards; else to the right
    Call changeHandler;

    Event<Ui2dSlider&> OnChanged; ///< from a finger or code

    void SetValue(float newValue);

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Ui2dSlider, (Ui2dItemControl), (value, thumb, length, isVertical, changeHandler), (), ())

private:
    void FollowFinger();
    void PlaceThumb();
};

/// Shows and moves the place of a scroll area.
class Ui2dScrollBar : public Ui2dSlider {
public:
    Ui2dScrollBar() { isVertical = true; }

    BOOST_DESCRIBE_CLASS(Ui2dScrollBar, (Ui2dSlider), (), (), ())
};

} // namespace engine
