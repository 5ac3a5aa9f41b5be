#pragma once
#include <map>
#include <string>

#include "engine/core/App.h"
#include "game/core/time/FrameSemaphore.h"

namespace game {

/// Keeps the semaphores by name and refills them at the end of each frame.
class FrameSemaphoreDispatcher : public engine::Service {
public:
    /// The size counts only for a new name.
    static FrameSemaphore& GetSemaphore(const std::string& name, int size) {
        auto& semaphores = engine::App::Current().Use<FrameSemaphoreDispatcher>().semaphores;
        return semaphores.try_emplace(name, size).first->second;
    }

    void OnFrameEnd() override {
        for (auto& [name, semaphore] : semaphores) semaphore.Reset();
    }

private:
    std::map<std::string, FrameSemaphore> semaphores;
};

} // namespace game
