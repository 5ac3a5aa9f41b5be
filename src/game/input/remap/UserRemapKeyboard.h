#pragma once
#include <memory>

#include "engine/value/Enum.h"
#include "game/input/remap/KeyRemapItem.h"
#include "game/ui/MessageAnswer.h"

namespace game {

/// The page on which the player binds each action of one kind of vehicle to two keys, and the keeping of those keys in
/// the device's store. A change acts at once, and is stored only by saving.
class UserRemapKeyboard : public engine::Component {
public:
    /// The categories of `input.json`.
    ENUM_IN_CLASS(Category, int, Default = 0, Tank = 1, SpaceShip = 2, Aircraft = 3, Helicopter = 4, Ravendel = 5,
                  Robot = 6)

    Category category = Category::Tank;
    engine::Ref<Factory> factory = engine::needed;

    // --- The store (UserRemapKeyboard.Storage.cpp)
    /// Drops what was not saved. Keys stored by a version with other actions are carried over; missing or damaged ones
    /// end in the defaults.
    void LoadAllMaps();
    static void SaveAllMaps();
    static void ResetOnDefault();
    static void CopyOneCategoryActionsToAnother(Category sourceCategory, Category destinationCategory);

    /// Fills the rows anew.
    void Initialize();
    /// Every other binding loses this key.
    void Remap(const KeyRemapItem::Data& data, KeyRemapItem::Data::ButtonType btnType, engine::Key key);
    bool IsAnyItemRemapInProcess() const;
    /// Null for an unknown id.
    static const engine::InputAction* GetInputActionById(int id);
    /// By the button's name: "btnCancel", "btnSave", "btnReset".
    void OnClick(engine::Ui2dItem& btn);

    void OnEnabled() override { Initialize(); }

    BOOST_DESCRIBE_CLASS(UserRemapKeyboard, (engine::Component), (category, factory, OnClick), (), ())

private:
    /// The player's keys of this page's category; null when he has none.
    std::shared_ptr<engine::InputMap> ControllerMap() const;
    /// Each once, in the order of the map.
    static std::vector<int> ActionIds(const engine::InputMap& map);
    void Migrate(const engine::InputMap& stored);
    void OnResetAnswer(MessageAnswer answer);
};

} // namespace game
