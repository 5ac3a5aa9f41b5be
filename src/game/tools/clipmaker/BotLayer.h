#pragma once

namespace game {

/// The number of a layer, as an author chooses it: 12 to 20 are those of bots.
struct BotLayer {
    int layer = 0;

    int Layer() const { return layer; }
    int GetValue() const { return layer; }

    BOOST_DESCRIBE_CLASS(BotLayer, (), (layer), (), ())
};

} // namespace game
