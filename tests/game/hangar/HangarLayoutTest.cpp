#include <fstream>

#include "engine/device/Screen.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/boot/LabelLocalizationAgent.h"
#include "game/boot/LocalizationFontAgent.h"
#include "game/hangar/HangarSceneFixture.h"

using namespace engine;
using namespace game;
using Language = Localizer::LocalizationLanguage;

namespace {

/// Every page of the hangar scene, with the texts and fonts of a language.
class HangarLayoutTest : public HangarSceneFixture {
protected:
    HangarLayoutTest() {
        OfferMap(MapId::scnb_zgm_factory, 1);
        OfferMap(MapId::scnb_zgm_canyon_second_part, 1, 10);
        OpenScene();
    }

    void Translate(Language language) {
        std::ifstream file(fmt::format("{}/content/common/localization/{}.txt", PROJECT_FOLDER, NameOf(language)));
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        const Localizer::Dictionary texts = Localizer::ParseDictionary(text, language);
        const Asset<Ui2dFont> font = Content::Load<Ui2dFont>(Localizer::FontPath(language));
        for (LocalizationFontAgent* agent : app.FindAll<LocalizationFontAgent>(true)) agent->SetFontData(font);
        for (LabelLocalizationAgent* agent : app.FindAll<LabelLocalizationAgent>(true)) {
            const auto found = texts.find(agent->Key());
            EXPECT_NE(found, texts.end()) << NameOf(language) << " lacks " << agent->Key();
            if (found != texts.end()) agent->Object().Get<Ui2dTextMesh>()->SetText(found->second);
        }
    }
    static Bounds AreaOf(const Ui2dItem& item) {
        const auto& box = *item.Object().Get<BoxCollider>();
        return Bounds{box.Center(), box.Size() * 0.5f}.Transformed(item.Object().ToWorld());
    }
    static bool Holds(const Bounds& frame, const Bounds& inner) {
        const Vector3 min = inner.Min() - frame.Min();
        const Vector3 max = frame.Max() - inner.Max();
        return min.x >= 0 && min.y >= 0 && max.x >= 0 && max.y >= 0;
    }
    static bool Overlap(const Bounds& a, const Bounds& b) {
        const Vector3 gap = glm::abs(a.center - b.center) - a.extents - b.extents;
        return gap.x < 0 && gap.y < 0;
    }

    void CheckPage(const std::string& where) {
        const Ui2dCamera::Extents extents = HangarController::Instance()->Ui2dGuiCamera()->ScreenExtents();
        const Bounds screen = Bounds::Between({extents.xMin, extents.yMin, 0}, {extents.xMax, extents.yMax, 0});
        std::vector<Ui2dItem*> buttons = app.FindAll<Ui2dItem>();
        std::erase_if(buttons, [](const Ui2dItem* item) { return item->Object().Get<Ui2dScrollArea>() != nullptr; });
        for (const Ui2dItem* button : buttons) {
            const std::string name = where + ", " + button->Object().name;
            for (Ui2dTextMesh* text : button->Object().GetAllBelow<Ui2dTextMesh>()) {
                EXPECT_TRUE(Holds(AreaOf(*button), text->WorldBounds())) << name << ": " << text->text;
            }
            for (const Ui2dItem* other : buttons) {
                EXPECT_TRUE(other == button || !Overlap(AreaOf(*button), AreaOf(*other)))
                    << name << " and " << other->Object().name;
            }
        }
        for (Ui2dTextMesh* text : app.FindAll<Ui2dTextMesh>()) {
            if (text->text.empty() || text->Object().GetAbove<Ui2dScrollArea>()) continue;
            EXPECT_TRUE(Holds(screen, text->WorldBounds())) << where << ": " << text->text;
        }
    }
};

TEST_F(HangarLayoutTest, TextsAndButtonsHaveRoom) {
    for (const auto& [width, height] : {std::pair(1280, 720), std::pair(1024, 768)}) {
        Screen::SetResolution(width, height, true);
        for (const Language language : ValuesOf<Language>()) {
            if (language == Language::Undefined) continue;
            Translate(language);
            for (const GUIPager::Page& page : GUIPager::Instance()->pages) {
                GUIPager::SetActivePage(page.name);
                app.RunFor(0.1);
                CheckPage(fmt::format("{} in {}, {} wide", page.name, NameOf(language), width));
            }
        }
    }
}

} // namespace
