/*
 * Reads any text as a behaviour record, whose result is dropped, and as a key map, which once
 * accepted must be written, read and written again with the same text.
 */
#include <cstdlib>

#include "engine/core/App.h"
#include "engine/input/InputBehavior.h"
#include "engine/input/InputConfiguration.h"

/// The input is the stored text of a key map or of a behaviour record.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    using namespace engine;
    // Built at the first input and kept for later ones, while the scope is entered anew for each.
    static App app;
    const App::Scope scope(app);
    static const InputConfiguration configuration = InputConfiguration::Read(R"({
        "actions": [{"id": 0, "name": "Move", "positive": "Forward", "negative": "Backward"}, {"id": 3, "name": "Fire"}],
        "categories": ["Default", "Robot"], "buttons": ["Fire"], "axes": ["Stick"]})");

    const std::string_view text(reinterpret_cast<const char*>(bytes), size);
    InputBehavior().FromXml(text);
    const auto map = InputMap::FromXml(text, configuration);
    if (!map) return 0;
    // Compared as text, so the second map must agree in whatever ToXml writes.
    const std::string written = map->ToXml(configuration);
    const auto again = InputMap::FromXml(written, configuration);
    if (!again || again->ToXml(configuration) != written) std::abort();
    return 0;
}
