#pragma once

namespace game {

/// So many permissions a frame, which spread costly work of one kind over the frames. None in the frame in which it was
/// made.
class FrameSemaphore {
public:
    explicit FrameSemaphore(int size) : size(size) {}

    bool AskPermission() {
        if (count < 1) return false;
        --count;
        return true;
    }
    /// Holds for the present frame already.
    void SetSize(int newSize) {
        count += newSize - size;
        size = newSize;
    }
    void Reset() { count = size; }

private:
    int size;
    int count = 0;
};

} // namespace game
