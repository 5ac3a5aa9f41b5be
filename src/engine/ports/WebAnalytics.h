#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace engine {

struct EventHit {
    std::string category;
    std::string action;
    std::string label;
    std::int64_t value = 0;
};

struct ItemHit {
    std::string transactionId;
    std::string name;
    std::string sku;
    std::string category;
    std::string currencyCode;
    double price = 0;
    std::int64_t quantity = 0;
};

struct TimingHit {
    std::string category;
    std::string name;
    std::string label;
    std::int64_t interval = 0;
};

/// The web analytics service. It exists once its object was made from a template, and for the rest of the run.
class WebAnalytics : public Component {
public:
    /// Null until it exists.
    static WebAnalytics* Instance();

    void LogEvent(const EventHit& hit);
    void LogScreen(const std::string& title);
    void LogItem(const ItemHit& hit);
    void LogTiming(const TimingHit& hit);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(WebAnalytics, (Component), (), (), ())

private:
    static inline PerApp<Ref<WebAnalytics>> instance;
};

} // namespace engine
