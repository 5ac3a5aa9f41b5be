#pragma once
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>

namespace server {

/// Work that waits. The addresses take turns, one piece each: who asks for much keeps only himself waiting.
class Turns {
public:
    using Work = std::function<void()>;

    void Add(const std::string& address, Work work) {
        const std::lock_guard lock(mutex);
        waiting[address].push_back(std::move(work));
    }
    /// Takes the next piece out; none when nothing waits.
    Work Next() {
        const std::lock_guard lock(mutex);
        auto turn = waiting.upper_bound(last);
        if (turn == waiting.end()) turn = waiting.begin();
        if (turn == waiting.end()) return {};
        last = turn->first;
        Work work = std::move(turn->second.front());
        turn->second.pop_front();
        if (turn->second.empty()) waiting.erase(turn);
        return work;
    }

private:
    std::mutex mutex;
    std::map<std::string, std::deque<Work>> waiting; ///< by address
    std::string last;                                ///< whose turn it was
};

} // namespace server
