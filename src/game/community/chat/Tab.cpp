/*
 * Makes the tab of a room from a template and keeps its title and flags. Create stores a copy of
 * the room, whose type then decides which parts are shown and what the title says. The title is
 * built again when the component wakes and on each change of language after that.
 */
#include "game/community/chat/Tab.h"

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/sprites/CountryFlag.h"

namespace game {

using namespace engine;

Tab& Tab::Create(const Models::Room& room, SceneObject& container, const Template<Tab>& tabTemplate) {
    Tab& tab = Content::Instantiate(tabTemplate, &container);
    tab.Object().SetLocalPosition({});
    // TabControl reports a chosen tab by this name, so it has to stay the name of the room's type.
    tab.Object().name = NameOf(room.type);
    // Must precede the calls below, which read room.type.
    tab.room = room;
    tab.layout = tab.Object().Get<Ui2dLayout>(); // in a closed chat it wakes only later
    if (tab.objectsActivatedForCountryBtn) tab.objectsActivatedForCountryBtn->SetActivated(tab.IsCountryTab());
    if (tab.objectsActivatedForClansBtn) tab.objectsActivatedForClansBtn->SetActivated(tab.IsClanTab());
    for (const Ref<Ui2dSprite>& flag : tab.flags) flag->Object().SetActive(tab.IsCountryTab());
    tab.SetFlag(tab.IsCountryTab() ? room.Code : GameData::UNKNOWN_FLAG_NAME);
    tab.UpdateLabels();
    return tab;
}

void Tab::OnCreated() {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&Tab::OnLanguageChanged>(this));
    UpdateLabels(); // the language may have changed while it slept
}

void Tab::SetFlag(std::string_view countryCode) {
    for (const Ref<Ui2dSprite>& flag : flags) ShowCountryFlag(*flag, countryCode);
}

void Tab::UpdateLabels() {
    std::string title;
    if (IsCountryTab()) {
        // The unknown flag's code stands for no particular country and gives the title for
        // everybody; otherwise the key is lblStatsCountry with the room's name as parameter.
        title = room.Code == GameData::UNKNOWN_FLAG_NAME
                    ? Localizer::GetText("lblChatEverybody")
                    : Localizer::GetText(fmt::format("lblStats{}", NameOf(room.type)), room.Name);
    }
    if (IsClanTab()) {
        // The clan's name comes from the profile, not from the room, so UpdateLabels has to run
        // again after it changes. Without a clan or a name the bare label remains.
        const auto clan = ProfileInfo::Clan();
        title = Localizer::GetText("lblClan");
        if (clan && !clan->Name.empty()) title += ": " + clan->Name;
    }
    for (const Ref<Ui2dTextMesh>& label : labels) label->SetText(title);
}

} // namespace game
