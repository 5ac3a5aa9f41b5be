/*
 * Builds an effect and keeps its end time equal to its start time plus its duration. The
 * constructor and both setters derive it anew, so the setters may be called in either order.
 */
#include "game/vehicles/VehicleEffect.h"

namespace game {

// An id below 1 asks for a fresh one from GetNewId.
VehicleEffect::VehicleEffect(int id, ParameterType type, ModifierType modType, float modifierValue, float duration,
                             double startTime, BonusItem::BonusType source, IECell::IEIcon icon, int consumableId)
    : id(id < 1 ? GetNewId() : id),
      type(type),
      modType(modType),
      modifierValue(modifierValue),
      duration(duration),
      startTime(startTime),
      endTime(startTime + duration),
      source(source),
      icon(icon),
      consumableId(consumableId) {}

void VehicleEffect::SetDuration(float seconds) {
    duration = seconds;
    endTime = startTime + duration;
}

void VehicleEffect::SetStartTime(double time) {
    startTime = time;
    endTime = startTime + duration;
}

} // namespace game
