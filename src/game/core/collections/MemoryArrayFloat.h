#pragma once
#include <vector>

namespace game {

/// The last values of a measurement and their sum. All are 0 at first.
class MemoryArrayFloat {
public:
    /// At least 1.
    explicit MemoryArrayFloat(int arraySize) : _elements(static_cast<std::size_t>(arraySize)) {}

    void AddNew(float value) {
        float& oldest = _elements[_pointerOnCurrentOldestElement];
        _summ -= oldest;
        _summ += value;
        oldest = value;
        _pointerOnCurrentOldestElement = (_pointerOnCurrentOldestElement + 1) % _elements.size();
    }
    float GetSumm() const { return _summ; }
    float GetOldestElement() const { return _elements[_pointerOnCurrentOldestElement]; }
    float GetYoungestElement() const {
        return _elements[(_pointerOnCurrentOldestElement + _elements.size() - 1) % _elements.size()];
    }

private:
    std::vector<float> _elements;
    std::size_t _pointerOnCurrentOldestElement = 0;
    float _summ = 0;
};

} // namespace game
