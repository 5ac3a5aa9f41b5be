#pragma once

namespace engine {

class Types;

/// The components of networked objects that content can name.
void RegisterRooms(Types& types);

} // namespace engine
