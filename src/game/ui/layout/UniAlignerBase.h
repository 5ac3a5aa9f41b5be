#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class Renderer;
class Ui2dLayout;
} // namespace engine

namespace game {

class StateEventSender;

/// Places interface objects one after another.
class IAligner {
public:
    virtual ~IAligner() = default;
    virtual void Align() = 0;
    /// -1 appends. It is placed by the next alignment.
    virtual void AddItem(engine::Renderer* renderer, float paddingBefore, float paddingAfter, int position) = 0;
    virtual std::vector<engine::SceneObject*> GetItemsList() const = 0;
    virtual bool IsVertical() const = 0;
    virtual void Clear() = 0;
};

/// Aligns again whenever an item is switched on or off, or its text changes.
class UniAlignerBase : public engine::Component, public IAligner {
public:
    using IAligner::AddItem;
    virtual void AddItem(engine::Ui2dLayout* layout, float paddingBefore, float paddingAfter, int position) = 0;

    void OnEnabled() override;
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(UniAlignerBase, (engine::Component), (), (), ())

protected:
    /// Follows the object being switched on and off; once, however often it is called.
    void AddPanelButtonSubscription(engine::SceneObject& object);

private:
    void OnItemChanged();
};

} // namespace game
