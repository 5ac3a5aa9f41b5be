#pragma once

namespace engine {

class Devices;

/// Hands on the touches, mouse and keys that the window got since the last call.
void FeedWindowInput(Devices& devices);

} // namespace engine
