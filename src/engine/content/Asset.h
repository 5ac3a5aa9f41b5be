#pragma once
#include <memory>
#include <string>

#include "engine/core/Ref.h"

namespace engine {

/// Shared data made from a file: a settings table, clip, material, texture or sound. Everyone who names the file gets
/// the same one; it tests false when there is none.
template <class T>
class Asset {
public:
    Asset() = default;
    Asset(std::nullptr_t) {}
    /// Content must set this field.
    Asset(Needed) : isNeeded(true) {}
    Asset(std::shared_ptr<T> shared) : shared(std::move(shared)) {}

    explicit operator bool() const { return shared != nullptr; }
    T* Get() const { return shared.get(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!shared) throw EmptyReference(typeid(T));
        return *shared;
    }
    const std::shared_ptr<T>& Share() const { return shared; }
    friend bool operator==(const Asset& a, const Asset& b) { return a.shared == b.shared; }

    bool IsMissing() const { return isNeeded && !shared; }

private:
    std::shared_ptr<T> shared;
    bool isNeeded = false;
};

/// One part of an asset, written "uiAtlas:window"; "window" alone keeps the asset.
template <class T>
struct PartOf {
    Asset<T> asset;
    std::string part;

    bool operator==(const PartOf&) const = default;
};

} // namespace engine
