#pragma once
#include <memory>
#include <string>
#include <vector>
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/data/catalogue/EntityData.h"

namespace engine {
class Ui2dScrollArea;
class Ui2dToggle;
} // namespace engine

namespace game {

/// One cell of a shop's strip, and the catalogue entry that it stands for.
class ShopItemCell : public engine::Component {
public:
    static constexpr float CELL_SPACING = 33;

    /// All shops place their cells by one offset, so each resets it before it fills its strip.
    static void ResetCellOffset();

    virtual std::string ButtonNamePrefix() const = 0;
    virtual std::shared_ptr<EntityData> Data() const { return data; }
    virtual void SetData(std::shared_ptr<EntityData> entry) { data = std::move(entry); }
    /// None without an entry; one of another type throws.
    template <class T>
    const T* GetData() const {
        const std::shared_ptr<EntityData> entry = Data();
        return entry ? &dynamic_cast<const T&>(*entry) : nullptr;
    }
    virtual void Init(std::shared_ptr<EntityData> entry, engine::Ui2dScrollArea& strip);
    /// Takes the next free place of the strip.
    void InitScrollableArea(engine::Ui2dScrollArea& strip);
    virtual void UpdateElements() {}

    engine::Ref<engine::Ui2dToggle> toggle = engine::needed; ///< in a strip, the layout beside it gives the width
    engine::Ref<engine::Ui2dScrollArea> ParentScrollableArea;

    void OnEnabled() override { UpdateElements(); }

    BOOST_DESCRIBE_CLASS(ShopItemCell, (engine::Component), (toggle), (), ())

protected:
    bool CanBeDrawn() const;

private:
    static inline engine::PerApp<float> cellOffsetX{0};

    std::shared_ptr<EntityData> data;
};

} // namespace game
