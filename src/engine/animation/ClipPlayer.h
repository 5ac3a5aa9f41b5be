#pragma once
#include <deque>
#include <map>

#include "engine/animation/Animated.h"
#include "engine/animation/ClipRun.h"

namespace engine {

/// Plays clips by name. What a clip has moved stays as it was at its end.
class ClipPlayer : public Animated {
public:
    std::map<std::string, Asset<Clip>, std::less<>> clips; ///< from content; code adds its own by `Add`

    /// One of its clips. Its time may be written before and while it plays; it returns to 0 when it ends.
    struct Entry : ClipRun {
        using ClipRun::ClipRun;

        float speed = 1; ///< -1 leads backwards: from `time` to 0
        float Length() const { return GetClip() ? GetClip()->length : 0; }

    private:
        friend class ClipPlayer;
        bool isPlaying = false;
        float weight = 0;
        float fade = 0; ///< change of the weight in a second
    };

    void Add(const std::string& name, const Asset<Clip>& clip);
    bool Has(std::string_view name) const;
    /// An unknown one is empty.
    Entry& operator[](std::string_view name);

    /// Alone, from its time on. One that plays already goes on.
    void Play(std::string_view name) { CrossFade(name, 0); }
    /// When all that plays has ended.
    void PlayQueued(std::string_view name);
    void CrossFade(std::string_view name, float seconds);
    void Stop();
    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;

    void Animate(float seconds) override;
    void FindFaults(std::vector<std::string>& faults) const;

    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (clips), (), ())

private:
    static void End(Entry& entry);

    std::map<std::string, Entry, std::less<>> entries;
    std::deque<std::string> queue;
    Entry none; ///< stands in for an unknown clip
};

} // namespace engine
