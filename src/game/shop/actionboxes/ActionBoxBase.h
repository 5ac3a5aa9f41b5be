#pragma once
#include "engine/core/Component.h"
#include "game/shop/actionboxes/ActionBoxInterfaces.h"

namespace game {

/// A panel that says what can be done with the selected item of a shop. By itself it is only shown.
class ActionBoxBase : public engine::Component, public IActionBox_Base {
public:
    /// One that is shown already is enabled anew.
    void SetActive(bool en) final;
    bool IsActive() const final;

    engine::Ui2dSprite* VipIcon() const override { return nullptr; }
    void SetActiveVipIcon(bool en) override;
    engine::Vector3 LocalPosVipIcon() const final;
    void SetLocalPosVipIcon(const engine::Vector3& position) final;

    engine::Ui2dSprite* Bg() const override { return nullptr; } ///< sliced or tiled
    engine::Vector2 BgDimmensions() const final;
    void SetBgDimmensions(const engine::Vector2& size) final;

    BOOST_DESCRIBE_CLASS(ActionBoxBase, (engine::Component), (), (), ())
};

} // namespace game
