#pragma once
#include "game/core/scene/Singleton.h"

namespace game {

/// A step of class `TStep`, derived from `TBase`, which other steps reach through an `Instance()` of its own.
template <class TStep, class TBase>
class SingleStep : public TBase, public Singleton<TStep, SecondCopy::Replaces> {
    using Own = Singleton<TStep, SecondCopy::Replaces>;

public:
    using Own::HasInstance;
    using Own::Instance;

    void OnCreated() override {
        TBase::OnCreated();
        Own::ClaimInstance();
    }
    void OnDestroyed() override {
        TBase::OnDestroyed();
        Own::ReleaseInstance();
    }
};

} // namespace game
