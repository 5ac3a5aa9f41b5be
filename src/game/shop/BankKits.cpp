#include "game/shop/BankKits.h"

#include "game/battle/flow/GameManager.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"

namespace game::BankKits {

using engine::Value;

NewbieKit::NewbieKit(std::string id, const Value& dictionary) : ID(std::move(id)) {
    const JsonPrefs prefs(dictionary);
    NeedToShow = prefs.ValueBool("needToShow");
    AvailableFrom = UnixSecond(prefs.ValueLong("availableFrom"));
    AvailableTo = UnixSecond(prefs.ValueLong("availableTo"));
}

std::string NewbieKit::TemplateName() const { return ID.substr(ID.find('.') + 1); }

std::string NewbieKit::TemplatePath() const {
    return fmt::format("{}/Interface/Hangar/BankKits/{}/brimvale.{}", GameManager::CurrentResourcesFolder(),
                       engine::NameOf(Type::Newbie), TemplateName());
}

GoldKit::GoldKit(std::string id, const Value& dictionary) : NewbieKit(std::move(id), dictionary) {
    const JsonPrefs prefs(dictionary);
    DisplayedAmount = prefs.ValueInt("displayedAmount");
    DailyReward = prefs.ValueInt("dailyReward");
    Duration = prefs.ValueInt("duration");
}

VehicleKit::VehicleKit(std::string id, const Value& dictionary) : NewbieKit(std::move(id), dictionary) {
    for (const auto& [name, value] : dictionary["content"].AsTable()) {
        const auto part = engine::ParseEnum<BankKits::Content>(name);
        const auto number = ToInt(value);
        if (part && number) Content.insert_or_assign(*part, *number);
    }
}

namespace {

template <class Kit>
std::shared_ptr<NewbieKit> Create(const std::string& id, const Value& dictionary,
                                  std::initializer_list<const char*> needed) {
    const auto isThere = [&](const char* key) { return dictionary.AsTable().contains(key); };
    const bool isComplete = isThere("needToShow") && isThere("availableFrom") && isThere("availableTo") &&
                            std::ranges::all_of(needed, isThere);
    return isComplete ? std::make_shared<Kit>(id, dictionary) : nullptr;
}

} // namespace

std::shared_ptr<NewbieKit> Factory::Get(const std::string& id, const Value& dictionary) {
    if (id == "brimvale.vip_kit") return Create<VIPKit>(id, dictionary, {});
    if (id == "brimvale.gold_kit") {
        return Create<GoldKit>(id, dictionary, {"displayedAmount", "dailyReward", "duration"});
    }
    if (id == "brimvale.vehicle_kit") return Create<VehicleKit>(id, dictionary, {"content"});
    return nullptr;
}

} // namespace game::BankKits
