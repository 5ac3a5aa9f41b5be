#pragma once
#include <string>
#include "engine/math/Vectors.h"
#include "game/data/Price.h"
#include "game/ui/state/IActivatable.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

// What an action box can show. Each box has a combination of these.

class IActionBoxBase : public IActivatable {
public:
    virtual engine::Ui2dSprite* VipIcon() const = 0;
    virtual void SetActiveVipIcon(bool en) = 0;
    virtual engine::Vector3 LocalPosVipIcon() const = 0;
    virtual void SetLocalPosVipIcon(const engine::Vector3& position) = 0;

    virtual engine::Ui2dSprite* Bg() const = 0;
    virtual engine::Vector2 BgDimmensions() const = 0;
    virtual void SetBgDimmensions(const engine::Vector2& size) = 0;
};

class IActionBoxPrice {
public:
    virtual ~IActionBoxPrice() = default;
    virtual void SetPrice(const Price& price) = 0;
};

class IActionBoxOldPrice {
public:
    virtual ~IActionBoxOldPrice() = default;
    virtual void SetOldPrice(const Price& price) = 0;
};

class IActionBoxBonusStatsLabel {
public:
    virtual ~IActionBoxBonusStatsLabel() = default;
    virtual void SetStatsText(const std::string& text) = 0;
    virtual void ResizeBgByStatsLabel() = 0;
    virtual void MoveVipIconByBg() = 0;
};

/// Of a rent that runs.
class IActionBoxProgress {
public:
    virtual ~IActionBoxProgress() = default;
    virtual void SetProgressVal(float val) = 0;
    virtual void SetRemainingTimeText(const std::string& text) = 0;
};

class IActionBoxInaccessible {
public:
    virtual ~IActionBoxInaccessible() = default;
    virtual void SetLevel(const std::string& text) = 0;
};

} // namespace game
