/*
 * Registers the engine's types and Listener, so that content can name them.
 */
#include "engine/animation/AnimationFixture.h"

#include "engine/RegisterEngine.h"
#include "engine/content/Describe.h"

AnimationFixture::AnimationFixture() {
    engine::RegisterEngine(content.types);
    content.types.Add<Listener>();
}
