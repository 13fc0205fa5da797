#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::Ad {

// The purposes for which the player watches an advert.
ENUM(UseType, int32_t, Test, Present, BoosterBeforePlay, Interstitial, FreeHeart, Jewel, ForceUnpaid, Length,
     CheckAllZone = 9999);

// Shop products that are paid by watching an advert.
inline constexpr int32_t FREEHEART_SHOPID = 1050, PRESENT_SHOPID = 1500, BOOSTER_SHOPID = 1510, ADMEWKIN_SHOPID = 1520;
inline constexpr int32_t INTERSTITIAL_SHOPID = 1530, FORCE_UNPAID_SHOPID = 1540;
constexpr bool IsPaidByAdvert(int32_t shopId) {
    return shopId == FREEHEART_SHOPID || (shopId >= PRESENT_SHOPID && shopId <= FORCE_UNPAID_SHOPID);
}

} // namespace Define::Ad
