/*
 * Fills the window in a fixed order: texts, removal of the old picture, the new picture, the
 * text's place under it, the buttons, and last the measuring. The picture object is made anew for
 * a message and destroyed at the next fill or when the window is disabled, while the button
 * objects are reused.
 */
#include "game/services/notifications/NotificationWindow.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

using namespace engine;

NotificationWindow& NotificationWindow::Instantiate(NotificationWindow& original, SceneObject& parent) {
    NotificationWindow& window = Content::Instantiate(original, &parent);
    window.Object().name = "NotificationWindow";
    window.Object().SetLocalPosition(Vector3(0));
    return window;
}

void NotificationWindow::FillData(const NotificationModels::Notification& notification,
                                  const Callback<>& clickedAction) {
    lblHeader->SetText(notification.header);
    lblText->SetText(notification.text);
    RemoveSpriteCollection();
    // Remembered once, before a picture has moved the text; read again later, a shifted place
    // would pass for the original one.
    if (!textPlace) textPlace = lblText->Object().LocalPosition();
    Vector3 place = *textPlace;
    // A picture 200 high puts the text at y = -200, with x and z unchanged.
    if (notification.texture) place.y = -ShowPicture(notification.texture);
    lblText->Object().SetLocalPosition(place);
    ShowButtons(notification, clickedAction);
    Arrange();
}

void NotificationWindow::RemoveSpriteCollection() {
    if (sprBackground) Destroy(*sprBackground);
    sprBackground = nullptr;
}

float NotificationWindow::ShowPicture(const std::shared_ptr<Texture>& texture) {
    SceneObject& content = *scrollableArea->content;
    sprBackground = &HomeApp().Create("sprBackground", &content);
    sprBackground->SetLayer(content.Layer());
    auto& sprite = sprBackground->Add<Ui2dSprite>();
    sprite.anchor = Ui2dPoint::UpperLeft;
    sprite.sortingOrder = 101;

    const float room = backgroundLayout->upperRight.x;
    auto& picture = sprBackground->Add<Ui2dTextureSprite>();
    // With a room of 400, a texture 800 wide gets 2 pixels per unit and fills the room; one 200
    // wide stays at 1 and is not enlarged.
    picture.pixelsPerUnit = std::max(1.0f, static_cast<float>(texture->Width()) / room); // a wider one shrinks
    picture.SetTexture(texture);
    // The size is read after the texture is set. A room of 401 and a width of 200 give 100.5, cut
    // to 100 to stay on a whole unit.
    sprBackground->SetLocalPosition({std::trunc((room - sprite.Size().x) / 2), 0, 0});
    return sprite.Size().y;
}

void NotificationWindow::ShowButtons(const NotificationModels::Notification& notification,
                                     const Callback<>& clickedAction) {
    buttonsUniAligner->Clear();
    // Everything is switched off first because the loop below takes a switched-on button as
    // already used by this message: a second Close finds its button on and is skipped.
    for (const auto& each : windowButtons) each->Object().SetActive(false);
    std::vector<SceneObject*> shown;
    for (const NotificationModels::ActionButton& wanted : notification.buttons) {
        for (const auto& each : windowButtons) {
            if (each->button != wanted.button || each->Object().IsSwitchedOn()) continue;
            each->Setup(wanted, notification.id, clickedAction);
            each->Object().SetActive(true);
            shown.push_back(&each->Object());
        }
    }
    for (SceneObject* object : shown) {
        // Three buttons with a spacing of 25 get 25, 25 and 0 after them, so the row has no
        // trailing gap.
        const float after = object == shown.back() ? 0 : static_cast<float>(spaceBetweenButtons);
        if (auto* layout = object->Get<Ui2dLayout>()) {
            buttonsUniAligner->AddItem(layout, 0, after, -1);
        } else {
            buttonsUniAligner->AddItem(object->Get<Renderer>(), 0, after, -1);
        }
    }
}

void NotificationWindow::Arrange() {
    if (!Object().IsActive()) return;
    scrollableArea->SetValue(0);
    scrollableArea->SetContentLength(scrollableArea->MeasuredContentLength());
    if (scrollableArea->scrollBar) {
        scrollableArea->scrollBar->Object().SetActive(scrollableArea->ContentLength() >
                                                      scrollableArea->VisibleLength());
    }
    buttonsUniAligner->Align();
}

} // namespace game
