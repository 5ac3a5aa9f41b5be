/*
 * Fills the header shared by the leaderboard windows, adapts the window's height to it, and posts
 * a screenshot. ShowHeader composes the title and then calls Shorten, which remembers the present
 * reduction so that one window can show different areas in turn.
 */
#include "game/rewards/tournament/BoardWindow.h"

#include "engine/render/Texture.h"
#include "engine/text/Case.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/localization/Localizer.h"
#include "game/social/SocialSettings.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

using namespace engine;

void BoardWindow::ShowHeader(Ui2dTextMesh& title, const std::string& area, const std::string& areaName,
                             float rowHeight) {
    const bool isWide = Lower(area) == "world" || Lower(area) == "clans";
    const bool isFriends = area == "friends";
    const bool hasName = !isWide && !isFriends;
    // For "region" the key is "WeeklyAwardAreaRegion". The area must not be empty, since substr(1)
    // would throw.
    const std::string areaKey = "WeeklyAwardArea" + Upper(area.substr(0, 1)) + area.substr(1);
    std::string text = isFriends ? Localizer::GetText("lblStatsFriends")
                                 : Localizer::GetText("lblWeeklyAwardArea", Localizer::GetText(areaKey));
    if (regionLabel) {
        regionLabel->SetText(hasName ? areaName : "");
    } else if (hasName) {
        text += "\n" + areaName;
    }
    title.SetText(text);
    Shorten(isWide ? rowHeight : 0);
}

/// The window stays in the middle of the screen.
void BoardWindow::Shorten(float by) {
    if (!layoutToBeResized) return;
    // Only the difference to the former reduction is applied. From 0 to 85 the change is 85, a
    // second call with 85 changes nothing, and a return to 0 gives -85.
    const float change = by - std::exchange(shortenedBy, by);
    SceneObject& window = layoutToBeResized->Object();
    layoutToBeResized->Reshape({0, change, 0}, {});
    window.SetLocalPosition(window.LocalPosition() - Vector3(0, change / 2, 0));
}

void BoardWindow::Realign() {
    for (const auto& aligner : aligners) {
        if (aligner) aligner->Align();
    }
}

Routine BoardWindow::Share(std::string text) {
    // The picture can be taken only once the frame is drawn. The text is held by value because the
    // routine outlives the call that started it.
    co_yield EndOfFrame;
    if (const auto service = SocialSettings::GetSocialService())
        service->Post(text, MiscTools::GetScreenshot().Share());
}

} // namespace game
