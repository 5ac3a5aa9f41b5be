#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"

namespace game {

struct ServiceSettingsKeys {
    ENUM_IN_CLASS(Service, int, EngineAds = 0, GooglePlayGames = 1, Steam = 2)
    ENUM_IN_CLASS(Field, int, GameID = 0, RewardedZoneKey = 1, GettingGoldEventKey = 2, GettingSilverEventKey = 3,
                  SpendingGoldEventKey = 4, SpendingSilverEventKey = 5, AppId = 6)
};

/// The public ids by which outside services know this game's events and places. It lives for the whole run.
class ServiceSettings : public engine::Component, public Singleton<ServiceSettings, SecondCopy::LosesObject> {
public:
    struct Field {
        ServiceSettingsKeys::Field name{};
        std::string value;

        BOOST_DESCRIBE_CLASS(Field, (), (name, value), (), ())
    };
    struct Service {
        /// Empty, with an error line, when the field is missing.
        std::string operator[](ServiceSettingsKeys::Field field) const;
        /// A missing field is not added.
        void Set(ServiceSettingsKeys::Field field, const std::string& value);

        ServiceSettingsKeys::Service name{};
        std::vector<Field> fields;

        BOOST_DESCRIBE_CLASS(Service, (), (name, fields), (), ())
    };

    static ServiceSettings* Services() { return Instance(); }
    /// None, with an error line, when the service is missing.
    Service* operator[](ServiceSettingsKeys::Service service);

    std::vector<Service> services;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(ServiceSettings, (engine::Component), (services), (), ())
};

} // namespace game
