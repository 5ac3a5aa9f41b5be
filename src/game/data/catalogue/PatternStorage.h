#pragma once
#include <memory>

#include "engine/core/Routine.h"

namespace game {

class PatternEntity;

/// Files how the camouflages look, for those that the server's catalogue holds.
class PatternStorage {
public:
    static engine::Task<> LoadPatternEntitiesFromBundles();
    /// For development: camouflages that the catalogue lacks get a stand-in there.
    static engine::Task<> LoadPatternEntitiesMocks();
    /// Again after each change of the catalogue.
    static void SortByPosition();

private:
    static engine::Task<> Load(bool areMocksMade);
    static void File(const std::shared_ptr<PatternEntity>& entity, bool areMocksMade);
    static void AddMock(int serverId);
    static void MakeTextureParams();
};

} // namespace game
