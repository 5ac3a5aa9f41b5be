/*
 * Defines the components and settings that the content tests load. The types that content fills
 * name their usable members in BOOST_DESCRIBE_CLASS, and RegisterParts hands the components and
 * the table to the registry. A new field therefore needs an entry in that list as well, or content
 * can't set it.
 */
#pragma once
#include <map>

#include "engine/content/Asset.h"
#include "engine/content/Call.h"
#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/core/PerApp.h"
#include "engine/math/Colors.h"
#include "engine/math/Curve.h"
#include "engine/value/Enum.h"

// Components and settings for the tests of content, registered like those of a subsystem.

namespace engine {

// Declared only, so that users of this header don't need the whole registry.
class Types;
void RegisterParts(Types& types);

ENUM(Size, int, Small = 0, Medium, Big)

class Label : public Component {
public:
    std::string text = "none";

    BOOST_DESCRIBE_CLASS(Label, (Component), (text), (), ())
};

// Not a component itself, so a reference to it has to be found by interface.
class Bar {
public:
    virtual ~Bar() = default;
    virtual float Progress() const = 0;
};

class HealthBar : public Component, public Bar {
public:
    float Progress() const override { return progress; }
    float progress = 1;

    BOOST_DESCRIBE_CLASS(HealthBar, (Component), (progress), (), ())
};

struct Ammo {
    std::string name;
    int count = 1;
    std::vector<Ref<SceneObject>> muzzles;

    BOOST_DESCRIBE_CLASS(Ammo, (), (name, count, muzzles), (), ())
};

struct SpeedTable {
    // Left out of the description below, so it is not a field that content can write.
    std::string name;
    std::map<Size, float> speeds;
    Asset<SpeedTable> next;

    BOOST_DESCRIBE_CLASS(SpeedTable, (), (speeds, next), (), ())
};

class Gun : public Component {
public:
    float heat = 0.5f;
    int rounds = 10;
    bool isLoaded = false;
    Size size = Size::Small;
    glm::vec3 recoil{1, 2, 3};
    // glm takes w first, so this is no turn at all.
    glm::quat turn{1, 0, 0, 0};
    Color color{1};
    LayerMask targets;
    Curve spread;
    std::optional<float> limit;
    std::vector<Ammo> ammo;
    std::map<Size, std::vector<int>> table;
    // The underscore is dropped in content, where the field is called "template".
    std::string template_;
    Ref<Label> label;
    Ref<Bar> bar;
    Ref<SceneObject> muzzle;
    Template<Label> shell;
    Asset<SpeedTable> speeds;
    PartOf<SpeedTable> part;

    BOOST_DESCRIBE_CLASS(Gun, (Component),
                         (heat, rounds, isLoaded, size, recoil, turn, color, targets, spread, limit, ammo, table,
                          template_, label, bar, muzzle, shell, speeds, part),
                         (), ())
};

/// Takes the place of a Gun: has its fields and one more.
class LaserGun : public Gun {
public:
    // Adds a message when the focus is negative; the default of 0 passes.
    void FindFaults(std::vector<std::string>& faults) const {
        if (focus < 0) faults.emplace_back("the focus lies behind the gun");
    }
    float focus = 0;

    // Names only its own field and takes the others through its base Gun.
    BOOST_DESCRIBE_CLASS(LaserGun, (Gun), (focus), (), ())
};

class Button : public Component {
public:
    Call click;
    Ref<Label> caption;

    BOOST_DESCRIBE_CLASS(Button, (Component), (click, caption), (), ())
};

class Page : public Component {
public:
    static inline PerApp<int> staticCalls;

    void OnButton(Button& item) { lastItem = &item; }
    void OnStep(int foot) { steps += foot; }
    void Close() { isClosed = true; }
    static void Quit() { ++*staticCalls; }

    Ref<Label> title = needed;
    // Not described, like the two below: the methods above set these, and tests read them.
    Ref<Button> lastItem;
    int steps = 0;
    bool isClosed = false;

    // Methods stand here beside the field, the static one too, so that they can be found by name.
    BOOST_DESCRIBE_CLASS(Page, (Component), (title, OnButton, OnStep, Close, Quit), (), ())
};

} // namespace engine
