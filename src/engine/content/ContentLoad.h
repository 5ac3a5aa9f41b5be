#pragma once
#include <memory>

#include "engine/core/Wait.h"

namespace engine {

/// Something on its way: `auto load = bundle->LoadAsset<Robot>("Badger"); co_yield Until(load); Use(load.Result());`
template <class T>
class ContentLoad {
public:
    bool IsDone() const { return progress->IsDone(); }
    /// Its initial value, none or false, while it is on its way and when nothing came of it.
    const T& Result() const { return progress->result; }
    Completion* State() const { return progress.get(); }

    /// For whoever loads it.
    void Finish(T result) const {
        progress->result = std::move(result);
        progress->Finish();
    }

private:
    struct Progress : Completion {
        T result{};
    };
    std::shared_ptr<Progress> progress = std::make_shared<Progress>();
};

} // namespace engine
