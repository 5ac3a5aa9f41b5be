/*
 * Parses the server's list into notifications, starts a picture routine for each one that is kept,
 * and can write a message back as JSON. An action reads only the keys that its type and location
 * call for. The picture routine shares ownership of its notification and sets `loaded` at its end,
 * which is what a waiting reader polls. The validator is a separate check against the present
 * state of the game.
 */
#include "game/services/notifications/Notification.h"

#include "engine/http/Web.h"
#include "engine/render/Texture.h"
#include "engine/value/Json.h"
#include "game/core/HelpTools.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"
#include "game/services/notifications/NotificationsManager.h"

namespace game::Brimvale::Notifications::Models {

using engine::Log;
using engine::NameOf;
using engine::Value;

namespace {

template <class E>
E ReadName(const JsonPrefs& data, const char* key) {
    // This zero value is what stands when the parse writes nothing.
    E member{};
    HelpTools::TryParseToEnum(data.ValueString(key), member, true);
    return member;
}

bool IsWebAddress(std::string_view text) {
    if (!text.starts_with("http://") && !text.starts_with("https://")) return false;
    // What follows the `//` must not be empty or start with a slash. Characters are compared as
    // unsigned, so bytes of 128 and above do not turn negative and count as control characters.
    const std::string_view rest = text.substr(text.find("//") + 2);
    return !rest.empty() && rest.front() != '/' && std::ranges::none_of(rest, [](unsigned char c) { return c <= ' '; });
}

// The pointer is taken by value: the routine runs on after its starter returns, and its copy keeps
// the notification alive across the wait.
engine::Routine DownloadPicture(std::shared_ptr<Notification> notification) {
    if (!notification->imageUri.empty()) {
        const engine::Transfer read = engine::Web::Get(notification->imageUri);
        co_yield engine::Until(read);
        if (NotificationsManager::Dbg()) Log::Error("Notification.DownloadFinished!");
        std::string error = read.Error();
        if (error.empty()) notification->texture = engine::Texture::DecodeOrNone(read.Bytes());
        // Bytes that arrive but do not decode get an error text of their own, so both kinds of
        // failure end in the one log line below.
        if (error.empty() && !notification->texture) error = "not a picture";
        if (!error.empty()) Log::Error("Notification.DownloadFinished error: {}", error);
    }
    notification->loaded = true;
}

} // namespace

Action::Action(const JsonPrefs& data) : type(ReadName<Type>(data, "type")), value(data.ValueString("value")) {
    // A URL action keeps the default location, Shop, and has neither tab action, so `location`
    // means something only for a Page.
    if (type != Type::Page) return;
    location = ReadName<Page>(data, "location");
    if (location == Page::Shop) shopTabAction = ShopTabAction{ReadName<ShopTab>(data, "tab"), value};
    if (location == Page::Bank) bankTabAction = BankTabAction{ReadName<Bank::Tab>(data, "tab"), value};
}

Value Action::ToJson() const {
    Value::Table json{{"type", NameOf(type)}, {"value", value}};
    if (type == Type::Page) json["location"] = NameOf(location);
    // The constructor sets at most one of the two tab actions, so these lines do not overwrite
    // each other's `tab`.
    if (shopTabAction) json["tab"] = NameOf(shopTabAction->tab);
    if (bankTabAction) json["tab"] = NameOf(bankTabAction->tab);
    return json;
}

ActionButton::ActionButton(const JsonPrefs& data)
    : button(ReadName<Button>(data, "button")), action(JsonPrefs(Value(data.ValueObjectDict("action")))) {}

Notification::Notification(const JsonPrefs& data)
    : id(data.ValueInt("id")), header(data.ValueString("header")), text(data.ValueString("text")) {
    if (std::string address = data.ValueString("imageUri"); IsWebAddress(address)) imageUri = std::move(address);
    for (const Value& element : data.ValueObjectList("buttons")) {
        // An element that is not a table is passed over without a log line, which may leave the
        // message with no buttons.
        if (element.IsTable()) buttons.emplace_back(JsonPrefs(element));
    }
}

std::string Notification::ToString() const {
    Value::List list;
    for (const ActionButton& each : buttons) {
        list.emplace_back(Value::Table{{"button", NameOf(each.button)}, {"action", each.action.ToJson()}});
    }
    return engine::WriteJson(
        Value::Table{{"id", id}, {"header", header}, {"text", text}, {"imageUri", imageUri}, {"buttons", list}});
}

NotificationsModel::NotificationsModel(const Value::List& list, engine::Component& host) {
    for (const Value& element : list) {
        if (!element.IsTable()) {
            Log::Error("A notification is dropped: it is not an object");
            continue;
        }
        const auto notification = std::make_shared<Notification>(JsonPrefs(element));
        if (notification->buttons.empty()) {
            Log::Error("A notification is dropped: {} has no buttons", notification->id);
            continue;
        }
        // The list and the download share the message, so the model may be gone while pictures are
        // still coming.
        notifications.push_back(notification);
        host.Start(DownloadPicture(notification));
    }
}

// The check functions answer true for a fault, so a single faulty button refuses the whole
// message.
bool NotificationValidator::IsNotificationCorrect(const Notification& notification) {
    return std::ranges::none_of(notification.buttons, ActionButtonCheckErrors);
}

bool NotificationValidator::ActionButtonCheckErrors(const ActionButton& button) {
    // The actions of other kinds of button are not looked at, since a click on those carries none
    // out.
    return button.button == Button::Action && ActionCheckErrors(button.action);
}

bool NotificationValidator::ActionCheckErrors(const Action& action) {
    return action.type == Type::Page && action.location == Page::Sale && SaleCheckErrors();
}

bool NotificationValidator::SaleCheckErrors() { return !GameData::IsSaleGoing(); }

} // namespace game::Brimvale::Notifications::Models
