#pragma once
#include <vector>

#include "engine/ui2d/Ui2dSlider.h"
#include "engine/ui2d/Ui2dStretchable.h"

namespace engine {

struct Quad;

/// A window on a longer content, which fingers and a scroll bar move. Its background item also gets `OnDown` and
/// `OnRelease` of touches that start on items inside. The view begins at its object; what of the content lies before or
/// behind it is neither drawn nor touched.
class Ui2dScrollArea : public Component, public Ui2dStretchable {
public:
    // A touch that moves further clicks nothing. Units; a fingertip rolls while it taps.
    static constexpr float SWIPE_DISTANCE = 24;
    static constexpr float MOUSE_SWIPE_DISTANCE = 10;

    Ref<SceneObject> content; ///< moved by scrolling; replaced by `SetContent`
    Ref<Ui2dItem> backgroundItem;
    Ref<Ui2dScrollBar> scrollBar;
    float visibleLength = 0; ///< units
    float contentLength = 0; ///< units; written by `SetContentLength`
    bool isVertical = true;

    Event<Ui2dScrollArea&> OnScroll;

    /// 0 to 1; 0 while the content is no longer than the view.
    float Value() const { return value; }
    /// Moves the content at once.
    void SetValue(float newValue);
    void SetContentLength(float length);
    float VisibleLength() const { return visibleLength; }
    float ContentLength() const { return contentLength; }
    /// From the start of the content to the end of what is shown in it.
    float MeasuredContentLength() const;
    /// The old one returns to its place.
    void SetContent(SceneObject* newContent);
    /// Until the item events of the frame are over in which the finger lifts.
    bool IsSwiping() const { return isSwiping; }

    /// Cuts the quads from `first` on, which `object` has drawn, to the views of all areas that scroll it.
    static void Clip(const SceneObject& object, std::vector<Quad>& quads, std::size_t first);
    /// Whether a point of the world lies outside the view of an area that scrolls `object`.
    static bool IsClippedAt(const SceneObject& object, const Vector3& point);

    void OnCreated() override;
    void OnDisabled() override;
    void Stretch(const Vector3& lowerLeft, const Vector3& upperRight) override;

    BOOST_DESCRIBE_CLASS(Ui2dScrollArea, (Component),
                         (content, backgroundItem, scrollBar, visibleLength, contentLength, isVertical), (), ())

private:
    friend class Ui2dTouches;

    /// False when another finger moves it already.
    bool BeginTouch(int byFinger, const Vector3& point);
    /// Whether the touch is a swipe by now.
    bool MoveTouch(int byFinger, const Vector3& point);
    void EndTouch(int byFinger);

    float Range() const { return std::max(contentLength - visibleLength, 0.0f); }
    /// The nearest one that scrolls this object and has a view; null when there is none.
    static const Ui2dScrollArea* Around(const SceneObject& object);
    float Along(const Vector3& point) const; ///< units from the start of the view
    bool Cut(Quad& quad) const;              ///< false when nothing is left
    void PlaceContent();
    void FollowBar();

    float value = 0;
    Ref<SceneObject> placed;   ///< the content whose place is known
    Vector3 contentStart{};    ///< where the content stands at value 0
    std::optional<int> finger; ///< that moves the content
    bool isSwiping = false;
    Vector3 touchStart{};
    Vector3 swipeStart{}; ///< where the finger was last while it could still be a tap
    float valueAtSwipe = 0;
};

} // namespace engine
