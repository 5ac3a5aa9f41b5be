/*
 * Splits what a shop panel can show into small abstract abilities, so that code holding a box by
 * its common base can ask for one at run time and pass over a box that lacks it. Activity, VIP
 * icon and background form the common base; price, old price, stats, progress and level are added
 * box by box.
 */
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

class IActionBox_SetupVipIcon {
public:
    virtual ~IActionBox_SetupVipIcon() = default;
    // May be null, which is what `ActionBoxBase` answers for a box without an icon.
    virtual engine::Ui2dSprite* VipIcon() const = 0;
    virtual void SetActiveVipIcon(bool en) = 0;
    virtual engine::Vector3 LocalPosVipIcon() const = 0;
    virtual void SetLocalPosVipIcon(const engine::Vector3& position) = 0;
};

class IActionBox_ResizeableBg {
public:
    virtual ~IActionBox_ResizeableBg() = default;
    virtual engine::Ui2dSprite* Bg() const = 0;
    virtual engine::Vector2 BgDimmensions() const = 0;
    virtual void SetBgDimmensions(const engine::Vector2& size) = 0;
};

class IActionBox_Base : public IActivatable, public IActionBox_SetupVipIcon, public IActionBox_ResizeableBg {};

class IActionBox_Price {
public:
    virtual ~IActionBox_Price() = default;
    virtual void SetPrice(const Price& price) = 0;
};

class IActionBox_OldPrice {
public:
    virtual ~IActionBox_OldPrice() = default;
    virtual void SetOldPrice(const Price& price) = 0;
};

class IActionBox_BonusStatsLabel {
public:
    virtual ~IActionBox_BonusStatsLabel() = default;
    virtual void SetStatsText(const std::string& text) = 0;
    // Measures the text that the label holds now, so the text has to be set first.
    virtual void ResizeBgByStatsLabel() = 0;
    // Works from the background's height, so it belongs after the resizing.
    virtual void MoveVipIconByBg() = 0;
};

/// Of a rent that runs.
class IActionBox_Progress {
public:
    virtual ~IActionBox_Progress() = default;
    virtual void SetProgressVal(float val) = 0;
    virtual void SetRemainingTimeText(const std::string& text) = 0;
};

class IActionBox_Inaccessible {
public:
    virtual ~IActionBox_Inaccessible() = default;
    virtual void SetLevel(const std::string& text) = 0;
};

} // namespace game
