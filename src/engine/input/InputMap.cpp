/*
 * Edits the elements of one map and converts the map to and from XML. Elements are known by ids
 * that are unique within the map, while their order decides which one is found first for an
 * action. Stored text names keys and controls but numbers actions and categories, so both
 * directions of the conversion need the configuration. Reading is strict: apart from actions that
 * no longer exist, one bad element discards the whole map.
 */
#include "engine/input/InputMap.h"

#include "engine/input/CustomController.h"
#include "engine/input/InputConfiguration.h"
#include "engine/input/XmlText.h"

namespace engine {

int InputMap::NextId() const {
    int next = 0;
    // One above the highest id, not the count: with ids 0 and 5 left the next is 6, so no existing
    // element is hit. Deleting the highest frees its id for reuse.
    for (const Element& element : elements) next = std::max(next, element.id + 1);
    return next;
}

InputMap::Element& InputMap::Create(int action, AxisContribution direction, Key key) {
    return elements.emplace_back(Element{NextId(), action, direction, key, -1});
}

bool InputMap::Replace(int id, int action, AxisContribution direction, Key key) {
    for (Element& element : elements) {
        if (element.id != id) continue;
        // Keeps the id and the place in the list, but resets the control to -1; a caller that
        // wants a control must set it again.
        element = {id, action, direction, key, -1};
        return true;
    }
    return false;
}

bool InputMap::Delete(int id) {
    return std::erase_if(elements, [&](const Element& element) { return element.id == id; }) != 0;
}

const InputMap::Element* InputMap::FirstFor(int action, AxisContribution direction) const {
    const auto found = std::find_if(elements.begin(), elements.end(), [&](const Element& element) {
        return element.action == action && element.direction == direction;
    });
    return found == elements.end() ? nullptr : &*found;
}

std::string InputMap::TypeName() const { return NameOf(controller) + (IsCustom() ? "ControllerMap" : "Map"); }

std::string InputMap::HardwareIdentifier() const {
    return IsCustom() ? std::string(CustomController::TAG) : NameOf(controller);
}

std::string InputMap::ToXml(const InputConfiguration& configuration) const {
    XmlText text(TypeName());
    text.root.append_attribute("category") = category;
    text.root.append_attribute("layout") = layout;
    for (const Element& element : elements) {
        pugi::xml_node node = text.root.append_child("element");
        node.append_attribute("id") = element.id;
        node.append_attribute("action") = element.action;
        node.append_attribute("direction") = NameOf(element.direction).c_str();
        // The name is stored rather than the number, since a control's number is its place in the
        // configuration and shifts when controls are added before it.
        node.append_attribute(IsCustom() ? "control" : "key") = configuration.NameOfSource(element).c_str();
    }
    return text.Write();
}

std::shared_ptr<InputMap> InputMap::FromXml(std::string_view text, const InputConfiguration& configuration) {
    const XmlText xml(text);
    auto map = std::make_shared<InputMap>();
    if (std::string_view(xml.root.name()) == "CustomControllerMap") map->controller = ControllerKind::Custom;
    const auto category = XmlText::Number<int>(xml.root, "category");
    const auto layout = XmlText::Number<int>(xml.root, "layout");
    // The map starts as a keyboard map unless the root says custom, so comparing names refuses
    // other roots, "MouseMap" among them.
    if (map->TypeName() != xml.root.name() || !category || !layout || !configuration.FindCategory(*category))
        return nullptr;
    map->category = *category;
    map->layout = *layout;

    std::set<int> ids;
    for (const pugi::xml_node& node : xml.root.children()) {
        const auto id = XmlText::Number<int>(node, "id");
        const auto action = XmlText::Number<int>(node, "action");
        const auto direction = ParseEnum<AxisContribution>(node.attribute("direction").value());
        // Ids run from 0 to 9999, which also keeps `NextId` far from overflow. The id is noted
        // before the action is looked up, so a duplicate is refused even if its first holder gets
        // skipped.
        if (!id || *id < 0 || *id >= MOST_ELEMENTS || !ids.insert(*id).second) return nullptr;
        if (!action || !direction) return nullptr;
        if (!configuration.FindAction(*action)) continue; // another version of the game had it

        Element element{*id, *action, *direction, Key::None, -1};
        const std::string_view source = node.attribute(map->IsCustom() ? "control" : "key").value();
        if (map->IsCustom()) {
            element.control = configuration.FindControl(source);
        } else {
            element.key = FindKey(source);
        }
        // An empty source is let through, so an element with nothing assigned can be stored and
        // read again. A source that was given but not recognised leaves key None and control -1,
        // and the test relies on that pair having an empty name.
        if (!source.empty() && configuration.NameOfSource(element).empty()) return nullptr;
        map->elements.push_back(element);
    }
    return map;
}

} // namespace engine
