#pragma once
// What nearly every file uses, parsed once. Files still include what they need by name.
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include <fmt/format.h>
#include <boost/describe/class.hpp>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
