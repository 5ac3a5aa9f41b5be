#pragma once
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <utility>

namespace engine {

/// Work that waits. The addresses take turns, one piece each: who asks for much keeps only himself waiting.
template <class Address, class Work>
class Turns {
public:
    void Add(const Address& address, Work work) {
        const std::lock_guard lock(mutex);
        waiting[address].push_back(std::move(work));
    }
    /// Takes the next piece out; none when nothing waits.
    std::optional<Work> Next() {
        const std::lock_guard lock(mutex);
        auto turn = waiting.upper_bound(last);
        if (turn == waiting.end()) turn = waiting.begin();
        if (turn == waiting.end()) return {};
        last = turn->first;
        std::optional<Work> work = std::move(turn->second.front());
        turn->second.pop_front();
        if (turn->second.empty()) waiting.erase(turn);
        return work;
    }

private:
    std::mutex mutex;
    std::map<Address, std::deque<Work>> waiting;
    Address last{}; ///< whose turn it was
};

} // namespace engine
