/*
 * Maps bus events to voice keys through one table, VOICE_RULES. OnCreated subscribes OnEvent to
 * the id of each rule; OnEvent looks the rule up again and calls its function, which reads the
 * payload and passes a key to VoiceManager::Play if the event concerns the player here. Timing,
 * repetition and priority are left to VoiceManager. A new event needs a rule whose function casts
 * to the payload type that the event is sent with.
 */
#include "game/audio/voice/VoiceDispatcher.h"

#include "game/audio/voice/VoiceManager.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/BonusType.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/Weapon.h"

namespace game {

using namespace engine;

namespace {

using Key = VoiceEventKey;
using ShellType = GunShellInfo::ShellType;

constexpr float OTHERS_CHAT_VOLUME = 0.75f;
constexpr auto GAMES_WITH_DEATH_LINE = static_cast<Game>(35);

bool IsMe(int playerId) { return playerId == BattleController::MyPlayerId(); }

void SayIf(bool condition, Key key) {
    if (condition) VoiceManager::Play(key);
}

// The key is a template argument so that the function fits the plain pointer in VoiceRule, which
// has no room for captured values.
template <Key KEY>
void SayAlways(const EventInfo*) {
    VoiceManager::Play(KEY);
}

template <Key KEY>
void SayWhenRaised(const EventInfo* info) {
    SayIf(As<EventInfo_B>(info).bool1, KEY);
}

template <Key KEY>
void SayWhenAboutMe(const EventInfo* info) {
    SayIf(IsMe(As<EventInfo_I>(info).int1), KEY);
}

// The number is cast unchecked. One that matches no line is dropped by the lookup in
// VoiceManager::Say.
void SayRequired(const EventInfo* info) { VoiceManager::Play(static_cast<Key>(As<EventInfo_I>(info).int1)); }

void SayMissileAimed(const EventInfo* info) {
    const auto& aim = As<EventInfo_IB>(info);
    SayIf(aim.bool1 && IsMe(aim.int1), Key::SACLOSLaunchRequired);
}

// Key::ShellHit has two sources: this event, filtered by the id in element 0, and
// TankTakeDamageNeedVoice, which DamageTakenVoiceHandler has already thinned out.
void SayHitTaken(const EventInfo* info) { SayIf(IsMe(As<EventInfo_U>(info)[0].AsInt()), Key::ShellHit); }

void SayHelicopterKilled(const EventInfo* info) { SayIf(IsMe(As<EventInfo_IIV>(info).int2), Key::EnemyKilled); }

void SayBonusTaken(const EventInfo* info) {
    // clang-format off
    constexpr std::pair<BonusType, Key> LINES[] = {
        {BonusType::Silver,     Key::PickedUpBonusSilver},
        {BonusType::Gold,       Key::PickedUpBonusGold},
        {BonusType::Experience, Key::PickedUpBonusExperience},
        {BonusType::Fuel,       Key::PickedUpBonusFuel},
        {BonusType::Reload,     Key::PickedUpBonusROF},
        {BonusType::Attack,     Key::PickedUpBonusDamage},
        {BonusType::Health,     Key::PickedUpBonusArmor},
    };
    // clang-format on
    const auto& taken = As<EventInfo_III>(info);
    // Each type has one row, so at most one line is spoken though the loop runs on. A type without
    // a row, such as GoldRush, stays silent.
    for (const auto& [type, key] : LINES) SayIf(static_cast<int>(type) == taken.int1 && IsMe(taken.int3), key);
}

void SayTargetAimed(const EventInfo* info) {
    const auto& aim = As<EventInfo_IIB>(info);
    VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle || !aim.bool1 || !IsMe(aim.int1)) return;
    const Weapon* weapon = vehicle->GetWeapon(ShellType::Usual);
    // The prompt to shoot would come too early while the gun is loading or overheated, so both
    // states are checked at the moment of aiming.
    SayIf(weapon && weapon->IsReloaded && !weapon->IsOverheat(), Key::ShotRequired);
}

bool IsMachineGun(int shellType) { return shellType == static_cast<int>(ShellType::MachineGun); }

void SayDamageGiven(const EventInfo* info) {
    const auto& damage = As<EventInfo_U>(info);
    // Element 2 is the one who fired and element 3 the shell type.
    SayIf(IsMe(damage[2].AsInt()), IsMachineGun(damage[3].AsInt()) ? Key::GoodShotMachineGun : Key::GoodShot);
}

void SayShotMissed(const EventInfo* info) {
    const auto& shot = As<EventInfo_II>(info);
    SayIf(IsMe(shot.int1), IsMachineGun(shot.int2) ? Key::MissedShotMachineGun : Key::MissedShot);
}

void SayKill(const EventInfo* info) {
    const int victim = As<EventInfo_III>(info).int1;
    const int killer = As<EventInfo_III>(info).int2;
    SayIf(IsMe(victim) && GameFacts::IsGame(GAMES_WITH_DEATH_LINE), Key::MyTankDestroyed);
    // Destroying oneself isn't a kill: if victim and killer are both this player, the death line
    // is the only one possible, and just in the games that have it.
    SayIf(IsMe(killer) && killer != victim, Key::EnemyKilled);
}

/// The commands of others use the player's own lines, only softer.
void SayChatCommand(const EventInfo* info) {
    constexpr Key LINES[] = {Key::ChatMyAttack,       Key::ChatMyAffirmative, Key::ChatMyHelpMe,
                             Key::ChatMyNotInterfere, Key::ChatMyNegative,    Key::ChatMyThanks};
    const auto& chat = As<EventInfo_U>(info);
    const int command = chat[1].AsInt(-1);
    // The command is an index into LINES, so the order there is fixed by the senders: 0 is the
    // attack line, 1 the affirmative, and 6 is out of range. The fallback of -1 is thrown out here
    // too.
    if (command < 0 || command >= std::ssize(LINES)) return;
    VoiceManager::Play(LINES[command], IsMe(chat[0].AsInt()) ? 1 : OTHERS_CHAT_VOLUME);
}

// Give an id one rule only: OnEvent takes the first match, so the function of a second one would
// not be called.
struct VoiceRule {
    EventId id;
    void (*say)(const EventInfo*);
};

// clang-format off
constexpr VoiceRule VOICE_RULES[] = {
    {EventId::SACLOSLaunchRequired,    SayWhenRaised<Key::SACLOSLaunchRequired>},
    {EventId::SACLOSAimed,             SayMissileAimed},
    {EventId::MissileThreat,           SayWhenRaised<Key::MissileThreat>},
    {EventId::IRCMLaunchRequired,      SayWhenRaised<Key::IRCMLaunchRequired>},
    {EventId::VehicleCrashing,         SayWhenAboutMe<Key::Crashing>},
    {EventId::ShellHit,                SayHitTaken},
    {EventId::TankTakeDamageNeedVoice, SayAlways<Key::ShellHit>},
    {EventId::HelicopterKilled,        SayHelicopterKilled},
    {EventId::ItemTaken,               SayBonusTaken},
    {EventId::TankOutOfTime,           SayWhenAboutMe<Key::BattleEndTimeouted>},
    {EventId::QuestCompleted,          SayAlways<Key::QuestCompleted>},
    {EventId::VoiceRequired,           SayRequired},
    {EventId::ModuleReceived,          SayAlways<Key::ModuleDelivered>},
    {EventId::VehicleInstalled,        SayAlways<Key::VehicleInstall>},
    {EventId::GameUpdateRequired,      SayAlways<Key::UpdateGameRequired>},
    {EventId::TargetAimed,             SayTargetAimed},
    {EventId::TankDamageApplied,       SayDamageGiven},
    {EventId::WeaponOverheated,        SayAlways<Key::WeaponOverheated>},
    {EventId::TankKilled,              SayKill},
    {EventId::PatternExpired,          SayAlways<Key::PatternConsumed>},
    {EventId::DecalExpired,            SayAlways<Key::DecalConsumed>},
    {EventId::TankShotMissed,          SayShotMissed},
    {EventId::BattleChatCommand,       SayChatCommand},
};
// clang-format on

} // namespace

void VoiceDispatcher::OnCreated() {
    for (const VoiceRule& rule : VOICE_RULES) Dispatcher::Subscribe(rule.id, On<&VoiceDispatcher::OnEvent>(this));
    *isInitialized = true;
}

void VoiceDispatcher::OnEvent(EventId id, const EventInfo* info) {
    // The result is used without a test for the end of the table. This holds as long as OnEvent is
    // subscribed to nothing but ids from VOICE_RULES.
    std::ranges::find(VOICE_RULES, id, &VoiceRule::id)->say(info);
}

} // namespace game
