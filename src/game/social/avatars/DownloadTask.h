#pragma once
#include "game/core/time/TasksSheduler.h"
#include "game/social/avatars/AvatarRecord.h"

namespace game::SocialNetworks::Avatars {

/// Asks the game's server where a user's picture is, and fetches it from there.
class DownloadTask : public Sheduler::Task {
public:
    static constexpr double TIME_LIMIT = 15; ///< real seconds for each of the two reads
    static constexpr std::size_t LONGEST_ADDRESS = 2048;

    /// The texture is null after a failure.
    using Completion = engine::Callback<const DownloadTask&, engine::Texture*>;
    DownloadTask(IAvatarRecord record, Completion onAvatarLoaded)
        : avatarRecord(std::move(record)), onAvatarLoaded(std::move(onAvatarLoaded)) {}

    engine::Routine Run() override;

    SocialPlatform Platform() const { return avatarRecord->Platform; }
    const std::string& Uid() const { return avatarRecord->Uid; }
    int Index() const { return avatarRecord->Index; }

private:
    IAvatarRecord avatarRecord; ///< keeps the slot in use
    Completion onAvatarLoaded;
};

} // namespace game::SocialNetworks::Avatars
