#pragma once
#include "game/tools/clipmaker/ClipMakerEditorContracts.h"
#include "game/tools/clipmaker/Playable.h"

namespace game {

class PointsManager;

/// One scene of a recording: it plays the paths below it side by side, then hands over to the next clip.
class SceneClip : public Playable {
public:
    int Order = 0;                                        ///< lower ones play first
    std::string Name;                                     ///< not read
    std::string Description;                              ///< not read
    StatusSelected statusSelected = StatusSelected::None; ///< not read

    void StartPlay() { playing = allowedPlay = true; }

    /// Its paths that are not looped.
    std::int16_t Play() override;
    std::int16_t PercentPlay() const override;
    /// Also waits for the first pass of looped paths, and for paths that are switched off.
    bool Complete() const override;
    void SetHidden(bool value) override;

    void OnCreated() override;
    void OnStarted() override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(SceneClip, (Playable), (Order, Name, Description, statusSelected), (), ())

protected:
    void EndPlay() { playing = false; }

private:
    std::vector<PointsManager*> Paths() const;

    engine::Ref<SceneClip> prevScene;
    engine::Ref<SceneClip> nextScene;
};

} // namespace game
