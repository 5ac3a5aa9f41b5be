#pragma once
#include "engine/value/Enum.h"

namespace game {

/// The sibling products, one bit each, and the stores that a build is made for.
FLAG_ENUM(Game, int, None = 0, Polvrek = 1, Lumisk = 2, All = 7, Gathmor = 32, AmazonBuild = 0x20000,
          XiaomiBuild = 0x40000)

/// The set of pages, folders and names that a product uses.
ENUM(Interface, int, Polvrek = 0, Lumisk = 7, Gathmor = 10)

} // namespace game
