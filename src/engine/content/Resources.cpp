/*
 * Hands the release of unheld assets to Content::Later, as a callback.
 */
#include "engine/content/Resources.h"

#include "engine/core/App.h"

namespace engine {

ContentLoad<int> Resources::ReleaseUnused() {
    return Content::Later([] { return App::Current().Use<Content>().ReleaseUnused(); });
}

} // namespace engine
