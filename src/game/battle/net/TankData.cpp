/*
 * Builds a vehicle's battle data from the hangar's parameters and carries it between players as
 * bytes. Serialize and Deserialize share one list of fields, Visit, which is run with either a
 * Writing or a Reading object, so the two directions cannot differ in order. Deserialize then
 * checks the values that other code relies on, and gives either a complete object or nothing.
 */
#include "game/battle/net/TankData.h"

#include "engine/math/Numbers.h"
#include "engine/text/Utf8.h"
#include "engine/value/ByteReader.h"
#include "engine/value/WireNumbers.h"

namespace game {

using namespace engine;

// Sets only the combat values; identity, team and the remaining fields keep their defaults until
// the caller fills them in.
TankData::TankData(const VehicleInfo::Parameters& hangarParameters) {
    using Parameter = VehicleInfo::VehicleParameter;
    // Looks up with find, so a missing parameter throws with its name instead of passing as zero.
    const auto read = [&](Parameter parameter) {
        const auto entry = hangarParameters.find(parameter);
        if (entry == hangarParameters.end()) throw std::invalid_argument("the vehicle lacks " + NameOf(parameter));
        return entry->second;
    };
    // Both start from the same parameter, so a new vehicle has full armor.
    maxArmor = armor = Truncate(read(Parameter::Armor));
    attack = Truncate(read(Parameter::Damage));
    rocketAttack = Truncate(read(Parameter::RocketDamage));
    speed = read(Parameter::Speed);
    rof = read(Parameter::RoF);
    ircmRof = read(Parameter::IRCMRoF);
    spineRotationPercentagesSpeed = read(Parameter::TurretRotationSpeed);
    bulletSpeed = read(Parameter::BulletSpeed);
}

namespace {

constexpr int MAX_TEXT_LENGTH = 64; ///< characters; labels shorten a name one character at a time

/// The fields in the order in which they travel, all big-endian.
template <class Data, class Wire>
void Visit(Data& data, Wire& wire) {
    // The order of these calls is the wire format. Inserting, removing or moving one shifts
    // everything after it for a reader that still has the old order. Data is const when writing
    // and changeable when reading.
    wire.Int(data.playerId);
    wire.Int(data.playerLevel);
    wire.Text(data.playerName);
    wire.Text(data.country);
    wire.Int(data.maxArmor);
    wire.Int(data.armor);
    wire.Int(data.attack);
    wire.Int(data.rocketAttack);
    wire.Float(data.bulletSpeed);
    wire.Float(data.speed);
    wire.Float(data.rof);
    wire.Float(data.ircmRof);
    wire.Bool(data.newbie);
    wire.Platform(data.socialPlatform);
    wire.Text(data.socialUID);
    wire.Int(data.patternId);
    wire.Int(data.teamId);
    wire.Int(data.decalId);
    wire.Bool(data.hideMyFlag);
    wire.Int(data.profileId);
    wire.Bool(data.vip);
    wire.Text(data.clanName);
    wire.Int(data.regeneration);
    wire.Int(data.shield);
    wire.Float(data.takenDamageRatio);
    wire.Float(data.spineRotationPercentagesSpeed);
}

// Takes values where Reading takes references; the method names must match, since Visit calls them
// on either.
struct Writing {
    void Int(int value) { out.Int32(value, ByteOrder::Big); }
    void Float(float value) { out.Float(value, ByteOrder::Big); }
    void Bool(bool value) { Int(value ? 1 : 0); }
    void Text(const std::string& value) { out.Text(value, ByteOrder::Big); }
    void Platform(SocialPlatform value) { Int(static_cast<int>(value)); }
    ByteWriter out;
};

struct Reading {
    void Int(int& value) { value = in.Int32(ByteOrder::Big); }
    void Float(float& value) { value = wire_numbers::ReadFloat(in, ByteOrder::Big); }
    // Just 1 counts as true; 0, 2 or -1 all read as false.
    void Bool(bool& value) { value = in.Int32(ByteOrder::Big) == 1; }
    // The text is read in full and shortened afterwards, so the next field still starts at the
    // right byte.
    void Text(std::string& value) { value = Cut(in.Text(ByteOrder::Big), MAX_TEXT_LENGTH); }
    void Platform(SocialPlatform& value) { value = static_cast<SocialPlatform>(in.Int32(ByteOrder::Big)); }
    ByteReader in;
};

} // namespace

Value::Bytes TankData::Serialize(const TankData& data) {
    Writing writing;
    Visit(data, writing);
    return writing.out.bytes;
}

std::optional<TankData> TankData::Deserialize(std::span<const std::uint8_t> bytes) {
    Reading reading{ByteReader(bytes)};
    TankData data;
    // Visit goes through all fields even if the input ends early; the reader's state is asked
    // once, at the end.
    Visit(data, reading);
    // Failing the reader by hand sends a bad value down the same path as a short input: the result
    // is nullopt. Zero armor is accepted.
    if (data.maxArmor < 0) reading.in.Fail();                    // a kill is paid by it
    if (data.teamId != 0 && data.teamId != 1) reading.in.Fail(); // who finds his own account in the room joins its team
    return reading.in.Ok() ? std::optional(data) : std::nullopt;
}

} // namespace game
