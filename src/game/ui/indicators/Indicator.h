#pragma once
#include <string>

#include "engine/core/Component.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// A badge with a value; hidden while that is empty.
class Indicator : public engine::Component {
public:
    engine::Ref<engine::Ui2dTextMesh> lblValue = engine::needed;

    virtual void SetValue(const std::string& value);
    void ActiveThisObject(bool show);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Indicator, (engine::Component), (lblValue), (), ())

private:
    bool valueWasSet = false;
};

} // namespace game
