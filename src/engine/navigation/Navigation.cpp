/*
 * Forwards both searches to the NavWorld service of the current App and keeps no state of its own.
 */
#include "engine/navigation/Navigation.h"

#include "engine/core/App.h"
#include "engine/navigation/NavWorld.h"

namespace engine {

// The match is exact, including upper and lower case.
int Navigation::AreaIndex(std::string_view name) { return name == "Walkable" ? 0 : -1; }

NavPath Navigation::FindPath(const Vector3& from, const Vector3& to, std::uint32_t areas) {
    return App::Current().Use<NavWorld>().FindPath(from, to, areas);
}

std::optional<Vector3> Navigation::NearestPoint(const Vector3& point, float radius, std::uint32_t areas) {
    return App::Current().Use<NavWorld>().NearestPoint(point, radius, areas);
}

} // namespace engine
