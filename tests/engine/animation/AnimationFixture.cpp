#include "engine/animation/AnimationFixture.h"

#include "engine/animation/RegisterAnimation.h"
#include "engine/content/Describe.h"

AnimationFixture::AnimationFixture() {
    engine::RegisterAnimation(content.types);
    content.types.Add<Listener>();
}
