#pragma once
#include <memory>
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Any interface object, whether it is a sprite, a label or a bare object. What it doesn't have reads as plain and
/// takes no change. Made by `MiscTools::GetSceneObjectInterfaceElement`.
class InterfaceElementBase {
public:
    explicit InterfaceElementBase(engine::Ref<engine::SceneObject> go) : go(std::move(go)) {}
    virtual ~InterfaceElementBase() = default;

    const engine::Ref<engine::SceneObject>& GetSceneObject() const { return go; }

    virtual engine::Color GetColor() const { return engine::Colors::WHITE; }
    virtual void SetColor(const engine::Color& /*color*/) {}
    virtual std::string GetText() const { return {}; }
    virtual void SetText(const std::string& /*text*/) {}
    virtual engine::Vector3 GetSize() const { return engine::Vector3(1); }
    virtual void SetSize(const engine::Vector3& /*size*/) {}

    engine::Vector3 GetLocalPosition() const { return go->LocalPosition(); }
    void SetLocalPosition(const engine::Vector3& position) { go->SetLocalPosition(position); }
    glm::quat GetLocalRotation() const { return go->LocalRotation(); }
    void SetLocalRotation(const engine::Vector3& degrees) { go->SetLocalAngles(degrees); }
    engine::Vector3 GetLocalScale() const { return go->LocalScale(); }
    void SetLocalScale(const engine::Vector3& scale) { go->SetLocalScale(scale); }

private:
    engine::Ref<engine::SceneObject> go;
};

class ActivationScriptTransform : public InterfaceElementBase {
public:
    using InterfaceElementBase::InterfaceElementBase;
};

/// Its text is the name of its picture.
class ActivationScriptSprite : public InterfaceElementBase {
public:
    explicit ActivationScriptSprite(engine::Ui2dSprite& sprite);

    engine::Color GetColor() const override;
    void SetColor(const engine::Color& color) override;
    std::string GetText() const override;
    void SetText(const std::string& text) override;
    /// Only a sliced sprite has one; any other logs an error.
    engine::Vector3 GetSize() const override;
    void SetSize(const engine::Vector3& size) override;

private:
    engine::Ref<engine::Ui2dSprite> sprite;
};

class ActivationScriptTextLabel : public InterfaceElementBase {
public:
    explicit ActivationScriptTextLabel(engine::Ui2dTextMesh& textMesh);

    engine::Color GetColor() const override;
    void SetColor(const engine::Color& color) override;
    std::string GetText() const override;
    void SetText(const std::string& text) override;

private:
    engine::Ref<engine::Ui2dTextMesh> textMesh;
};

} // namespace game
