#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/ui/state/ITogglablePageController.h"

namespace game {

class Factory;

class IBankTabPageController : public ITogglablePageController {
public:
    virtual void SetLotInView(const std::string& lotId) = 0;
    virtual int ItemsCount() const = 0;
    virtual void CreateOrUpdateItems() = 0;
};

/// One list of the bank. It stands outside of its wrapper, so that it follows the bus while the page is hidden.
class BankTab : public engine::Component, public IBankTabPageController {
public:
    /// Scrolls on until the item is wholly in view.
    void SetLotInView(const std::string& lotId) override;
    int ItemsCount() const override;
    void CreateOrUpdateItems() override {}
    bool IsActive() const override;
    void SetActive(bool en) override;

    engine::Ref<engine::SceneObject> wrapper;
    engine::Ref<Factory> factory;
    BrimvaleProduct::ProductType productType = BrimvaleProduct::ProductType::Silver;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BankTab, (engine::Component), (wrapper, factory, productType), (), ())

protected:
    /// In the order of the catalogue.
    static std::vector<std::shared_ptr<BrimvaleProduct>> ActiveProducts(BrimvaleProduct::ProductType type);
};

} // namespace game
