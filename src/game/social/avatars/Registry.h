#pragma once
#include <deque>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"
#include "game/social/avatars/AvatarRecord.h"

namespace game::Sheduler {
class TasksSheduler;
} // namespace game::Sheduler

namespace game::SocialNetworks::Avatars {

class DownloadTask;

/// One slot of the atlas.
struct RegistryRecord {
    int index = 0;
    std::string name; ///< of its sprite
    int x = 0;        ///< column
    int y = 0;        ///< row, from the top
    bool loaded = false;
    std::string uid = {};
    SocialPlatform platform = SocialPlatform::Undefined;
    std::weak_ptr<const AvatarRecord> extRec = {};
    std::deque<AvatarCallback> subscribers = {}; ///< wait for its download

    bool IsUsed() const { return !extRec.expired(); }
    IAvatarRecord GetAvatarRecord(const engine::Asset<engine::Ui2dCollection>& collection);
};

/// Keeps the pictures that players have on their social networks in one atlas, and downloads those that it lacks.
class Registry : public engine::Component, public Singleton<Registry, SecondCopy::LosesObject> {
public:
    /// Made at first use; it lives on when the scene changes.
    static Registry& Instance();

    /// Answers inside this call when the picture is there or no slot is free.
    void GetAvatar(SocialPlatform platform, const std::string& uid, const AvatarCallback& callback);
    int FindAvatar(SocialPlatform platform, const std::string& uid) const; ///< -1: in no slot
    int FindFreePlace() const;                                             ///< the highest one; -1: none

    int AvatarSize() const { return avatarSize; }
    int AtlasSize() const { return atlasSize; }
    const engine::Asset<engine::Ui2dCollection>& Collection() const { return spriteCollection; }

    int avatarSize = 50; ///< pixels
    int atlasSize = 512;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(Registry, (engine::Component), (avatarSize, atlasSize), (), ())

private:
    void OnAvatarLoaded(const DownloadTask& task, engine::Texture* texture);
    void Notify(const DownloadTask& task, bool success);

    std::shared_ptr<engine::Texture> atlas;
    engine::Asset<engine::Ui2dCollection> spriteCollection;
    std::vector<RegistryRecord> atlasIndex;
    engine::Ref<Sheduler::TasksSheduler> sheduler;
};

} // namespace game::SocialNetworks::Avatars
