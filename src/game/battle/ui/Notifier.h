#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/Singleton.h"
#include "game/data/BonusType.h"

namespace engine {
class AudioClip;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// The parts of the notice banner.
struct BonusNotify {
    engine::Ref<engine::Ui2dTextMesh> topText;
    engine::Ref<engine::Ui2dTextMesh> bottomText; ///< the amount
    engine::Ref<engine::Ui2dSprite> bottomSprite;
    engine::Ref<engine::SceneObject> instance; ///< the banner as a whole
    float disappearanceTime = 2;               ///< seconds

    void SetDescription(const std::string& text) const;
    void SetCount(const std::string& text) const;
    void SetSprite(const std::string& picture) const;

    BOOST_DESCRIBE_CLASS(BonusNotify, (), (topText, bottomText, bottomSprite, instance, disappearanceTime), (), ())
};

/// The banner that tells for a moment what the player has just got, and the warning of a vehicle that leaves the map.
/// Without a banner the static operations do nothing.
class Notifier : public engine::Component, public Singleton<Notifier, SecondCopy::Replaces> {
public:
    /// One kind of notice, or one icon of the effect panel.
    struct BonusData {
        std::string name;
        std::string locKey;
        std::string sprite;
        engine::Vector3 spriteScale{2, 2, 1};
        std::vector<engine::Ref<engine::SceneObject>> objectsToActivate;

        /// The last row of this name; null when there is none.
        static const BonusData* Find(std::span<const BonusData> rows, std::string_view name);

        BOOST_DESCRIBE_CLASS(BonusData, (), (name, locKey, sprite, spriteScale, objectsToActivate), (), ())
    };

    /// A picked-up bonus, with its sound.
    static void ShowBonus(BonusType bonusType, int amount);
    /// The row of this name, silently; parameter i stands for "%%i" in its text. An amount below 1 is not shown.
    static void ShowBonus(const std::string& bonusName, int amount, const std::vector<std::string>& locParameters = {});
    static void ShowBonus(const std::string& bonusName, const std::string& sprite, const std::string& topText,
                          int amount, const engine::Asset<engine::AudioClip>& audioClip);
    static void ShowOutOfMapNotify();
    static void StopOutOfMapNotify();

    BonusNotify bonusNotify;
    engine::Ref<engine::Ui2dTextMesh> outOfMapNotify;
    std::vector<BonusData> bonusesData;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Notifier, (engine::Component), (bonusNotify, outOfMapNotify, bonusesData), (), ())

private:
    static const BonusData* FindRow(const std::string& bonusName);
    void SetBannerShown(bool shown);
    void HideBanner();
    void OnWindowChangeVisibility(EventId id, const EventInfo* info);

    engine::RoutineHandle outOfMapRoutine;
};

} // namespace game
