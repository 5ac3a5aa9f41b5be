#pragma once
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Service.h"
#include "engine/ports/Ports.h"
#include "engine/value/OrderedMap.h"

namespace engine {

/// The service that learns by which advertisement a player came.
class Attribution : public Service {
public:
    // Of the current App.
    static void Start(const std::string& key);
    static void SetApplicationId(const std::string& id);
    static void SetDebug(bool on);
    /// `ConversionDataLoaded` tells how the game came to be installed.
    static void LoadConversionData();
    static void TrackRichEvent(const std::string& name, const OrderedMap<std::string, std::string>& values);
    static Event<const Value&>& ConversionDataLoaded();

private:
    void OnConversionData(const PortAnswer& answer);

    Event<const Value&> conversionDataLoaded;
};

} // namespace engine
