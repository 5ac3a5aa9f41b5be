#pragma once
#include <memory>
#include <vector>

#include "engine/content/Template.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Renderer;
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class ISocialService;
class LinkAccountPageGroupItem;
class LinkAccountPageLoginItem;
class LinkAccountPageLogoutItem;
class UniAlignerBase;

/// Where the player links the game to a social network or reaches the game's own account; once linked, where he joins
/// the game's groups or logs out.
class LinkAccountPage : public HangarPage {
public:
    static constexpr const char* PAGE_NAME = "LinkAccountPage";

    static void OpenPageStatic();
    static void OpenPage() { OpenPageStatic(); }
    void OnBtnOpenGameAccountPageClick();

    // Each carries a layout.
    engine::Template<LinkAccountPageLoginItem> loginItemViewTemplate = engine::needed;
    engine::Template<LinkAccountPageLogoutItem> logoutItemViewTemplate = engine::needed;
    engine::Template<LinkAccountPageGroupItem> groupItemViewTemplate = engine::needed;
    engine::Ref<UniAlignerBase> socialButtonsAligner = engine::needed;
    engine::Ref<UniAlignerBase> groupsAligner = engine::needed;
    engine::Ref<engine::Renderer> btnOpenGameAccount = engine::needed;
    engine::Ref<engine::SceneObject> goInstruction; ///< tells of the reward
    engine::Ref<engine::Ui2dTextMesh> rewardMoneyValue;
    engine::Ref<engine::Ui2dSlicedSprite> rewardMoneyIcon;
    engine::Ref<ActivatedUpDownButton> loginStateSpecificObjects; ///< activated while a network is logged in
    float spaceBetweenItems = 0;

    void OnStarted() override;
    void Show() override;
    void ProfileChanged() override { UpdateRewardAndInstructions(false); }

    BOOST_DESCRIBE_CLASS(LinkAccountPage, (HangarPage),
                         (loginItemViewTemplate, logoutItemViewTemplate, groupItemViewTemplate, socialButtonsAligner,
                          groupsAligner, btnOpenGameAccount, goInstruction, rewardMoneyValue, rewardMoneyIcon,
                          loginStateSpecificObjects, spaceBetweenItems, OpenPage, OnBtnOpenGameAccountPageClick),
                         (), ())

private:
    /// Builds the items anew.
    void Initialize();
    void RemoveItems();
    void AddLoginItems();
    void AddLogoutAndGroupItems();
    template <class Item>
    Item& AddItem(const engine::Template<Item>& original, UniAlignerBase& aligner);
    void UpdateRewardAndInstructions(bool forceHide);
    void OnGroupJoined(const std::string& groupId);

    std::vector<engine::Ref<engine::SceneObject>> items;
    std::shared_ptr<ISocialService> alreadyLoggedInService;
};

} // namespace game
