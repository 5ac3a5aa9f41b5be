#pragma once
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace game {

/// At its start, puts templates in the places of children that only mark them.
class ReplaceSubMeshWithTemplate : public engine::Component {
public:
    struct TemplateReplacement {
        std::string childName;
        engine::Template<engine::SceneObject> template_; // NOLINT(readability-identifier-naming)

        BOOST_DESCRIBE_CLASS(TemplateReplacement, (), (childName, template_), (), ())
    };

    std::vector<TemplateReplacement> replacements;

    /// For setting it up: one entry without a template for each name among the children.
    void Reset();

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(ReplaceSubMeshWithTemplate, (engine::Component), (replacements), (), ())
};

} // namespace game
