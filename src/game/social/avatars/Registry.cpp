/*
 * Shares one atlas texture of equal square slots among the users' pictures. GetAvatar answers at
 * once from a loaded slot, joins the waiters of a slot still loading, or takes a free slot and
 * schedules a DownloadTask, whose result OnAvatarLoaded copies into the atlas before Notify
 * answers the waiters. A slot is in use while somebody holds its AvatarRecord, which the slot
 * itself knows only through a weak pointer.
 */
#include "game/social/avatars/Registry.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/MiscTools.h"
#include "game/social/avatars/DownloadTask.h"

namespace game::SocialNetworks::Avatars {

using namespace engine;

void AvatarRecord::ShowOn(Ui2dSprite& sprite) const { sprite.SetSprite(Collection, Collection->sprites[Index].name); }

IAvatarRecord RegistryRecord::GetAvatarRecord(const Asset<Ui2dCollection>& collection) {
    // All holders share one record; with a second one, the slot could count as free while the
    // first was still held.
    if (IsUsed()) return extRec.lock();
    auto record = std::make_shared<const AvatarRecord>(AvatarRecord{collection, index, uid, platform});
    extRec = record;
    return record;
}

Registry& Registry::Instance() {
    if (!HasInstance()) App::Current().Create("AvatarsRegistry").Add<Registry>();
    return **instance;
}

void Registry::OnCreated() {
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object().Root());

    atlas = std::make_shared<Texture>(atlasSize, atlasSize, Texture::Format::RGB24);
    // With the defaults, 512 / 50 gives 10 slots a side, 100 in all, and 12 pixels are left over.
    // Column 2, row 3 gets index 2 * 10 + 3 = 23 and the name 3_4. The index must equal the
    // position in atlasIndex, which is subscripted with it.
    const int perSide = atlasSize / avatarSize;
    std::vector<Ui2dCollection::Sprite> sprites;
    for (int x = 0; x < perSide; ++x) {
        for (int y = 0; y < perSide; ++y) {
            const std::string name = fmt::format("{}_{}", x + 1, y + 1);
            atlasIndex.push_back({x * perSide + y, name, x, y});
            sprites.push_back({name, Vector2(x * avatarSize, y * avatarSize), Vector2(avatarSize, avatarSize)});
        }
    }
    spriteCollection = Ui2dCollection::Make(atlas, std::move(sprites));

    sheduler = Object().Get<Sheduler::TasksSheduler>();
    if (sheduler) return;
    sheduler = &Sheduler::TasksSheduler::Create(Object());
    sheduler->maxParallelTasks = 2;
}

void Registry::GetAvatar(SocialPlatform platform, const std::string& uid, const AvatarCallback& callback) {
    // Empty slots are of this platform too, and nothing would ever answer those who wait there.
    if (platform == SocialPlatform::Undefined) return callback(false, nullptr);

    if (const int found = FindAvatar(platform, uid); found >= 0) {
        RegistryRecord& slot = atlasIndex[found];
        if (slot.loaded) return callback(true, slot.GetAvatarRecord(spriteCollection));
        return slot.subscribers.push_back(callback);
    }
    const int place = FindFreePlace();
    if (place < 0) {
        Log::Warning("Avatars atlas overload");
        return callback(false, nullptr);
    }
    RegistryRecord& slot = atlasIndex[place];
    // The record copies uid and platform when it is made, so they must be set before
    // GetAvatarRecord is called below.
    slot.uid = uid;
    slot.platform = platform;
    slot.loaded = false;
    slot.subscribers.push_back(callback);
    sheduler->Shedule(
        std::make_shared<DownloadTask>(slot.GetAvatarRecord(spriteCollection), On<&Registry::OnAvatarLoaded>(this)));
}

int Registry::FindAvatar(SocialPlatform platform, const std::string& uid) const {
    for (const RegistryRecord& slot : atlasIndex) {
        if (slot.platform == platform && slot.uid == uid) return slot.index;
    }
    return -1;
}

int Registry::FindFreePlace() const {
    // An unused slot keeps its uid and picture, so FindAvatar can still find it until its place is
    // taken.
    const auto slot = std::find_if_not(atlasIndex.rbegin(), atlasIndex.rend(), std::mem_fn(&RegistryRecord::IsUsed));
    return slot == atlasIndex.rend() ? -1 : slot->index;
}

void Registry::OnAvatarLoaded(const DownloadTask& task, Texture* texture) {
    if (!texture || MiscTools::isErrorImage(texture)) return Notify(task, false);
    if (texture->Width() != avatarSize || texture->Height() != avatarSize) texture->Resize(avatarSize, avatarSize);

    RegistryRecord& slot = atlasIndex[task.Index()];
    slot.loaded = true;
    // Slots count rows from the top, Copy from the bottom: row 0 goes to 512 - 50 = 462, row 9 to
    // 12.
    atlas->Copy(*texture, 0, 0, avatarSize, avatarSize, slot.x * avatarSize, atlasSize - (slot.y + 1) * avatarSize);
    atlas->Apply();
    Notify(task, true);
}

void Registry::Notify(const DownloadTask& task, bool success) {
    RegistryRecord& slot = atlasIndex[task.Index()];
    if (!success) {
        slot.platform = SocialPlatform::Undefined;
        slot.uid.clear();
    }
    try {
        // The waiters are moved out first, because a callback may call GetAvatar and add to a
        // slot's list while this loop runs.
        for (const AvatarCallback& callback : std::exchange(slot.subscribers, {})) {
            callback(success, slot.GetAvatarRecord(spriteCollection));
        }
    } catch (...) {
        LogCaught("avatar callback");
    }
}

} // namespace game::SocialNetworks::Avatars
