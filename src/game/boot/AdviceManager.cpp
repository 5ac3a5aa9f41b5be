#include "game/boot/AdviceManager.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "game/boot/Localizer.h"
#include "game/core/CollectionExtensions.h"
#include "game/data/GameData.h"

namespace game {

using namespace engine;

void AdviceManager::OnCreated() { *instance = this; }

void AdviceManager::OnStarted() {
    if (*GameData::instance) Object().SetParent(&(*GameData::instance)->Object());
}

void AdviceManager::OnDestroyed() {
    if (*instance == this) *instance = nullptr;
}

std::string AdviceManager::GetRandomAdvice() {
    if (*instance && !(*instance)->advices.empty()) {
        return Localizer::GetText(fmt::format("advice_{}", CollectionExtensions::GetRandomItem((*instance)->advices)));
    }
    Log::Error("Cant get advice, some var not defined. instance = {},advices = {}, advices.Count = 0,",
               *instance ? "AdviceManager" : "NULL", *instance ? "not null" : "NULL");
    return {};
}

} // namespace game
