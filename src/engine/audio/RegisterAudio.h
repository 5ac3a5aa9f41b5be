#pragma once

namespace engine {

class Types;

/// Sources, their filter and the sound files that content can name.
void RegisterAudio(Types& types);

} // namespace engine
