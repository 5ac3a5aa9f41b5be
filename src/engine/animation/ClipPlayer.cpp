/*
 * Blends the clips of one object by weight. Starting a clip only sets marks and fade rates;
 * Animate does the work: it moves the playing entries on, shows each by its part of the total
 * weight, writes the pose once and then tells the events, which by then are copies. An entry is
 * made from the content's clips on first use and kept, with its binding to the pose.
 */
#include "engine/animation/ClipPlayer.h"

namespace engine {

void ClipPlayer::Add(const std::string& name, const Asset<Clip>& clip) {
    // A run already known by this name is replaced, so its time, speed and weight are lost and it
    // no longer plays.
    if (clip) entries.insert_or_assign(name, Entry(clip, clip->loop, OwnPose()));
}

bool ClipPlayer::Has(std::string_view name) const {
    return entries.find(name) != entries.end() || clips.find(name) != clips.end();
}

ClipPlayer::Entry& ClipPlayer::operator[](std::string_view name) {
    if (const auto known = entries.find(name); known != entries.end()) return known->second;
    if (const auto inContent = clips.find(name); inContent != clips.end() && inContent->second) {
        Add(inContent->first, inContent->second);
        return entries.find(name)->second;
    }
    Warn(fmt::format("the clip player has no clip \"{}\"", name));
    // Emptied at each miss, so that what a caller wrote into it for one unknown name does not turn
    // up under the next.
    none = {};
    return none;
}

void ClipPlayer::End(Entry& entry) {
    entry.isPlaying = false;
    entry.weight = 0;
    entry.time = 0;
}

void ClipPlayer::CrossFade(std::string_view name, float seconds) {
    Entry& next = (*this)[name];
    if (!next.GetClip()) return;
    queue.clear();
    for (auto& [other, entry] : entries) {
        if (&entry == &next || !entry.isPlaying) continue;
        // Over 0.5 seconds the weight falls by 2 a second, while that of the next clip rises by 2.
        entry.fade = seconds > 0 ? -1 / seconds : 0;
        if (seconds <= 0) End(entry);
    }
    // Only the mark of being over is cleared. The time stays, so one written beforehand is where
    // the clip begins.
    if (!next.isPlaying) next.Renew();
    next.isPlaying = true;
    next.fade = seconds > 0 ? 1 / seconds : 0;
    if (seconds <= 0) next.weight = 1;
}

void ClipPlayer::PlayQueued(std::string_view name) {
    if (!IsPlaying()) return Play(name);
    if ((*this)[name].GetClip()) queue.emplace_back(name);
}

void ClipPlayer::Stop() {
    queue.clear();
    for (auto& [name, entry] : entries) End(entry);
}

bool ClipPlayer::IsPlaying() const {
    return std::any_of(entries.begin(), entries.end(), [](const auto& each) { return each.second.isPlaying; });
}

bool ClipPlayer::IsPlaying(std::string_view name) const {
    const auto found = entries.find(name);
    return found != entries.end() && found->second.isPlaying;
}

void ClipPlayer::Animate(float seconds) {
    if (!IsPlaying()) return;
    std::vector<ClipEvent> passed;
    float total = 0;
    for (auto& [name, entry] : entries) {
        if (!entry.isPlaying) continue;
        entry.Advance(static_cast<double>(seconds) * entry.speed, passed);
        entry.weight = std::clamp(entry.weight + entry.fade * seconds, 0.0f, 1.0f);
        total += entry.weight;
    }
    for (auto& [name, entry] : entries) {
        if (!entry.isPlaying) continue;
        // Weights of 0.5 and 1 become shares of 1/3 and 2/3. They add up to 1, so the value from
        // before the clips does not show through during a fade.
        if (total > 0) entry.Show(OwnPose(), entry.weight / total);
        if (entry.IsOver() || entry.weight == 0) End(entry);
    }
    OwnPose().Write(false);
    if (!IsPlaying() && !queue.empty()) {
        // Play clears the queue by way of CrossFade, so the names still waiting are set aside
        // first and put back afterwards.
        std::deque<std::string> rest = std::move(queue);
        Play(rest.front());
        rest.pop_front();
        queue = std::move(rest);
    }
    Tell(passed);
}

void ClipPlayer::FindFaults(std::vector<std::string>& faults) const {
    for (const auto& [name, clip] : clips) {
        if (clip) FindFaultsOf(*clip, faults);
    }
}

} // namespace engine
