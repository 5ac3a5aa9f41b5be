#pragma once
#include "app/ground/Walker.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace ground {

/// Walks the figure beside it from goal to goal, round whatever is in the way by then. Dots show its path.
class Seeker : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> goals;
    float searchInterval = 0.3f; ///< seconds
    engine::Asset<engine::Mesh> dot;
    engine::Asset<engine::Material> dotPaint;

    int GoalsReached() const { return goalsReached; }

    void OnStarted() override { Every(0, searchInterval, engine::On<&Seeker::Search>(this)); }
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override { Object().Get<Walker>()->Go(engine::Vector3(0)); }

    BOOST_DESCRIBE_CLASS(Seeker, (Component), (goals, searchInterval, dot, dotPaint), (), ())

private:
    void Search();

    engine::NavPath path;
    std::size_t nextCorner = 0;
    int goalsReached = 0;
};

} // namespace ground
