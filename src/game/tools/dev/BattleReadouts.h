#pragma once
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

/// The ping to the room server, each second, in development builds only.
class PingShow : public engine::Component {
public:
    engine::Ref<engine::Ui2dTextMesh> textMesh = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(PingShow, (engine::Component), (textMesh), (), ())

private:
    void Show();
};

/// How far the player's vehicle has gone, on the label of its own object.
class Odometer : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Odometer, (engine::Component), (), (), ())

private:
    engine::Ref<engine::Ui2dTextMesh> textMesh;
};

} // namespace game
