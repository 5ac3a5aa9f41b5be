#pragma once
#include "game/weapons/consumables/ShieldBase.h"

namespace game {

class QualityCutter2;
class ShieldAnimator;

/// A robot's shield: a dome, in one of two qualities, that grows over it and shrinks away.
class ShieldZGM : public ShieldBase {
public:
    float appearingTime = 0; ///< seconds, for the way out too
    engine::Ref<QualityCutter2> shieldsQualityCutter = engine::needed;
    engine::Ref<ShieldAnimator> highQualityShield = engine::needed;
    engine::Ref<ShieldAnimator> lowQualityShield = engine::needed;

    BOOST_DESCRIBE_CLASS(ShieldZGM, (ShieldBase),
                         (appearingTime, shieldsQualityCutter, highQualityShield, lowQualityShield), (), ())

protected:
    bool Appear() override;
    void Disappearing() override;
    void OnOwnerKilled() override { DestroyShield(); }

private:
    void DestroyShield() { Abandon(); }

    engine::Ref<ShieldAnimator> activeShield;
};

} // namespace game
