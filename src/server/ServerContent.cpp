#include "server/ServerContent.h"

#include <stdexcept>

#include "engine/value/Json.h"

namespace server {

namespace {

engine::Value Read(const engine::Folder& folder, const char* file) {
    const auto text = folder.Read(file);
    if (!text) throw std::runtime_error(fmt::format("{}/{} is missing", folder.Root(), file));
    const engine::Json json = engine::ReadJson(*text, engine::JsonSyntax::Content);
    if (!json.Ok())
        throw std::runtime_error(fmt::format("{}/{}:{}: {}", folder.Root(), file, json.errorLine, json.error));
    return json.value;
}

} // namespace

ServerContent::ServerContent(const std::string& folder)
    : folder(folder),
      options(Read(this->folder, "options.json")),
      newProfile(Read(this->folder, "new_profile.json")),
      battle(Read(this->folder, "battle.json")) {}

} // namespace server
