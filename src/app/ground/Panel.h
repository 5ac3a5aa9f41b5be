#pragma once
#include "app/ground/Seeker.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dToggle.h"

namespace ground {

/// What the player can change: a list of colours that scrolls, two toggles and a name to type.
class Panel : public engine::Component {
public:
    engine::Ref<Walker> player = engine::needed;
    engine::Ref<Seeker> seeker = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> nameTag = engine::needed;
    engine::Asset<engine::Material> playerPaint = engine::needed;

    void OnColor(engine::Ui2dItem& row);
    void OnHurry(engine::Ui2dToggle& toggle);
    void OnFriend(engine::Ui2dToggle& toggle);
    void OnName(engine::Ui2dTextInput& input);

    BOOST_DESCRIBE_CLASS(Panel, (Component), (player, seeker, nameTag, playerPaint, OnColor, OnHurry, OnFriend, OnName),
                         (), ())
};

} // namespace ground
