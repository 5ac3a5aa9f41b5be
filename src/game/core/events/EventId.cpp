#include "game/core/events/EventId.h"

#include <algorithm>
#include <iterator>

namespace game {

namespace {

struct Row {
    EventId id;
    EventSender sender;
};

// clang-format off
constexpr Row TRAVELLING[] = {
    {EventId::MasterDisconnectAnswer,               EventSender::MasterOrToHim},
    {EventId::TankOutOfTime,                        EventSender::AnyPlayer},
    {EventId::PlayerKickout,                        EventSender::AnyPlayer},
    {EventId::TakeYourTeamId,                       EventSender::Master},
    {EventId::GoldRushPlayerStakes,                 EventSender::AnyPlayer},
    {EventId::NormalDisconnectNotice,               EventSender::Himself},
    {EventId::VehicleExploded,                      EventSender::AnyPlayer},
    {EventId::TryingTakeItem,                       EventSender::AnyPlayer},
    {EventId::TankEffectCancelled,                  EventSender::AnyPlayer},
    {EventId::StartBurstFire,                       EventSender::AnyPlayer},
    {EventId::StopBurstFire,                        EventSender::AnyPlayer},
    {EventId::ConsumableUsed,                       EventSender::AnyPlayer},
    {EventId::HelicopterKilled,                     EventSender::AnyPlayer},
    {EventId::ItemTaken,                            EventSender::Master},
    {EventId::StartBurstAimedFire,                  EventSender::AnyPlayer},
    {EventId::StopBurstAimedFire,                   EventSender::AnyPlayer},
    {EventId::TankKilled,                           EventSender::AnyPlayer},
    {EventId::SecondaryWeaponUsed,                  EventSender::AnyPlayer},
    {EventId::StartBurstFireWithPositionAndWeaponId, EventSender::AnyPlayer},
    {EventId::TankEffectApply,                      EventSender::AnyPlayer},
    {EventId::TankEffectRequest,                    EventSender::AnyPlayer},
    {EventId::FirstRequestToMaster,                 EventSender::Himself},
    {EventId::TankTakesDamage,                      EventSender::AnyPlayer},
    {EventId::BattleChatCommand,                    EventSender::Himself},
    {EventId::TankDamageApplied,                    EventSender::AnyPlayer},
    {EventId::ShellHit,                             EventSender::AnyPlayer},
};
// clang-format on

} // namespace

const EventSender* FindEventSender(EventId id) {
    const auto* row = std::ranges::find(TRAVELLING, id, &Row::id);
    return row == std::end(TRAVELLING) ? nullptr : &row->sender;
}

} // namespace game
