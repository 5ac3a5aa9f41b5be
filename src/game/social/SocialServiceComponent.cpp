/*
 * Holds the lookups that the networks' services share: texts from the Localizer, group ids from
 * the server's options and the joining state from the profile. An empty group id means that there
 * is no group, and IsOffered relies on that.
 */
#include "game/social/SocialServiceComponent.h"

#include "game/core/json/JsonNumbers.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/rewards/AchievementsIds.h"
#include "game/social/SocialSettings.h"

namespace game {

// The item's id is itself the key of the text.
std::string SocialServiceComponent::GetPriceStringById(const std::string& itemId) { return Localizer::GetText(itemId); }

std::string SocialServiceComponent::GameGroupId(std::string_view network) {
    const auto group = GameData::socialGroups->find(network);
    // A network without an entry and a value that has no text form both end as an empty string.
    return group == GameData::socialGroups->end() ? "" : ToText(group->second).value_or("");
}

bool SocialServiceComponent::IsOffered(SocialPlatform platform) {
    const bool isVk = platform == SocialPlatform::Vkontakte, isOk = platform == SocialPlatform::Odnoklassniki;
    // Whatever is neither VK nor OK is looked up under "fb".
    return !GameGroupId(isVk ? "vk" : isOk ? "ok" : "fb").empty();
}

bool SocialServiceComponent::WasJoiningReported() {
    return std::ranges::count(*ProfileInfo::socialActivity, SocialAction::joined) > 0;
}

void SocialServiceComponent::ReportJoining() {
    // Without an instance the report is dropped.
    if (auto* settings = SocialSettings::Instance()) settings->ReportSocialActivity(SocialAction::joined);
}

std::string SocialServiceComponent::NewLevelText() { return Localizer::GetText("textNewLevel", ProfileInfo::Level()); }

std::string SocialServiceComponent::AchievementName(int achievement) {
    return engine::NameOf(static_cast<AchievementsIds::Id>(achievement));
}

} // namespace game
