#include "engine/content/Content.h"
#include "engine/physics/RegisterPhysics.h"
#include "engine/render/RegisterRender.h"
#include "engine/ui2d/RegisterUi2d.h"
#include "game/boot/RegisterBoot.h"
#include "game/ui/RegisterUi.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

class ShippedContentTest : public AppFixture {};

TEST_F(ShippedContentTest, HasNoFaults) {
    auto& content = app.Use<Content>();
    RegisterPhysics(content.types);
    RegisterRender(content.types);
    RegisterUi2d(content.types);
    game::RegisterBoot(content.types);
    game::RegisterUi(content.types);
    EXPECT_EQ(content.files.AddFolder(PROJECT_FOLDER "/content"), std::vector<std::string>());
    content.LoadEverything();
    EXPECT_EQ(content.Errors(), std::vector<std::string>());
}

} // namespace
