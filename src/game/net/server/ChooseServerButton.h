/*
 * Declares the entry for one server region and the small indicator that turns its ping into a
 * state. The entry is given its server and owner through `Initialize`, measures on its own in a
 * private task, and then updates its labels and the indicator and tells the owner. Its parts are
 * described members, while the server, the owner and the ping are private and belong to the run.
 */
#pragma once
#include "game/net/server/Deployment.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class ActivationScript;
class ServerChooser;

/// How good a connection is, by its ping in milliseconds.
class PingIndicator : public engine::Component {
public:
    void SetPing(int ping);

    engine::Ref<ActivationScript> helper = engine::needed; ///< states: 0 unknown, 1 good, 2 normal, 3 bad
    // Tested before `pingNormal`, so it has to be the smaller of the two, or state 2 is never
    // reached.
    int pingGood = 100;
    int pingNormal = 250;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(PingIndicator, (engine::Component), (helper, pingGood, pingNormal), (), ())

private:
    // Stays 0 until the first `SetPing`.
    int state = 0;
};

/// One region in the window of the server choice.
class ChooseServerButton : public engine::Component, public IItem {
public:
    // Far above a real ping, so that a server not measured loses when the lowest is looked for.
    static constexpr int UNKNOWN_PING = 999999;

    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    // Tells entries apart only while no two of them share a region.
    std::string GetUniqId() const override { return engine::NameOf(server.region); }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override {}

    void OnClick();
    void SetIsRecommended(bool recommended);
    int Ping() const { return ping; } ///< milliseconds

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblServerName = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblPing = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblPingVal = engine::needed;
    engine::Ref<ActivatedUpDownButton> recommendedDisabler = engine::needed;
    engine::Ref<ActivatedUpDownButton> infoReceivedActivator = engine::needed;
    engine::Ref<PingIndicator> pingIndicator = engine::needed;

    // `OnClick` stands among the fields so that reflection finds the method by its name too.
    BOOST_DESCRIBE_CLASS(ChooseServerButton, (engine::Component),
                         (sizeBg, lblServerName, lblPing, lblPingVal, recommendedDisabler, infoReceivedActivator,
                          pingIndicator, OnClick),
                         (), ())

private:
    engine::Task<> MeasurePing();

    Http::Server server;
    // May stay unset, so test it before each use.
    engine::Ref<ServerChooser> chooser;
    int ping = UNKNOWN_PING;
};

} // namespace game
