#pragma once
#include <vector>

#include "engine/ui2d/Ui2dToggle.h"

namespace engine {

/// A row of toggles of which one is selected.
class Ui2dToggleGroup : public Component {
public:
    std::vector<Ref<Ui2dToggle>> toggles; ///< replaced by `SetToggles`
    int selectedIndex = 0;                ///< written by `SetSelectedIndex`
    Call changeHandler;                   ///< set in content; `{}` switches it off

    Event<Ui2dToggleGroup&> OnChanged;

    /// Tells of the change within this call, and only of a real one.
    void SetSelectedIndex(int index);
    /// Tells nobody.
    void SetToggles(std::vector<Ref<Ui2dToggle>> newToggles);
    Ui2dToggle* SelectedToggle() const;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Ui2dToggleGroup, (Component), (toggles, selectedIndex, changeHandler), (), ())

private:
    void Connect();
    void ShowSelection();
    void OnToggled(Ui2dToggle& toggle);
};

} // namespace engine
