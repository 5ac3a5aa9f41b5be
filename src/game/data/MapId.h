#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Scenes by name. "scnh_" are hangars, "scnb_" and "Battle_" battle maps, "scnt_" the tutorial map; `random_map`
/// stands for any available map.
// clang-format off
ENUM(MapId, int,
    LoadingScene = 0, scnh_zp_standart = 1, Battle_SciFiArena = 2, Battle_White_polygon = 3,
    scnh_zb_standart = 4, Battle_PowerPlant = 5, Battle_Perron = 6, Battle_Dome = 7, scnh_zp_premium = 8,
    scnh_zb_premium = 9, scnh_zk_standart = 10, scnh_zk_premium = 11, scnh_zn_standart = 12,
    scnh_zn_premium = 13, scnh_zi_standart = 14, scnh_zi_premium = 15, scnh_zy_standart = 16,
    scnh_zy_premium = 17, scnh_zu_standart = 18, scnh_zu_premium = 19, Battle_Cubism = 20, scnh_zl_standart = 21,
    scnh_zl_premium = 22, scnh_zr_standart = 23, scnh_zr_premium = 24, scnh_zq_standart = 25,
    scnh_zq_premium = 26, scnh_zd_standart = 27, scnh_zd_premium = 28, scnh_zl_standart_ny = 29,
    scnh_zl_premium_ny = 30, Battle_SciFiArenaNew = 50, Battle_SpacePort = 51, scnh_zgm_standart_lvl1 = 101,
    scnh_zgm_standart_lvl2 = 102, scnh_zgm_standart_lvl3 = 103, scnh_zgm_standart_lvl4 = 104,
    scnh_zgm_standart_lvl5 = 105, scnh_zgm_premium_lvl1 = 106, scnh_zgm_premium_lvl2 = 107,
    scnh_zgm_premium_lvl3 = 108, scnh_zgm_premium_lvl4 = 109, scnh_zgm_premium_lvl5 = 110,
    scnb_zgm_factory = 111, scnb_zgm_farm = 112, scnb_zgm_port = 113, scnb_zgm_chelyabinsk = 114,
    scnb_zgm_canyon = 115, scnb_zgm_canyon_second_part = 116, scnt_zgm_tutorial = 120, scnh_zgm_standart = 121,
    scnh_zgm_premium = 122, scnb_zgm_battle_test = 123, scn_clip_make = 200, scnb_zl_1 = 701, scnb_zl_2 = 702,
    scnb_zl_3 = 703, scnb_zl_4 = 704, scnb_zl_5 = 705, scnb_zl_6 = 706, scnb_zl_7 = 707, scnb_zl_8 = 708,
    scnb_zl_9 = 709, scnb_zl_10 = 710, random_map = 1000
)
// clang-format on

} // namespace game
