/*
 * Hands the four rewards components to the engine's type registry in a single call, which takes
 * their complete class definitions, hence the includes.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/rewards/Achievments.h"
#include "game/rewards/BgChanger.h"
#include "game/rewards/LevelUpAward.h"
#include "game/rewards/RateThisGame.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

void RegisterRewards(engine::Types& types) { types.Add<Achievments, BgChanger, LevelUpAward, RateThisGame>(); }

} // namespace game
