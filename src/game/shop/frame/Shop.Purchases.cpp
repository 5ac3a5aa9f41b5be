/*
 * Carries a purchase from the click to the server's reply. ClickForThisShop filters the click,
 * CheckVip may turn the player away, and Post sends the request and hands the reply to one of two
 * completions. The hangar's isWaitingForSaving is the lock that all shops share.
 */
#include "game/shop/frame/Shop.h"

#include "game/hangar/HangarController.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

// No hangar counts as busy, so ClickForThisShop drops the click before other steps dereference the
// instance.
bool Shop::IsBusy() { return !HangarController::HasInstance() || HangarController::Instance()->isWaitingForSaving; }

std::optional<ActionBoxClick> Shop::ClickForThisShop(const EventInfo* info) const {
    if (!IsInShop() || IsBusy() || !SelectedItemData()) return std::nullopt;
    return ActionBoxClick::From(As<EventInfo_U>(info));
}

bool Shop::CheckVip(const IShopItemData& item) {
    if (item.VipCondition()) return true;
    HangarController::Instance()->NavigateToVipShop(true);
    return false;
}

void Shop::Post(const std::string& path, const Fields& fields, const std::optional<Price>& price,
                const ActionBoxClick& click, const Completion& success, const Completion& fail) {
    click.lock();
    const Ref<HangarController> hangar = HangarController::Instance();
    hangar->isWaitingForSaving = true;
    const auto finishWith = [&](const Completion& completion) {
        // Success and failure share this wrapper, so either way the busy flag and the button are
        // released, and before the completion runs: a completion that asks IsBusy gets false.
        return With(this, [hangar, unlock = click.unlock, completion](const Http::Response& response) {
            // The hangar may have gone while the request was under way.
            if (!hangar) return;
            hangar->isWaitingForSaving = false;
            unlock();
            completion(response);
        });
    };
    const auto request = Http::Manager::CreateRequest(path);
    for (const auto& [name, value] : fields) request->Form.Add(name, value);
    if (price) request->AddShownPrice(*price);
    Http::Manager::StartForPlayer(request, finishWith(success), finishWith(fail));
}

void Shop::ShowServerError(const Http::Response& response, Callback<> closed) {
    if (response.ServerError() == Http::Error::ShopPriceChanged) return; // the player was told
    const std::string text = response.IsRefusal() ? Http::Manager::LocalizeServerErrCode(response.ServerError())
                                                  : Localizer::GetText("NTPConnectionError");
    MessageBox::ShowPlain(MessageBox::Type::Info, text, std::move(closed));
}

} // namespace game
