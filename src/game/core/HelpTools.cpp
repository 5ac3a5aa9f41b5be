/*
 * Holds the arithmetic behind stick sensitivity and angles, and small text conversions for
 * colours, names and enum errors. The sensitivity curve relies on the approximate power function
 * next to it, so changing either alters how sticks respond.
 */
#include "game/core/HelpTools.h"

#include <bit>

#include "engine/core/TypeName.h"
#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/text/Case.h"
#include "engine/text/Utf8.h"
#include "game/core/DT.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

float HelpTools::ApplySensitivity(float value, float sensitivity) {
    if (Approximately(sensitivity, 0.5f, 1e-6f)) return value;
    // The bend grows from 0 at sensitivity 0.5 to 1 at 0 or 1, mixing the straight line with a
    // cube or a cube root. At sensitivity 0.25, a value of 0.5 gives 0.5 * 0.5 + 0.5 * 0.125 =
    // 0.3125.
    const float bend = std::abs(1 - 2 * sensitivity);
    if (sensitivity < 0.5f) return (1 - bend) * value + bend * value * value * value;
    // PowerA needs a positive base, so the root is taken of the size and the sign is put back
    // afterwards.
    const float size = std::abs(value);
    const auto root = static_cast<float>(PowerA(size, 1.0 / 3.0));
    return (value < 0 ? -1.f : 1.f) * ((1 - bend) * size + bend * root);
}

double HelpTools::PowerA(double a, double b) {
    constexpr std::int64_t ONE = 4606921280493453312; // the bits of a number a little below 1
    // The bits of a positive double grow roughly with its logarithm, so scaling their distance
    // from ONE by `b` approximates the power.
    const auto bits = std::bit_cast<std::int64_t>(a);
    return std::bit_cast<double>(
        Truncate<std::int64_t>(static_cast<double>(bits - ONE) * b + static_cast<double>(ONE)));
}

float HelpTools::ClampAngle(float value, float min, float max) {
    if (DeltaAngle(value, min) > 0) return min;
    if (DeltaAngle(value, max) < 0) return max;
    return value;
}

float HelpTools::SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis) {
    // The lengths of `from` and `to` cancel out in atan2, but `axis` must have length 1.
    return std::atan2(glm::dot(axis, glm::cross(from, to)), glm::dot(from, to)) * 57.29578f;
}

std::string HelpTools::ToUi2dColorFormatString(const Color& color, std::string_view prefix) {
    std::string text(prefix);
    // Truncates, so 0.5 becomes 7F; the clamp keeps each part at two digits.
    for (int part = 0; part < 4; ++part) text += fmt::format("{:02X}", std::clamp(Truncate(color[part] * 255), 0, 255));
    return text;
}

std::string HelpTools::MakeFirstLetterBigAndSmallAnother(std::string_view text) {
    const std::string_view first = Cut(text, 1);
    return Upper(first) + Lower(text.substr(first.size()));
}

std::string HelpTools::GameBundle(std::string_view bundleName) {
    return Lower(NameOf(GameFacts::CurInterface())) + "/" + std::string(bundleName);
}

void HelpTools::LogUnparsed(std::string_view text, const std::type_info& type) {
    DT::LogError("Can't parse value {0} to enum of type {1}", text, ReadableTypeName(type));
}

} // namespace game
