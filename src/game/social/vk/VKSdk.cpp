/*
 * Binds the static facade to the Android implementation through one function-local static holder.
 */
#include "game/social/vk/VKSdk.h"

#include "engine/core/PerApp.h"
#include "game/social/vk/VkontakteAndroid.h"

namespace game::Vkontakte {

VkontakteBase& VKSdk::VkontakteImpl() {
    static engine::PerApp<VkontakteAndroid> instance;
    return *instance;
}

} // namespace game::Vkontakte
