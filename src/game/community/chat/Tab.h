#pragma once
#include <string_view>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "game/community/chat/ChatReply.h"

namespace engine {
class Ui2dLayout;
class Ui2dSprite;
class Ui2dTextMesh;
class Ui2dToggle;
} // namespace engine

namespace game {

class ActivatedUpDownButton;

/// The tab of one chat room. Its object is named after the room's type.
class Tab : public engine::Component {
public:
    static Tab& Create(const Models::Room& room, engine::SceneObject& container,
                       const engine::Template<Tab>& tabTemplate);

    std::vector<engine::Ref<engine::Ui2dTextMesh>> labels;         ///< all show the title
    engine::Ref<engine::Ui2dToggle> toggleButton = engine::needed; ///< on the tab's own object
    engine::Ref<ActivatedUpDownButton> objectsActivatedForCountryBtn;
    engine::Ref<ActivatedUpDownButton> objectsActivatedForClansBtn;
    std::vector<engine::Ref<engine::Ui2dSprite>> flags; ///< shown on the country's tab

    Models::Room room;
    engine::Ref<engine::Ui2dLayout> layout;

    bool IsClanTab() const { return room.type == ChatRoom::Clan; }
    bool IsCountryTab() const { return room.type == ChatRoom::Country; }
    void SetFlag(std::string_view countryCode);
    void UpdateLabels();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Tab, (engine::Component),
                         (labels, toggleButton, objectsActivatedForCountryBtn, objectsActivatedForClansBtn, flags), (),
                         ())

private:
    void OnLanguageChanged() { UpdateLabels(); }
};

} // namespace game
