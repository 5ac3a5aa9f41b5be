#pragma once
#include "engine/core/Ref.h"

namespace engine {

/// A template whose top carries a T, or any template for `Template<SceneObject>`. It points to the sleeping copy, whose
/// fields may be read; `Content::Instantiate` makes living ones.
template <class T>
class Template : public Ref<T> {
public:
    using Ref<T>::Ref;
    Template() = default;
};

} // namespace engine
