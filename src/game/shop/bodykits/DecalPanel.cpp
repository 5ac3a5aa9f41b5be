#include "game/shop/bodykits/DecalPanel.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/shop/bodykits/BodykitShopItemCell.h"

namespace game {

using namespace engine;

void DecalPanel::InitParam() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    const int id = upgrades ? upgrades->DecalId() : 0;
    const auto decal = GameData::decalInfos->find(id);
    const bool isWorn = IsAvailable(id) && decal != GameData::decalInfos->end();
    consumBlok->SetActive(isWorn);
    sprCellEmpety->Object().SetActive(!isWorn);
    if (!isWorn) return;

    const std::vector<int> gains = GainsInPercent(*decal->second);
    if (gains.size() != 1 && gains.size() != 2) return;
    const bool isSingle = gains.size() == 1;
    all->SetActive(!isSingle);
    param1->Object().SetActive(isSingle);
    armor->SetActive(isSingle && id % 2 == 1);
    speed->SetActive(isSingle && id % 2 == 0);
    (isSingle ? param1 : param2)->SetText(std::to_string(gains[0]));
    if (!isSingle) param3->SetText(std::to_string(gains[1]));
}

} // namespace game
