#pragma once
#include "engine/render/Gizmos.h"
#include "game/tools/clipmaker/Playable.h"

namespace game {

class PointsManager;
class TaskAdapter;

/// The look of one point's marker.
struct SettingsPointActions {
    float SizeGizmos = 0.5f;
    engine::Color ColorSphere = engine::Colors::YELLOW;
    engine::Color ColorSphereSelect{0.83f, 0.14f, 0.14f, 1};
    engine::Color ColorLine = engine::Colors::CYAN;
    engine::Color ColorLineSelect = engine::Colors::RED;

    static SettingsPointActions GetDefault() { return {}; }
    bool operator==(const SettingsPointActions&) const = default;
};

/// A place on a path, and the tasks below it that are carried out there: one step of one task in each physics step.
class PointActions : public Playable, public engine::HasGizmos {
public:
    float StartSpeed = 0; ///< notes of the author, like `EndSpeed`: play reads neither
    float EndSpeed = 0;
    float sizeIcon = 0.5f;
    float maxScaler = 10; ///< how much its marker grows with the distance
    engine::Ref<PointActions> PrevPoint;
    engine::Ref<PointActions> NextPoint;

    std::vector<TaskAdapter*> Tasks() const;
    glm::vec3 Position() const;
    bool Dead() const { return IsGone(); }
    bool IsExistsGO() const;
    void SetParent(engine::SceneObject* parent);

    /// Makes its tasks for the target of its path. False, with an error line, for another path.
    bool SetExecutor(const PointsManager& manager);
    bool InstalledExecutor() const { return static_cast<bool>(executor); }
    void StartFromBeginning();
    /// Without tasks it never becomes complete.
    std::int16_t Play() override;
    std::int16_t PercentPlay() const override;
    bool Complete() const override { return complete; }

    /// Takes the look of its path. False, with an error line, for another path.
    bool SetSettings(const PointsManager& manager);
    const SettingsPointActions& GetSettings() const { return settings; }
    void SetHidden(bool value) override;
    /// Also turns and scales the point, so that the icons of its tasks face the camera.
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(PointActions, (Playable), (StartSpeed, EndSpeed, sizeIcon, maxScaler), (), ())

private:
    void FaceCamera();

    SettingsPointActions settings;
    engine::Ref<engine::SceneObject> executor;
    std::size_t indexTask = 0;
    bool complete = false;
};

} // namespace game
