#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class LabelLocalizationAgent;

/// The figures of all the player's battles, and the ways to achievements, rating and clans.
class Statistics : public engine::Component, public Singleton<Statistics, SecondCopy::Replaces> {
public:
    using Label = engine::Ref<engine::Ui2dTextMesh>;
    Label battlesCount = engine::needed;
    Label givenDamage = engine::needed;
    Label shoots = engine::needed;
    Label hits = engine::needed;
    Label accuracy = engine::needed;
    Label frags = engine::needed;
    Label mileage = engine::needed;
    Label deaths = engine::needed;
    engine::Ref<engine::SceneObject> btnAchievements, btnRating, btnOk, btnClans, btnStatistics;
    engine::Ref<engine::SceneObject> gameCenterButtonsWraper;        ///< the buttons of the device's game services
    std::vector<engine::Ref<LabelLocalizationAgent>> btnClansAgents; ///< none: that of the button's child "lblClans"
    std::vector<engine::Ref<engine::Ui2dSprite>> socialIcons;        ///< not read

    /// The figures stay as they are while the page is open.
    void ShowStatistics();
    void SetupButtons();
    void UpdateL10NAgents();
    static void CloseStatistics();
    static void OpenClansWebPageFromStatistics();

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Statistics, (engine::Component),
                         (battlesCount, givenDamage, shoots, hits, accuracy, frags, mileage, deaths, btnAchievements,
                          btnRating, btnOk, btnClans, btnStatistics, gameCenterButtonsWraper, btnClansAgents,
                          socialIcons, CloseStatistics, OpenClansWebPageFromStatistics),
                         (), ())

private:
    void OnClanChanged() { UpdateL10NAgents(); }
    void GameCenterDisabled();
};

} // namespace game
