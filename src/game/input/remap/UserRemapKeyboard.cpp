/*
 * Turns the key map of one category into rows, and the player's choices back into changes of that
 * map. Initialize reads the map and gives the factory copies of its bindings; a row that has
 * caught a key calls Remap, which edits the live map and runs Initialize again so that the copies
 * match. Save writes the live maps, Cancel reloads them from the store, and Reset asks for
 * confirmation first.
 */
#include "game/input/remap/UserRemapKeyboard.h"

#include "engine/input/InputMapping.h"
#include "engine/ui2d/Ui2dItem.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/input/Input.h"
#include "game/localization/Localizer.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

std::shared_ptr<InputMap> UserRemapKeyboard::ControllerMap() const {
    return Brimvale::Input::InputPlayer()->FirstMap(ControllerKind::Keyboard, static_cast<int>(category));
}

std::vector<int> UserRemapKeyboard::ActionIds(const InputMap& map) {
    std::vector<int> ids;
    for (const InputMap::Element& binding : map.elements) {
        if (std::ranges::find(ids, binding.action) == ids.end()) ids.push_back(binding.action);
    }
    return ids;
}

const InputAction* UserRemapKeyboard::GetInputActionById(int id) {
    const InputAction* action = InputMapping::Configuration().FindAction(id);
    // Actions outside category 0 count as unknown, so Initialize makes no row for them.
    return action && action->category == 0 ? action : nullptr;
}

void UserRemapKeyboard::Initialize() {
    const auto map = ControllerMap();
    if (!map) return;
    Value::List rows;
    const std::vector<int> ids = ActionIds(*map);
    for (std::size_t index = 0; index < ids.size(); ++index) {
        const InputAction* action = GetInputActionById(ids[index]);
        if (!action) continue;
        for (AxisContribution direction : {AxisContribution::Positive, AxisContribution::Negative}) {
            // The index counts skipped actions too. An axis at index 4 with W on its positive and
            // S on its negative side makes two rows, whose ids are "4" and "4-".
            KeyRemapItem::Data row{static_cast<int>(index), *action, direction, {}};
            for (const InputMap::Element& binding : map->elements) {
                if (binding.action == action->id && binding.direction == direction) {
                    row.ActionElementMaps.push_back(binding);
                }
            }
            if (!row.ActionElementMaps.empty()) rows.push_back(Value::Box(std::move(row)));
        }
    }
    factory->CreateAll(rows, ParamDict().Add("parentPanel", Value::Box(Ref<UserRemapKeyboard>(this))),
                       rows.size() != factory->Items().size());
}

void UserRemapKeyboard::Remap(const KeyRemapItem::Data& data, KeyRemapItem::Data::ButtonType btnType, Key key) {
    InputMap& map = *ControllerMap();
    for (InputMap::Element& binding : map.elements) {
        // Emptied before the new key is set, or the target would lose it too. The binding itself
        // stays in the map, since Initialize makes no row for a side without bindings.
        if (binding.key == key) binding.key = Key::None;
    }
    if (const InputMap::Element* target = data.GetButtonActionElementMap(btnType)) {
        map.Replace(target->id, target->action, target->direction, key);
    } else {
        map.Create(data.InputAction.id, data.AxisContribution, key);
    }
    // Comes last, because `data` is the calling row's own and Initialize can replace it.
    Initialize();
}

bool UserRemapKeyboard::IsAnyItemRemapInProcess() const {
    return std::ranges::any_of(factory->Items(), [](const Ref<IItem>& item) {
        const auto* row = dynamic_cast<const KeyRemapItem*>(item.Get());
        return row && row->IsRemapInProcess();
    });
}

void UserRemapKeyboard::OnClick(Ui2dItem& btn) {
    const std::string& name = btn.Object().name;
    if (name == "btnCancel") {
        LoadAllMaps();
        GUIPager::Back();
    } else if (name == "btnSave") {
        SaveAllMaps();
        GUIPager::Back();
    } else if (name == "btnReset") {
        MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("SettingsResetConfirmation"),
                         On<&UserRemapKeyboard::OnResetAnswer>(this));
    }
}

void UserRemapKeyboard::OnResetAnswer(MessageAnswer answer) {
    if (answer != MessageAnswer::Yes) return;
    ResetOnDefault();
    // The reset changes the maps alone; until this call the rows hold copies of the old bindings.
    Initialize();
}

} // namespace game
