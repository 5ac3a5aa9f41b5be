#pragma once
#include "engine/math/Vectors.h"
#include "game/core/scene/Singleton.h"
#include "game/services/notifications/NotificationWindowButton.h"

namespace engine {
class Ui2dLayout;
class Ui2dScrollArea;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class UniAlignerBase;

/// Shows one message: its title, its picture above its text in a scroll area, and its buttons in a row.
class NotificationWindow : public engine::Component, public Singleton<NotificationWindow, SecondCopy::Replaces> {
public:
    static NotificationWindow& Instantiate(NotificationWindow& original, engine::SceneObject& parent);

    /// Of two buttons of one kind the first is shown.
    void FillData(const NotificationModels::Notification& notification, const engine::Callback<>& clickedAction);
    /// Frees the picture.
    void RemoveSpriteCollection();

    engine::Ref<engine::Ui2dTextMesh> lblHeader = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblText = engine::needed;
    engine::Ref<engine::Ui2dScrollArea> scrollableArea = engine::needed;
    engine::Ref<engine::Ui2dLayout> backgroundLayout = engine::needed; ///< as wide as the scroll area
    int spaceBetweenButtons = 25;
    std::vector<engine::Ref<NotificationWindowButton>> windowButtons; ///< one of each kind
    engine::Ref<UniAlignerBase> buttonsUniAligner = engine::needed;

    void OnCreated() override { ClaimInstance(); }
    void OnEnabled() override { Arrange(); }
    void OnDisabled() override { RemoveSpriteCollection(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(NotificationWindow, (engine::Component),
                         (lblHeader, lblText, scrollableArea, backgroundLayout, spaceBetweenButtons, windowButtons,
                          buttonsUniAligner),
                         (), ())

private:
    float ShowPicture(const std::shared_ptr<engine::Texture>& texture); ///< its height
    void ShowButtons(const NotificationModels::Notification& notification, const engine::Callback<>& clickedAction);
    /// Only what is shown can be measured, and the window is filled before its page opens.
    void Arrange();

    engine::Ref<engine::SceneObject> sprBackground;
    std::optional<engine::Vector3> textPlace; ///< without a picture
};

} // namespace game
