#include "game/shop/bodykits/CamuflagePanel.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

void CamuflagePanel::InitParam() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    const int id = upgrades ? upgrades->CamouflageId() : 0;
    sprCellEmpety->Object().SetActive(!IsAvailable(id));
    sprImageCamouflage->Object().SetActive(IsAvailable(id));
    if (IsAvailable(id)) sprImageCamouflage->SetSprite(BodykitController::GetStickerNameById(id));
}

} // namespace game
