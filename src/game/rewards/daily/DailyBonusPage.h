#pragma once

#include "engine/math/Colors.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"
#include "game/hangar/pages/IQueueablePage.h"

namespace engine {
class Ui2dItem;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivationScriptBase;
class Factory;

/// The popup with the ladder of days, on which today's bonus is taken. The server says where the player stands.
class DailyBonusPage : public HangarPage,
                       public IQueueablePage,
                       public Singleton<DailyBonusPage, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE_NAME = "DailyBonus";

    /// Queues the popup, unless it waits already or is shown.
    static void OpenOrUpdate();
    void OnTakeBonusClick();
    /// Of "btnOpenDailyBonusPage" and "btnOk".
    void OnClick(engine::Ui2dItem& item);

    engine::Ref<Factory> factory = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> header;
    engine::Color header_firstStringColor = engine::Colors::WHITE;
    engine::Color header_playEverydayColor = engine::Colors::WHITE;
    engine::Color header_gameNameColor = engine::Colors::WHITE;
    engine::Color header_toGetBonusColor = engine::Colors::WHITE;
    engine::Ref<ActivationScriptBase> toggleButtonsActivator; ///< activated while there is a bonus to take

    void Create() override;
    void Destroy() override { ReleaseInstance(); }
    void Show() override;
    void ProfileChanged() override;
    void BeforeActivation() override {}
    void Activated() override {}
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(DailyBonusPage, (HangarPage),
                         (factory, header, header_firstStringColor, header_playEverydayColor, header_gameNameColor,
                          header_toGetBonusColor, toggleButtonsActivator, OnTakeBonusClick, OnClick, OpenOrUpdate),
                         (), ())

private:
    void CreateOrUpdateItems();
    void OnAnswered(bool isPaid);

    bool btnDisabled = false; ///< a request is in flight
};

} // namespace game
