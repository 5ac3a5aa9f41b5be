#pragma once
#include <memory>

/// The yardstick of a frame: an object with one virtual call. What is behind it stands in a file of its own, or the
/// compiler would guess the function and call it directly.
class PlainObject {
public:
    virtual ~PlainObject() = default;
    virtual void OnFrame() = 0;
    static std::unique_ptr<PlainObject> Make();
};
