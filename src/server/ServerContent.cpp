/*
 * Reads the server's JSON files, lays changes over them and refuses to start with content that
 * lacks what is needed. The constructor reads the base files, lays over the siblings' options and
 * then `changedOptions`, and checks only the result. Later calls leave the stored trees alone:
 * OptionsAt and Translations work on copies.
 */
#include "server/ServerContent.h"

#include <stdexcept>

#include "engine/text/Compare.h"
#include "engine/value/Json.h"
#include "server/Call.h"
#include "server/boards/Tournament.h"
#include "server/economy/Catalogue.h"

namespace server {

namespace {

// Tables are merged key by key, and anything else, lists too, is replaced whole. {"a": {"x": 1,
// "y": 2}} under {"a": {"y": 3}} becomes {"a": {"x": 1, "y": 3}}. A key can be added or changed
// this way, but not removed.
void LayOver(engine::Value& value, const engine::Value& changes) {
    if (!value.IsTable() || !changes.IsTable()) {
        value = changes;
        return;
    }
    for (const auto& [key, change] : changes.AsTable()) LayOver(value.EditTable()[key], change);
}

void SetEndTimes(engine::Value& value, UnixSecond endOfWeek) {
    if (value.IsList()) {
        for (engine::Value& item : value.EditList()) SetEndTimes(item, endOfWeek);
    } else if (value.IsTable()) {
        for (auto& [key, entry] : value.EditTable()) {
            if (key == "endTime" && entry.AsText() == "week") {
                entry = endOfWeek;
            } else {
                SetEndTimes(entry, endOfWeek);
            }
        }
    }
}

/// A misspelt one would count as silver. That of the bank's real money stands beside no "value".
void CheckCurrencies(const engine::Value& value, const std::string& place) {
    // Only table keys lengthen `place`; items of a list keep the place of their list, so the
    // message also prints the faulty value itself.
    for (const engine::Value& item : value.AsList()) CheckCurrencies(item, place);
    for (const auto& [key, entry] : value.AsTable()) CheckCurrencies(entry, place + "/" + key);
    const engine::Value& currency = value["currency"];
    if (currency.IsNone() || value["value"].IsNone()) return;
    if (!engine::EqualsIgnoreCase(currency.AsText(), "gold") && !engine::EqualsIgnoreCase(currency.AsText(), "silver"))
        throw std::runtime_error(fmt::format("{}: {} is neither gold nor silver", place, WriteJson(value)));
}

/// What no game can do without: a misspelt name would keep all games out, give everybody a robot that stands still, or
/// let no new player in.
void Check(const engine::Value& options, const engine::Value& newProfile) {
    const auto expect = [](bool isSound, const std::string& fault) {
        if (!isSound) throw std::runtime_error(fault);
    };
    // Those that GameData.Options.cpp requires.
    for (const char* section : {"GameData", "SocialSettings", "BotSettings", "TanksData", "MatchmakerSettings",
                                "TournamentAwards", "Chat", "ProfileInfo", "Maps", "ClanSettings", "DonateCatalog"})
        expect(!options[section].IsNone(), fmt::format("options.json has no section \"{}\"", section));
    expect(!options["MatchmakerSettings"]["rules"].IsNone(), "options.json has no \"rules\" in \"MatchmakerSettings\"");
    const engine::Value& robots = options["TanksData"]["tanks"];
    for (const engine::Value& robot : robots.AsList()) {
        const std::string name =
            fmt::format("options.json: robot {} \"{}\"", robot["id"].AsInt(), robot["tankName"].AsText());
        for (const char* figure : {"baseArmor", "baseDamage", "baseSpeed", "baseROF"})
            expect(RealNumber(robot[figure]) > 0, fmt::format("{} has no \"{}\" above 0", name, figure));
        // The fallback of -1 tells a missing price from a price of 0, which is allowed. The
        // figures of the new profile below are checked in the same way.
        expect(RealNumber(robot["price"]["value"], -1) >= 0, fmt::format("{} has no \"price\" with a \"value\"", name));
    }
    for (const char* key : {"Gold", "Silver", "Experience", "Fuel", "MaxFuel", "LastVisit", "CurrentTank"})
        expect(newProfile[key].AsDouble(-1) >= 0, fmt::format("new_profile.json has no \"{}\" of 0 or more", key));
    expect(newProfile["Tanks"].Size() > 0, "new_profile.json has no \"Tanks\"");
    // Uses the robots after all changes were laid over, so a sibling that replaces the list of
    // tanks must keep the one a new player starts with.
    expect(!WithId(robots, newProfile["CurrentTank"].AsInt()).IsNone(),
           "options.json has no robot for the \"CurrentTank\" of new_profile.json");
}

} // namespace

engine::Value ReadContent(const engine::Folder& folder, const std::string& file) {
    const auto text = folder.Read(file);
    if (!text) throw std::runtime_error(fmt::format("{}/{} is missing", folder.Root(), file));
    const engine::Json json = engine::ReadJson(*text, engine::JsonSyntax::Content);
    if (!json.Ok())
        throw std::runtime_error(fmt::format("{}/{}:{}: {}", folder.Root(), file, json.errorLine, json.error));
    return json.value;
}

engine::Value ReadSettings(const std::string& path) {
    // Without a slash rfind gives npos, and adding 1 wraps it to 0: the whole path is then the
    // file's name, in the folder ".". "a/b.json" gives 2, hence "a/" and "b.json".
    const std::size_t name = path.rfind('/') + 1;
    return ReadContent(engine::Folder(name > 0 ? path.substr(0, name) : "."), path.substr(name));
}

// The members are initialised in the order of their declaration, so `folder` has to stay declared
// before the three trees that are read through it. `this->` is needed because the parameter of the
// same name is only a string.
ServerContent::ServerContent(const std::string& folder, const engine::Value& changedOptions, const std::string& sibling)
    : folder(folder),
      options(ReadContent(this->folder, "options.json")),
      newProfile(ReadContent(this->folder, "new_profile.json")),
      battle(ReadContent(this->folder, "battle.json")) {
    if (!sibling.empty()) {
        // "all" comes first, so that the sibling's own file wins where both set a key. Both option
        // files must exist, while a file of texts may be missing.
        for (const std::string& name : {std::string("all"), sibling}) {
            LayOver(options.EditTable()["options"], ReadContent(this->folder, "siblings/" + name + ".json"));
            const std::string texts = "siblings/texts/" + name + ".json";
            if (this->folder.Read(texts)) LayOver(siblingTexts, ReadContent(this->folder, texts));
        }
    }
    if (changedOptions.IsTable()) LayOver(options.EditTable()["options"], changedOptions);
    Check(options["options"], newProfile);
    CheckCurrencies(options["options"], "options.json");
    CheckCurrencies(battle, "battle.json");
}

// The stored options keep the word "week", so each call reckons the end anew from `now`, and a
// server that runs for many weeks doesn't hand out an end that has passed.
engine::Value ServerContent::OptionsAt(UnixSecond now) const {
    engine::Value tree = options["options"];
    SetEndTimes(tree, EndOfWeek(now));
    return tree;
}

std::string ServerContent::Translations(const std::string& file) const {
    const std::string path = "translations/" + file;
    // With nothing to lay over, the file goes out as it was written, or as an empty table if it is
    // missing. With sibling texts it must exist, as ReadContent throws otherwise.
    if (!siblingTexts[file].IsTable()) return folder.Read(path).value_or("{}");
    engine::Value texts = ReadContent(folder, path);
    LayOver(texts, siblingTexts[file]);
    return engine::WriteJson(texts);
}

} // namespace server
