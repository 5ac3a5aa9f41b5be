// Packs content/ into the bundles that players download: pack_content CONTENT TARGET [SIBLING]
#include <cstdio>

#include "engine/content/BundleReferences.h"
#include "engine/core/App.h"
#include "engine/device/Program.h"

int main(int count, char** arguments) {
    if (count != 3 && count != 4) {
        std::fputs("usage: pack_content CONTENT TARGET [SIBLING]\n", stderr);
        return 2;
    }
    engine::App app;
    const engine::App::Scope scope(app);
    engine::PrintLog(app, engine::LogLevel::Info);
    return engine::PackContent(arguments[1], arguments[2], count > 3 ? arguments[3] : "") ? 0 : 1;
}
