#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class Ui2dLayout;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class UniAlignerBase;

/// Base of the windows about one leaderboard: its prizes, a prize won, a climb. Their header names the board's area,
/// and below it the country or region, for which the boards of the world and of clans leave no room.
class BoardWindow : public engine::Component {
public:
    static constexpr float HEADER_ROW_HEIGHT = 85;

    engine::Ref<engine::Ui2dTextMesh> regionLabel;     ///< none: the name is a second line of the title
    engine::Ref<engine::Ui2dLayout> layoutToBeResized; ///< what lies below the name holds to its lower edge
    std::vector<engine::Ref<UniAlignerBase>> aligners;

    BOOST_DESCRIBE_CLASS(BoardWindow, (engine::Component), (regionLabel, layoutToBeResized, aligners), (), ())

protected:
    /// `area` is a board's key, "region".
    void ShowHeader(engine::Ui2dTextMesh& title, const std::string& area, const std::string& areaName,
                    float rowHeight = HEADER_ROW_HEIGHT);
    void Realign();
    /// Posts the text with a picture of this frame on the player's social network.
    engine::Routine Share(std::string text);

private:
    void Shorten(float by);

    float shortenedBy = 0;
};

} // namespace game
