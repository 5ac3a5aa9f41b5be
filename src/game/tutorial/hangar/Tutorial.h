#pragma once
#include <optional>
#include <set>
#include <string>
#include <typeindex>

#include "engine/core/Routine.h"
#include "engine/value/Enum.h"
#include "game/audio/VoiceEventKey.h"
#include "game/core/events/BusSubscriptions.h"
#include "game/core/scene/Singleton.h"
#include "game/tutorial/hangar/TutorialHolder.h"

namespace game {

class MainMenuButtons;
class SpriteFromRes;
enum class Tutorials : int;

/// The hangar's pages on which steps show, by their names.
ENUM(TutorialPages, int, EnterName = 0, MainMenu = 1, Armory = 2, PatternShop = 3, VehicleShopWindow = 4, Reward = 5)

/// One step of the hangar's tutorials: the guide, a message and arrows, seen exactly while the step is active.
/// `TutorialsController` makes each on a holder of its own.
class Tutorial : public engine::Component, public Singleton<Tutorial, SecondCopy::Replaces> {
public:
    using CamAnchors = TutorialHolder::CamAnchors;
    using PartTask = engine::Task<engine::Ref<engine::SceneObject>>;
    /// The assets of the bundle "tutorials".
    ENUM_IN_CLASS(TutorTemplate, int, ArrowPointer = 0, CharacterFromRes = 1, TutorialMessage = 2, TutorialHolder = 3)

    static std::string GetHangarTemplatePath(TutorTemplate kind);

    int index = 0;    ///< of its tutorial
    std::string page; ///< on which it shows

    virtual bool IsActive() const;
    void SetParams(std::string newPage, int newIndex);

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Tutorial, (engine::Component), (index, page), (), ())

protected:
    /// Something that a step shows, and where.
    struct Part {
        TutorTemplate kind = TutorTemplate::ArrowPointer;
        CamAnchors anchor = CamAnchors::middleCenter; ///< its parent, unless `parent` is given
        engine::Vector3 eulerAngles{0};
        engine::Vector3 position{0};
        std::optional<float> yOffset{}; ///< the local y, in place of that of `position`
        float zyOffset = 5;             ///< the local z
        std::string partName{};
        bool isLocalizationNeeded = false; ///< its name is the key of its text
        engine::Ref<engine::SceneObject> parent{};
        bool isPositionLocal = false;
    };

    /// The guide is the one of the battle tutorial.
    virtual bool IsBattleTutor() const { return false; }
    virtual bool DidThisBefore() const { return false; }
    // Places, in units; y upwards.
    virtual float CharacterXOffset() const { return 58; }
    virtual float CharacterYOffset() const { return -820; }
    virtual float MessageXOffset() const { return -140; }
    virtual float MessageYOffset() const { return -27; }
    virtual float ArrowYOffset() const { return 175; }
    virtual float BackArrowXOffset() const { return 145; }
    virtual float BackArrowYOffset() const { return -145; }
    virtual float BuyBtnArrowXOffset() const { return 350; }
    virtual float BuyBtnArrowYOffset() const { return 40; }
    virtual CamAnchors CharacterAnchor() const { return CamAnchors::upperCenter; }
    virtual CamAnchors TutorialMessageAnchor() const { return CamAnchors::upperCenter; }
    virtual CamAnchors TutorialMainMenuArrowPointerAnchor() const { return CamAnchors::lowerCenter; }
    static float GetYPosCorrection(); ///< for screens that are taller than 16:9
    static const MainMenuButtons& MenuButtons();

    /// Once, when the hangar is ready. A step then names its tutorial and page, and refreshes.
    virtual void Init();
    virtual engine::Task<> InstantiateTutorialParts() = 0;
    virtual engine::Routine RefreshingRoutine();
    /// Completes the step's tutorial, if that is the current one.
    virtual void CloseTutorial();
    void Teach(Tutorials tutorial, TutorialPages onPage);
    void Refresh();

    // --- Parts. The result is none when one can't be made, which is logged
    PartTask InstantiateTutorialPart(Part part);
    /// The guide with a message, above `point` or else the button of the vehicle shop.
    PartTask InstantiateTutor(std::string messageKey, std::optional<engine::Vector3> point = {});
    PartTask InstantiateMenuArrow(engine::Ref<engine::SceneObject> button);

    /// A refresh that keeps panels of the hangar hidden while the step is active, and says its line the first time.
    engine::Routine RefreshOver(std::set<std::type_index> panels, std::optional<VoiceEventKey> voice = {});

    BusSubscriptions bus;
    engine::Ref<game::TutorialHolder> holder;
    bool didPlayVoice = false;

private:
    void SetCameraToAnchors();
    void SetupCharacterTexture(bool isBattle);
    void OnLanguageChange() { SetupCharacterTexture(IsBattleTutor()); }
    engine::SceneObject* Place(engine::SceneObject& copy, const Part& part);

    engine::Ref<SpriteFromRes> mainCharacterTexture;
    bool isInitialized = false;
};

} // namespace game
