/*
 * Reports how far the start of the current App has come, and answers for a player where it stops
 * to ask for a region. The start is a table of named conditions, passed in order by an index that
 * only grows; the hangar is reached when the index has run off its end. RegionAnswer shares no
 * state with that and is stepped by itself.
 */
#include "app/gathmor/StartSteps.h"

#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/ChooseServerButton.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/MessageBox.h"

namespace gathmor {

using namespace engine;
using namespace game;

namespace {

struct Step {
    const char* name;
    bool (*isReached)();
};

constexpr Step STEPS[] = {
    {"first scene", [] { return !Scenes::ActiveName().empty(); }},
    {"loading scene", [] { return Scenes::ActiveName() == "LoadingScene"; }},
    {"bundles", [] { return App::Current().FindOne<Localizer>() != nullptr; }},
    {"texts", [] { return Localizer::Loaded(); }},
    {"server's data", [] { return *GameData::ServerDataReceived; }},
    {"profile saved", [] { return *ProfileInfo::launchesCount > 0; }},
    {"hangar scene", [] { return Scenes::ActiveName() == GameData::HangarSceneName(); }},
    {"hangar", [] { return HangarController::IsReady(); }},
};

} // namespace

std::vector<std::string> StartSteps::TakeReached() {
    std::vector<std::string> reached;
    // Stops at the first step that does not hold, so a later one that already holds waits its
    // turn. Several that hold come out in one call, and a step once passed is not tested again.
    for (; next < std::size(STEPS) && STEPS[next].isReached(); ++next) reached.emplace_back(STEPS[next].name);
    return reached;
}

bool StartSteps::IsAtHangar() const { return next == std::size(STEPS); }

std::string StartSteps::Obstacle() const {
    if (IsAtHangar()) return "";
    if (MessageBox::IsShown()) return App::Current().FindOne<MessageBox>()->textMesh->text;
    return *ProfileInfo::ImportantUpdate ? GUIPager::ActivePageName() : "";
}

void RegionAnswer::Step() {
    auto* chooser = App::Current().FindOne<ServerChooser>();
    if (!chooser || !chooser->IsAsking()) return;
    if (askedAt < 0) askedAt = Time::RealNow();
    const std::vector<ChooseServerButton*> rows = chooser->Rows();
    // Among equal pings this gives the first row, which is how the first one wins while none
    // stands out.
    const auto fastest = std::ranges::min_element(rows, {}, &ChooseServerButton::Ping);
    if (fastest == rows.end()) return;
    const bool isMeasured = (*fastest)->Ping() < ChooseServerButton::UNKNOWN_PING;
    if (isMeasured || Time::RealNow() > askedAt + 1) (*fastest)->OnClick();
}

} // namespace gathmor
