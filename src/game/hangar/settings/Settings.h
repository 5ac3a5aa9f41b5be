#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"
#include "game/input/ControlPrefs.h"

namespace engine {
class Ui2dItem;
class Ui2dSlider;
class Ui2dTextInput;
class Ui2dTextMesh;
class Ui2dToggle;
class Ui2dToggleGroup;
} // namespace engine

namespace game::Http {
class Response;
} // namespace game::Http

namespace game {

class PriceRenderer;
class VerticalLayout;
enum class GraphicsLevel : int;

/// The hangar's settings page, and the settings that the rest of the game reads at any time. What the player changes on
/// the page is a preview until he confirms it.
class Settings : public HangarPage, public Singleton<Settings, SecondCopy::Replaces> {
public:
    ENUM_IN_CLASS(Tab, int, Main = 0, Configuration = 1, Notifications = 2, Graphics = 3, Hyroscope = 4)

    static constexpr const char* PAGE_NAME = "Settings";
    static constexpr StoredSetting<float> MUSIC_VOLUME{"MusicVolume", 0.2f};
    static constexpr StoredSetting<float> SOUND_VOLUME{"SoundVolume", 0.5f};
    static constexpr StoredSetting<int> GRAPHICS_LEVEL{"GraphicsLevel", 0};
    static constexpr int MAX_NAME_LENGTH = 14; ///< UTF-16 units
    static constexpr float SOUND_VOLUME_SCROLLER_MULTIPLIER = 1;

    // --- For the whole run; first filled by the page
    static inline engine::PerApp<float> MusicVolume{0.0f}; ///< 0 to 1
    /// 0 to 1: the page's while there is one, else that of the battle's window, else 0.
    static float SoundVolume();
    /// Tells the bus of a change.
    static void ChangeSoundVolume(float volume);
    static game::GraphicsLevel GraphicsLevel() { return static_cast<game::GraphicsLevel>(*graphicsLevel); }
    /// The tilt of the device that counts as neutral.
    static inline engine::PerApp<engine::Vector3> InitialAcceleration{engine::Vector3(0)};
    static inline engine::PerApp<std::string> PlayerName; ///< as last confirmed on the page
    static inline engine::PerApp<int> languageIndex{0};   ///< chosen on the page: a `LocalizationLanguage`
    /// What other players see of the settings: "Name, False".
    static std::string SerializedTransferableSettings();

    // --- Quality (Settings.Quality.cpp)
    /// Swaps the scenery's materials over some frames, then applies the graphics level and tells the bus.
    static void SetQuality();
    /// Cuts a swap short that still runs.
    static engine::Task<> ChangeLevelMaterials();

    // --- Nickname (Settings.Nickname.cpp)
    /// Asks the server, which may charge for it. Ignored while an earlier request is on its way.
    void SetNickName(const std::string& newNickname, engine::Callback<> successCallback = {});

    /// Drops what was not confirmed.
    void ResetSettings() { Init(); }
    void SetTab(Tab tab);
    Tab CurrentTab() const;

    BOOST_DESCRIBE_CLASS(Settings, (HangarPage), (), (), ())

private:
    static inline engine::PerApp<float> soundVolume{0.0f};
    static inline engine::PerApp<int> graphicsLevel{0};
};

} // namespace game
