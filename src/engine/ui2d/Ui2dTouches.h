#pragma once
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/Service.h"
#include "engine/input/DeviceEvent.h"

namespace engine {

class Camera;
class Devices;
class Ui2dItem;
class Ui2dScrollArea;

/// Finds the interface item below each finger and tells it what happens. It works right behind the devices; a service
/// that reads pressed items in the same step uses this one in its constructor.
class Ui2dTouches : public Service {
public:
    Ui2dTouches();

    // Of the current App.
    static bool IsMultiTouch();
    static void SetMultiTouch(bool on); ///< off: only the first finger counts
    static bool IsInputOn();
    static void SetInputOn(bool on); ///< off: what is pressed is let go, without a click

    /// The item nearest to the uppermost interface camera that sees one there; of equally near ones that with the
    /// higher sorting order, then the one shown last. Pixels.
    Ui2dItem* ItemAt(const Vector2& position) const { return Find(position).item; }
    /// Whether a press would be the second one of a double click, and meant for something else: the item there has
    /// appeared since the first one. Such a press reaches nothing.
    bool IsTooSoonFor(const Vector2& position) const;

    void OnInput() override;

private:
    friend class Ui2dItem;

    struct Found {
        Ui2dItem* item = nullptr;
        Camera* camera = nullptr;
    };
    struct Press {
        double time = -1; ///< real seconds; -1 for one that reaches nothing
        Vector2 position{0};
        Ref<Ui2dItem> item; ///< none beside all of them
        bool isByFinger = false;
        /// The item was switched off since: it counts as another one when it is on again. A hidden one is forgotten.
        bool isItemOff = false;
    };
    /// One finger that is down and counts.
    struct Hold {
        int finger;
        Press press;
        Ref<Ui2dItem> item;
        Ref<Camera> camera;
        Ref<Ui2dScrollArea> area; ///< in which the item lies
        Ref<Ui2dItem> background; ///< of that area, unless it is the item itself
    };

    void Add(Ui2dItem& item);
    void Remove(Ui2dItem& item);
    /// `evenOff` is found also while it is switched off.
    Found Find(const Vector2& position, Ui2dItem* evenOff = nullptr) const;

    void Begin(const Touch& touch);
    void Move(const Touch& touch, const Hold& hold);
    void End(const Touch& touch, const Hold& hold);
    void LetGo(std::size_t keptHolds);
    void Hover();
    void TurnWheel(int notches);

    Devices& devices;
    std::vector<Ui2dItem*> items; ///< running ones, in the order in which they were enabled
    std::vector<Hold> holds;
    /// Of the last click, which can be the first of a double one.
    Press lastClick;
    Ref<Ui2dItem> hovered;
    bool isMultiTouch = true;
    bool isInputOn = true;
};

} // namespace engine
