/*
 * Keeps the last values of a measurement in a ring of fixed size, with a running sum, so that
 * adding a value and reading the sum take the same time at any size.
 */
#pragma once
#include <vector>

namespace game {

/// The last values of a measurement and their sum.
template <class T>
class IMemoryArray {
public:
    virtual ~IMemoryArray() = default;
    virtual void AddNew(T value) = 0;
    virtual T GetSumm() const = 0;
    virtual T GetOldestElement() const = 0;
    virtual T GetYoungestElement() const = 0;
};

/// All values are 0 at first.
class MemoryArrayFloat final : public IMemoryArray<float> {
public:
    /// At least 1.
    explicit MemoryArrayFloat(int arraySize) : _elements(static_cast<std::size_t>(arraySize)) {}

    void AddNew(float value) override {
        // With size 3 holding 5, 7, 9 the sum is 21; adding 4 overwrites the 5, makes the sum 20
        // and leaves 7 as the oldest.
        float& oldest = _elements[_pointerOnCurrentOldestElement];
        _summ -= oldest;
        _summ += value;
        oldest = value;
        _pointerOnCurrentOldestElement = (_pointerOnCurrentOldestElement + 1) % _elements.size();
    }
    float GetSumm() const override { return _summ; }
    float GetOldestElement() const override { return _elements[_pointerOnCurrentOldestElement]; }
    float GetYoungestElement() const override {
        // The size is added before the 1 is taken off because the index is unsigned: 0 of 3 gives
        // 2.
        return _elements[(_pointerOnCurrentOldestElement + _elements.size() - 1) % _elements.size()];
    }

private:
    std::vector<float> _elements;
    std::size_t _pointerOnCurrentOldestElement = 0;
    float _summ = 0;
};

} // namespace game
