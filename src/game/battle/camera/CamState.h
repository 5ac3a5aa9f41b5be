#pragma once

namespace game {

class BattleCamera;

/// What a battle camera is doing, and the motion of the camera that goes with it.
class CamState {
public:
    using Motion = void (BattleCamera::*)();

    /// Without a motion the camera rests.
    explicit CamState(BattleCamera& camera, Motion motion = nullptr) : camera(camera), motion(motion) {}

    void CamMotion() const {
        if (motion) (camera.*motion)();
    }

private:
    BattleCamera& camera;
    Motion motion;
};

} // namespace game
