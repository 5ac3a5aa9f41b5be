#pragma once
#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game::Http {
class Response;
} // namespace game::Http

namespace game {

class ScoresController;

/// Makes the leaderboard box when the hangar has started, and fetches its boards: again when the player's clan changes.
class ScoresManager : public engine::Component, public Singleton<ScoresManager, SecondCopy::Replaces> {
public:
    /// The reply holds all boards. When it fails, the next request follows after a pause.
    void SaveScoresToServer();

    engine::Template<ScoresController> scoresTemplate = engine::needed;
    engine::Ref<engine::SceneObject> templateContainer = engine::needed;
    engine::Ref<engine::SceneObject> scoresBoxWrapper; ///< set in content when the container holds a box already

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ScoresManager, (engine::Component), (scoresTemplate, templateContainer, scoresBoxWrapper), (),
                         ())

private:
    void Init();
    void OnClanChanged();
    /// One request at a time, and none while the boards of the last one are built.
    engine::Task<> LoadBoards();
    void TakeBoards(const Http::Response& response);

    engine::Ref<ScoresController> controller;
    bool areBoardsDue = false;
    engine::RoutineHandle loading, building;
};

} // namespace game
