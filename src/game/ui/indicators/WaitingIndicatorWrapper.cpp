/*
 * Gives the spinner its picture at creation, from the custom path or else from a folder named
 * after the current interface.
 */
#include "game/ui/indicators/WaitingIndicatorWrapper.h"

#include "engine/content/Resources.h"
#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

void WaitingIndicatorWrapper::OnCreated() {
    const std::string path =
        customPath.empty() ? NameOf(GameFacts::CurInterface()) + "/Textures/WaitingIndicator" : customPath;
    if (const auto picture = Resources::Load<Texture>(path)) {
        circle->SetTexture(picture);
    } else {
        // The circle then keeps the texture it had.
        Log::Error("WaitingIndicatorWrapper. Can't find texture \"Assets/Resources/{}\"", path);
    }
}

} // namespace game
