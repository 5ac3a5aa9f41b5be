#pragma once
#include "engine/content/Describe.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// The page that greets a player after the battle tutorial. It pays nothing: it shows the money that he starts with.
class Reward : public HangarPage, public Singleton<Reward, SecondCopy::Replaces> {
public:
    engine::Ref<engine::Ui2dTextMesh> lblGold = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblSilver = engine::needed;

    /// Only when the reward is the current tutorial.
    void PopUpRewardWindowShow();
    void BtnOK();

    void Create() override { ClaimInstance(); }
    void Destroy() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(Reward, (HangarPage), (lblGold, lblSilver, BtnOK), (), ())
};

} // namespace game
