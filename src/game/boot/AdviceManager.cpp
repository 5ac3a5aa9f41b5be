/*
 * Picks a random number from a list and returns the localized text for it. The static getter works
 * on the instance claimed at creation, so before that, or with an empty list, it logs an error and
 * returns an empty string.
 */
#include "game/boot/AdviceManager.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"

namespace game {

using namespace engine;

void AdviceManager::OnCreated() { ClaimInstance(); }

void AdviceManager::OnStarted() {
    if (GameData::Instance()) Object().SetParent(&GameData::Instance()->Object());
}

void AdviceManager::OnDestroyed() { ReleaseInstance(); }

std::string AdviceManager::GetRandomAdvice() {
    if (*instance && !(*instance)->advices.empty()) {
        // An entry of 3 asks for the text "advice_3".
        return Localizer::GetText(fmt::format("advice_{}", CollectionExtensions::GetRandomItem((*instance)->advices)));
    }
    Log::Error("Cant get advice, some var not defined. instance = {},advices = {}, advices.Count = 0,",
               *instance ? "AdviceManager" : "NULL", *instance ? "not null" : "NULL");
    return {};
}

} // namespace game
