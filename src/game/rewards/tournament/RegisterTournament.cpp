/*
 * Adds the two tournament windows to the engine's type registry, with the includes supplying
 * definitions of types that their headers only forward-declare.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/rewards/tournament/WeeklyAwards.h"
#include "game/rewards/tournament/WeeklyAwardsInfo.h"
#include "game/ui/layout/UniAlignerBase.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

void RegisterTournament(engine::Types& types) { types.Add<WeeklyAwards, WeeklyAwardsInfo>(); }

} // namespace game
