#pragma once
#include <map>

#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/core/Routine.h"
#include "game/core/events/BusSubscriptions.h"
#include "game/core/scene/Singleton.h"

namespace game {

class MainMenuButtons;
enum class Tutorials : int;

/// Leads a new player through the tutorials in their order: it sends him to the training ground, makes the steps of the
/// current tutorial in the hangar, passes over what he has done already, and leaves when all is done. In the battle
/// tutorial one stands by only to hear of a skip.
class TutorialsController : public engine::Component, public Singleton<TutorialsController, SecondCopy::Replaces> {
public:
    bool isBattleTutorialOn = true;
    bool isHangarTutorialOn = true;
    engine::Ref<MainMenuButtons> mainMenuButtons;
    /// The inactive group of the steps that sell a vehicle. They stand in the scene, since they must be there when the
    /// shop is filled, and are woken in a visit that begins with their turn.
    engine::Ref<engine::SceneObject> vehicleSteps;

    /// The object that holds the steps of a tutorial, by its index.
    std::map<int, engine::Ref<engine::SceneObject>> tutorialGroups;

    /// Sets the current tutorial up; not before the player has accepted the agreement.
    void Init();

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(TutorialsController, (engine::Component),
                         (isBattleTutorialOn, isHangarTutorialOn, mainMenuButtons, vehicleSteps), (), ())

private:
    template <class T>
    static T& InstantiateTutorial(engine::SceneObject& holderTemplate, engine::SceneObject& group) {
        engine::SceneObject& copy = engine::Content::Instantiate(holderTemplate);
        T& step = copy.Add<T>();
        copy.SetParent(&group);
        return step;
    }
    /// The steps of a purchase in their order, and then the arrow that leads out of its shop.
    template <class... Steps>
    void CreatePurchaseSteps(Tutorials tutorial, const char* shopPage, engine::SceneObject& holderTemplate);
    static bool IsSatisfied(Tutorials tutorial);
    static void GoToTutorialMap();
    static void OnCamoBought();
    static void OnModuleBought();
    static void OnVehicleBought();
    static void OnBattleTutorSkip();

    void WakeVehicleSteps();
    engine::Routine SetUp();
    void CreateSteps(Tutorials tutorial, engine::SceneObject& holderTemplate);
    /// Null when the tutorial has its steps already.
    engine::SceneObject* NewGroup(Tutorials tutorial);

    BusSubscriptions bus;
};

} // namespace game
