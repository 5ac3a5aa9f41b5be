/*
 * Looks up a flag by the lower-case country code.
 */
#include "game/ui/sprites/CountryFlag.h"

#include "engine/text/Case.h"
#include "engine/ui2d/Ui2dSprite.h"

namespace game {

void ShowCountryFlag(engine::Ui2dSprite& flag, std::string_view countryCode) {
    const std::string name = engine::Lower(countryCode);
    // A sprite without a collection also gets "xx", since no name can be checked there.
    flag.SetSprite(flag.sprite.asset && flag.sprite.asset->Get(name) ? name : "xx");
}

} // namespace game
