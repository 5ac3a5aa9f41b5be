#pragma once
#include <optional>

#include "engine/core/SceneObject.h"
#include "game/battle/ui/chat/BattleChatPanelItemData.h"

namespace game {

/// Keeps an object shown for as long as the last quick command of a player lives: over his vehicle, on the minimap, on
/// the radar. Without an object it does nothing.
class ChatMark {
public:
    void Show(const engine::Ref<engine::SceneObject>& object, const BattleChatPanelItemData& message) {
        data = message;
        if (object) object->SetActive(true);
    }
    /// Every frame.
    void Update(const engine::Ref<engine::SceneObject>& object) {
        if (data && !data->IsLive()) Hide(object);
    }
    void Hide(const engine::Ref<engine::SceneObject>& object) {
        data.reset();
        if (object) object->SetActive(false);
    }

private:
    std::optional<BattleChatPanelItemData> data;
};

} // namespace game
