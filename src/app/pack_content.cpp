/*
 * Turns two or three words of a command line into one PackContent call, made inside an App scope,
 * and its outcome into the exit status.
 */
#include "engine/content/BundleReferences.h"
#include "engine/core/App.h"
#include "engine/device/CommandLine.h"
#include "engine/device/Program.h"

namespace {

constexpr const char* HELP = R"(usage: pack_content CONTENT TARGET [SIBLING]
  Packs the folder CONTENT into the bundles that players download; SIBLING adds what a sibling product has of its own.
)";

int Run(engine::CommandLine& line) {
    const auto content = line.Word(), target = line.Word(), sibling = line.Word();
    // Words are taken from left to right, so a missing CONTENT leaves target empty too, and this
    // one test covers both dereferences below.
    if (!target) throw engine::CommandLine::Bad("CONTENT or TARGET is missing");
    line.End();
    engine::App app;
    const engine::App::Scope scope(app);
    engine::PrintLog(app, engine::LogLevel::Info);
    return engine::PackContent(*content, *target, sibling.value_or("")) ? 0 : 1;
}

} // namespace

int main(int count, char** arguments) { return engine::CommandLine::Main(count, arguments, HELP, Run); }
