/*
 * Declares the attribution component along with the event names and the short senders that the
 * game can call. A sender picks a name and passes it to `TrackRichEvent`, which reaches the
 * library through the single instance.
 */
#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"

namespace game {

// These texts are sent as they stand, so changing one splits an event's statistics into an old and
// a new name.
struct AFInAppEventType {
    static constexpr const char* PURCHASE_NOT_VALIDATED = "purchase_not_validated";
    static constexpr const char* PURCHASE_FAILED = "purchase_failed";
    // A prefix, not a whole name: `LevelUp` appends the level.
    static constexpr const char* LEVEL_UP = "level_up_";
    static constexpr const char* VEHICLE_PURCHASE_FIRST = "vehicle_purchased_first";
    static constexpr const char* DECAL_PURCHASE_FIRST = "decal_purchased_first";
    static constexpr const char* CAMOUFLAGE_PURCHASE_FIRST = "camouflage_purchased_first";
};

// Keys for the `eventValues` of `TrackRichEvent`.
struct AFInAppEventParameterName {
    static constexpr const char* REASON = "reason";
};

/// Starts the install attribution and tells it of purchases and levels. It lives for the whole run.
class AppsFlyerImpl : public engine::Component, public Singleton<AppsFlyerImpl, SecondCopy::LosesComponent> {
public:
    static constexpr const char* DEVELOPER_KEY = "appsFlyerKey"; ///< below "services" in the deployment's settings

    static void TrackRichEvent(const std::string& eventName,
                               const engine::OrderedMap<std::string, std::string>& eventValues = {});

    // Must be filled before `OnCreated`, which passes it on once. It is listed in the class
    // description, so reflection can reach it by name.
    std::string appId;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(AppsFlyerImpl, (engine::Component), (appId), (), ())
};

// Nothing is remembered here: each call sends its event, so whether a purchase really is the first
// is for the caller to decide.
struct AppsFlyerShortSender {
    static void CamouflageBought() { AppsFlyerImpl::TrackRichEvent(AFInAppEventType::CAMOUFLAGE_PURCHASE_FIRST); }
    static void StickerBought() { AppsFlyerImpl::TrackRichEvent(AFInAppEventType::DECAL_PURCHASE_FIRST); }
    static void VehicleBought() { AppsFlyerImpl::TrackRichEvent(AFInAppEventType::VEHICLE_PURCHASE_FIRST); }
    static void LevelUp();
};

} // namespace game
