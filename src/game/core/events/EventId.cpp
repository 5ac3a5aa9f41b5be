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
    {EventId::TankOutOfTime,                        EventSender::Himself},
    {EventId::PlayerKickout,                        EventSender::Himself},
    {EventId::TakeYourTeamId,                       EventSender::Master},
    {EventId::GoldRushPlayerStakes,                 EventSender::AnyPlayer},
    {EventId::NormalDisconnectNotice,               EventSender::Himself},
    {EventId::VehicleExploded,                      EventSender::Himself},
    {EventId::TryingTakeItem,                       EventSender::HimselfOrMaster},
    {EventId::TankEffectCancelled,                  EventSender::HimselfOrMaster},
    {EventId::StartBurstFire,                       EventSender::HimselfOrMaster},
    {EventId::StopBurstFire,                        EventSender::HimselfOrMaster},
    {EventId::ConsumableUsed,                       EventSender::HimselfOrMaster},
    {EventId::HelicopterKilled,                     EventSender::HimselfOrMaster},
    {EventId::ItemTaken,                            EventSender::Master},
    {EventId::StartBurstAimedFire,                  EventSender::HimselfOrMaster},
    {EventId::StopBurstAimedFire,                   EventSender::HimselfOrMaster},
    {EventId::TankKilled,                           EventSender::HimselfOrMaster},
    {EventId::SecondaryWeaponUsed,                  EventSender::HimselfOrMaster},
    {EventId::StartBurstFireWithPositionAndWeaponId, EventSender::HimselfOrMaster},
    {EventId::TankEffectApply,                      EventSender::HimselfOrMaster},
    {EventId::TankEffectRequest,                    EventSender::AnyPlayer},
    {EventId::FirstRequestToMaster,                 EventSender::Himself},
    {EventId::TankTakesDamage,                      EventSender::HimselfOrMaster},
    {EventId::BattleChatCommand,                    EventSender::Himself},
    {EventId::TankDamageApplied,                    EventSender::HimselfOrMaster},
    {EventId::ShellHit,                             EventSender::HimselfOrMaster},
};
// clang-format on

} // namespace

const EventSender* FindEventSender(EventId id) {
    const auto* row = std::ranges::find(TRAVELLING, id, &Row::id);
    return row == std::end(TRAVELLING) ? nullptr : &row->sender;
}

} // namespace game
