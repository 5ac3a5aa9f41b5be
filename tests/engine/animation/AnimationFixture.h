/*
 * Gives animation tests a component that records clip events, and short ways to build clips and
 * curves in code.
 */
#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentFixture.h"

/// Writes down the clip events that reach it.
class Listener : public engine::Component {
public:
    void OnStep(int leg) { heard += std::to_string(leg); }
    // Throws so that a test can see whether the events after it are still called.
    void OnFall() { throw std::runtime_error("fell"); }

    std::string heard;
    float height = 5;

    BOOST_DESCRIBE_CLASS(Listener, (Component), (height, OnStep, OnFall), (), ())
};

class AnimationFixture : public ContentFixture {
protected:
    AnimationFixture();

    // A straight line, with the same slope at both keys: Line(-30, 30, 1) rises by 60 a second.
    // The seconds divide, so they must be above 0.
    static engine::Curve Line(float from, float to, float seconds) {
        return engine::Curve({{0, from, {}, (to - from) / seconds}, {seconds, to, (to - from) / seconds, {}}});
    }
    static std::shared_ptr<engine::Clip> MakeClip(float length, bool loop, std::vector<engine::ClipTrack> tracks = {},
                                                  std::vector<engine::ClipEvent> events = {}) {
        return std::make_shared<engine::Clip>(engine::Clip{"", length, loop, {}, std::move(events), std::move(tracks)});
    }
};
