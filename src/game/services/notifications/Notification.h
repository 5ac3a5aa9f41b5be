#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/value/Enum.h"
#include "game/shop/bank/Bank.h"

namespace engine {
class Texture;
} // namespace engine

namespace game {
class JsonPrefs;
} // namespace game

/// The server's messages to a player, as the profile carries them. Unknown names read as the first member.
namespace game::Brimvale::Notifications::Models {

ENUM(Button, int, OK = 0, Close = 1, Acquire = 2, Action = 3)
ENUM(Type, int, URL = 0, Page = 1)
ENUM(Page, int, Shop = 0, Bank = 1, Map = 2, Sale = 3)
ENUM(ShopTab, int, Tank = 0, Camouflage = 1, Decal = 2)

struct ShopTabAction {
    ShopTab tab;
    std::string value; ///< the item's id
};

struct BankTabAction {
    Bank::Tab tab;
    std::string value; ///< the store's product
};

struct Action {
    explicit Action(const JsonPrefs& data);
    engine::Value ToJson() const;

    Type type;
    std::string value; ///< of a `URL`: the address
    Page location = Page::Shop;
    std::optional<ShopTabAction> shopTabAction;
    std::optional<BankTabAction> bankTabAction;
};

struct ActionButton {
    explicit ActionButton(const JsonPrefs& data);

    Button button;
    Action action;
};

struct Notification {
    explicit Notification(const JsonPrefs& data);
    std::string ToString() const; ///< as JSON
    bool operator==(const Notification& other) const { return id == other.id; }

    int id;
    std::string header;
    std::string text;
    std::string imageUri; ///< empty unless it is a whole web address
    std::vector<ActionButton> buttons;
    std::shared_ptr<engine::Texture> texture;
    bool loaded = false; ///< the picture has come or failed, or there is none
};

struct NotificationsModel {
    /// The pictures download as routines of `host`. What has no button could never be closed: it is logged and left
    /// out.
    NotificationsModel(const engine::Value::List& list, engine::Component& host);

    std::vector<std::shared_ptr<Notification>> notifications;
};

/// Refuses a message that leads to a sale while none is going.
struct NotificationValidator {
    static bool IsNotificationCorrect(const Notification& notification);
    static bool ActionButtonCheckErrors(const ActionButton& button);
    static bool ActionCheckErrors(const Action& action);
    static bool SaleCheckErrors();
};

} // namespace game::Brimvale::Notifications::Models

namespace game {
namespace NotificationModels = Brimvale::Notifications::Models;
} // namespace game
