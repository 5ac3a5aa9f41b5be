/*
 * Moves the object around its remembered position by an offset in x and y, made from noise, random
 * numbers or waves and weakened towards the end.
 */
#include "game/ui/tweens/TweenShake.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Noise.h"
#include "engine/math/Scalars.h"
#include "engine/random/Random.h"

namespace game {

using namespace engine;

void TweenShake::OnInit() { startPosition = Object().LocalPosition(); }
void TweenShake::OnSetToInitialState() { Object().SetLocalPosition(startPosition); }

Routine TweenShake::Animate() {
    const float start = Random::Range(-1000.0f, 1000.0f);
    const Vector2 starts(Random::Range(-1000.0f, 1000.0f), Random::Range(-1000.0f, 1000.0f));
    float elapsed = 0;
    while (elapsed < duration) {
        // Time is added before drawing, so the last pass has a part of 1 or more, strength 0, and
        // lands on startPosition.
        elapsed += Time::Delta();
        const float part = elapsed / duration;
        // Full strength for the first three quarters; the smooth shake fades over its second half.
        float strength = 1 - Clamp01(4 * part - 3);
        Vector2 offset{};
        if (animationType == AnimationType::Perlin) {
            // Part 0.5 still gives 1, part 0.75 gives 0.5.
            strength = 1 - Clamp01(2 * part - 1);
            const float place = start + speed * part;
            // Two different lines through the noise keep x and y from moving alike; the result is
            // stretched from 0..1 to -1..1.
            offset = Vector2(PerlinNoise(place, 0), PerlinNoise(0, place)) * 2.0f - 1.0f;
        } else if (animationType == AnimationType::Random) {
            const float x = Random::Float();
            const float y = Random::Float();
            offset = Vector2(x, y) * 2.0f - 1.0f;
        } else if (animationType == AnimationType::Periodic) {
            offset = Vector2(std::sin(starts.x + part * speed), std::cos(starts.y + part * speed));
        }
        Object().SetLocalPosition(startPosition + Vector3(offset * magnitude * strength, 0));
        co_yield NextFrame;
    }
}

} // namespace game
