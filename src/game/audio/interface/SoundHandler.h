#pragma once
#include <boost/describe/class.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"

namespace game {

struct SoundCase {
    std::string Name;
    engine::Asset<engine::AudioClip> Clip;

    BOOST_DESCRIBE_CLASS(SoundCase, (), (Name, Clip), (), ())
};

/// Flat sounds that are played by name.
class SoundHandler {
public:
    std::vector<SoundCase> tracks;

    static void PlaySound(const engine::Asset<engine::AudioClip>& clip);
    /// Every track of that name.
    void PlaySound(std::string_view name) const;
    /// Of the first track of that name.
    engine::Asset<engine::AudioClip> GetSound(std::string_view name) const;
    bool IsSound(std::string_view name) const;

    BOOST_DESCRIBE_CLASS(SoundHandler, (), (tracks), (), ())
};

} // namespace game
