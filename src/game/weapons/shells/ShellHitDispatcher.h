#pragma once
#include <map>
#include <tuple>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/core/scene/Singleton.h"
#include "game/data/catalogue/GunShellInfo.h"

namespace game {

/// Sums up the hits of this client's shells and tells each victim's owner at a fixed interval, so that rapid fire costs
/// few messages.
class ShellHitDispatcher : public engine::Component, public Singleton<ShellHitDispatcher, SecondCopy::LosesComponent> {
public:
    struct ShellHitInfo {
        int Damage = 0;
        int Hits = 0;
        engine::Vector3 LastHitPosition{0}; ///< in the victim's own space
        int ShellDistanceParam = 0;
    };

    static void AccumulateDamage(int victimId, int attackerId, int damage, const engine::Vector3& position,
                                 GunShellInfo::ShellType shellType, int shellDistanceParam);
    void SyncShellHits();

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ShellHitDispatcher, (engine::Component), (), (), ())

private:
    using Key = std::tuple<int /*attacker*/, int /*victim*/, GunShellInfo::ShellType>;

    static inline engine::PerApp<std::map<Key, ShellHitInfo>> pendingHits;
};

} // namespace game
