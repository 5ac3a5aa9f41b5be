#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "engine/text/Trim.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace engine {
class SceneObject;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Small numeric and text tools.
class HelpTools {
public:
    /// A model that can be written as a dictionary and filled from one.
    class IDictTransformable {
    public:
        virtual ~IDictTransformable() = default;
        virtual engine::Value::Table ToDictionary() const = 0;
        virtual void LoadFromDictionary(const engine::Value::Table& dict) = 0;
    };

    /// Strictly nearer than the tolerance.
    static bool Approximately(double a, double b, double tolerance) { return std::abs(a - b) < tolerance; }
    static bool Approximately(float a, float b, float tolerance) { return std::abs(a - b) < tolerance; }

    /// Bends the deflection of an axis: softer near the centre below 0.5, sharper above.
    static float ApplySensitivity(float value, float sensitivity);
    /// Only near the true power: joysticks were tuned with it.
    static double PowerA(double a, double b);
    /// Degrees; far outside the range the lower limit wins.
    static float ClampAngle(float value, float min, float max);
    /// Degrees about the axis.
    static float SignedAngle(const engine::Vector3& from, const engine::Vector3& to, const engine::Vector3& axis);

    /// The prefix, then RRGGBBAA: inline colours of the 2D kit with "^C".
    static std::string ToUi2dColorFormatString(const engine::Color& color, std::string_view prefix);
    static std::string MakeFirstLetterBigAndSmallAnother(std::string_view text);
    /// "gathmor/vehicles" for "vehicles".
    static std::string GameBundle(std::string_view bundleName);

    // --- Groups of interface objects. Missing ones are skipped.
    using Labels = std::span<const engine::Ref<engine::Ui2dTextMesh>>;
    using Sprites = std::span<const engine::Ref<engine::Ui2dSprite>>;
    static void SetTextToAllLabelsInCollection(Labels labels, const std::string& text);
    static void SetSpriteToAllSpritesInCollection(Sprites sprites, std::string_view name);
    static void SetColorToAllSpritesInCollection(Sprites sprites, const engine::Color& color);
    static void SetScaleToAllSpritesInCollection(Sprites sprites, const engine::Vector3& scale);
    static void SetScaleToAllSpritesInCollection(Sprites sprites, float x, float y); ///< each keeps its z
    /// Of sprites and labels; other objects have none.
    static void SetAlphaToAllInterfaceElementsInCollection(std::span<const engine::Ref<engine::SceneObject>> elements,
                                                           float alpha);
    static void SetColorToAllInterfaceElementsInCollection(std::span<const engine::Ref<engine::SceneObject>> elements,
                                                           const engine::Color& color);
    static void SetRotationToAllObjectsInCollection(std::span<const engine::Ref<engine::SceneObject>> objects,
                                                    const glm::quat& rotation);
    /// Drops characters from the end until the text fits, without dots.
    static void ClampLabelText(engine::Ui2dTextMesh* label, float width);

    /// Exact names only: digits, blanks around and lists of names are refused.
    template <engine::NamedEnum E>
    static bool TryParseToEnum(std::string_view text, E& value, E defaultValue, bool showWarning, bool ignoreCase) {
        const auto parsed = text.find(',') == std::string_view::npos && engine::Trimmed(text) == text
                                ? engine::ParseEnum<E>(text, {.anyCase = ignoreCase})
                                : std::nullopt;
        value = parsed.value_or(defaultValue);
        if (!parsed && showWarning) LogUnparsed(text, typeid(E));
        return parsed.has_value();
    }
    /// The same with the lowest value as default.
    template <engine::NamedEnum E>
    static bool TryParseToEnum(std::string_view text, E& value, bool ignoreCase) {
        return TryParseToEnum(text, value, std::ranges::min(engine::ValuesOf<E>()), false, ignoreCase);
    }
    template <engine::NamedEnum E>
    static E GetParsedEnumValue(std::string_view text, E defaultValue, bool showWarning, bool ignoreCase) {
        E value = defaultValue;
        TryParseToEnum(text, value, defaultValue, showWarning, ignoreCase);
        return value;
    }

private:
    static void LogUnparsed(std::string_view text, const std::type_info& type);
};

} // namespace game
