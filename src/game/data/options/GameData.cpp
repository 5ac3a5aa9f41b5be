/*
 * Brings up the component that holds the run's configuration, and answers questions about the
 * device and the installed package. OnCreated claims the single instance, then does the work that
 * needs no server: picture size, quality manager, network types and culture. StartInit waits for
 * the event that a profile server was chosen, and the push object for the hangar's event. Flags
 * kept per app rather than in the object make the one-time steps run once, even if the component
 * is created again.
 */
#include "game/data/options/GameData.h"

#include "engine/content/Content.h"
#include "engine/content/Resources.h"
#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/rooms/Rooms.h"
#include "engine/text/Culture.h"
#include "engine/ui2d/Ui2dCollection.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/matchmaking/RoomCountryInfo.h"
#include "game/battle/net/PlayerDisconnectInfo.h"
#include "game/battle/net/TankData.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/NetworkEventAdapter.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

void GameData::OnCreated() {
    // A second copy stops here, before it subscribes to events or touches shared state.
    if (!ClaimInstance()) return;
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&GameData::OnHangarInit>(this));
    Object().Add<BrimvaleTimer>();
    SetGuiAtlasAccordingRamAndRes();
    Init();
    NetworkSerializersRegistration();
    KeepAcrossScenes(Object());
    if (inputMapManager) Content::Instantiate(*inputMapManager, &Object());
    *BattleRoomLifetime = 1;
    const std::string locale = GetLocale();
    Log::Info("Loaded locale {}", locale);
    const Culture* culture = Culture::Find(locale);
    // An unknown locale falls back to en-US, which the culture table must therefore contain.
    Culture::SetCurrent(culture ? *culture : *Culture::Find("en-US"));
    Dispatcher::Subscribe(EventId::ProfileServerChoosed, On<&GameData::StartInit>(this), 1);
}

void GameData::OnDestroyed() {
    // Only the real instance may save the clock. currentTimeStamp goes away with the object, so
    // its offset to real time is kept per app: a clock at 1000 s when real time is 40 s stores
    // 960, and adding the real time later gives the clock again.
    if (!IsInstance()) return;
    *deltaToRealTimeSinceStartup = currentTimeStamp - Time::RealNow();
    ReleaseInstance();
}

namespace {
/// A copy of a built-in template that lives for the whole run; none when it is missing.
Ref<SceneObject> MakeForWholeRun(const char* resource, const char* name) {
    const auto original = Resources::Load<SceneObject>(resource);
    // Instantiate takes a reference, so a missing template has to be caught here; callers get
    // null.
    if (!original) return nullptr;
    SceneObject& copy = Content::Instantiate(*original);
    // Init searches by this name to see whether the object already exists.
    copy.name = name;
    KeepAcrossScenes(copy);
    return &copy;
}
} // namespace

void GameData::Init() {
    // The flag is set before the work starts, so a repeated or nested call returns at once.
    if (std::exchange(*isInited, true)) return;
    if (!App::Current().Find("QualityManager")) MakeForWholeRun("Common/QualityManager", "QualityManager");
    Log::Info("<color=yellow>Game = {}</color>", NameOf(CurrentGame()));
}

void GameData::OnHangarInit() {
    // Repeated hangar events keep the existing copy. If the template was missing the reference
    // stays null, and the next event tries again.
    if (!pushNotifications) pushNotifications = MakeForWholeRun("Common/PushNotifications", "PushNotifications");
}

// Each type is registered under its own number with a matching pair of functions. Keep the numbers
// distinct, and change a Serialize only together with its Deserialize, because one player's output
// is another's input.
void GameData::NetworkSerializersRegistration() {
    WireTypes& types = WireTypes::Current();
    types.Register<NetworkEventAdapter>(65, NetworkEventAdapter::SerializeAdapter,
                                        NetworkEventAdapter::DeserializeAdapter);
    types.Register<TankData>(84, TankData::Serialize, TankData::Deserialize);
    types.Register<BonusItem::BonusInfo>(66, BonusItem::BonusInfo::Serialize, BonusItem::BonusInfo::Deserialize);
    types.Register<Disconnect::PlayerDisconnectInfo>(68, Disconnect::PlayerDisconnectInfo::Serialize,
                                                     Disconnect::PlayerDisconnectInfo::Deserialize);
    types.Register<Matchmaking::RoomCountryInfo>(82, Matchmaking::RoomCountryInfo::Serialize,
                                                 Matchmaking::RoomCountryInfo::Deserialize);
}

// The role is read on each call, so the limit follows a change of master during a battle.
int GameData::MaxPing() { return Rooms::IsMaster() ? *maxMasterPing : *maxPing; }

bool GameData::isAndroidGingerBread() {
    const std::string& system = Device::Facts().operatingSystem;
    constexpr std::string_view VERSION = "2.3.";
    // The search begins at "Android". Without that word the start is npos, the inner find fails
    // too, and the answer is false.
    for (auto at = system.find(VERSION, system.find("Android")); at != system.npos; at = system.find(VERSION, at + 1)) {
        // A digit must follow, so "Android OS 2.3.6" matches. If the text ends right after the
        // version, the index equals size(), where std::string yields a null character, which is no
        // digit.
        if (std::isdigit(static_cast<unsigned char>(system[at + VERSION.size()]))) return true;
    }
    return false;
}

// Answers by the kind of device; no sensor is queried.
bool GameData::DeviceHasHyroscope() { return Device::Facts().isHandheld; }
std::string GameData::GetLocale() { return Device::Facts().locale; }

std::string GameData::GetBundleId() {
    const std::string& name = Deployment::Current().packageId;
    // A package id set by the deployment wins over the one that the device reports.
    return name.empty() ? Device::Facts().packageName : name;
}

std::string GameData::GetBundleVersion() {
    const std::string& version = Device::Facts().version;
    // The fallback is a field of the component, so before it exists an empty version stays empty.
    return version.empty() && *instance ? instance->playerBundleVersion : version;
}

bool GameData::IsPackageIntalled(const std::string& packageId) { return Device::IsPackageInstalled(packageId); }
std::string GameData::GetForcedGUID() { return *instance ? instance->forcedGUID : std::string(); }

Value::Table GameData::CollectSystemInfo() {
    const DeviceFacts& device = Device::Facts();
    return {{"deviceType", device.isHandheld ? "Handheld" : "Desktop"},
            {"deviceModel", device.model},
            {"systemMemorySize", device.memory},
            {"processorType", device.processor},
            {"processorCount", device.processorCount},
            {"processorFrequency", device.processorFrequency},
            {"graphicsDeviceType", device.graphicsDeviceType},
            {"graphicsDeviceName", device.graphicsDevice},
            {"graphicsMemorySize", device.graphicsMemory},
            {"graphicsShaderLevel", device.graphicsShaderLevel},
            {"operatingSystem", device.operatingSystem}};
}

void GameData::SetGuiAtlasAccordingRamAndRes() {
    // Decided once per run; a later change of the screen width does not switch the pictures.
    if (std::exchange(*isUi2dPlatformSet, true)) return;
    constexpr int SHARP_SCREEN_WIDTH = 1280;
    constexpr int SHARP_MEMORY = 699; // MB
    // Both conditions must hold, and the width limit is inclusive while the memory limit is not:
    // 1280 pixels with 700 MB gives 2x, 1280 with 699 MB gives 1x.
    const bool isSharp = Screen::Width() >= SHARP_SCREEN_WIDTH && Device::Facts().memory > SHARP_MEMORY;
    *Ui2dCollection::textureVariant = isSharp ? "2x" : "1x";
    Log::Info("Interface pictures: {}", isSharp ? "2x" : "1x");
}

void GameData::CriticalError(const std::string& text) {
    // Ends the waiting display first, so that it doesn't keep running beside the message.
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    MessageBox::Show(MessageBox::Type::Critical, text);
    ServerChooser::ClearChoose();
}

void GameData::QuitGame() { Device::Quit(); }

} // namespace game
