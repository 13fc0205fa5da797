#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The player's settings, as bit masks.
namespace Define::LocalSettingFlag {

// Names with a number are unused. From Id33 on, the masks belong to a second word of 32 bits.
ENUM(Id, int32_t, UseBGM = 1, UseSE = 2, Vibration = 1 << 2, Notification = 1 << 3, GPGS_Checked = 1 << 4,
     UnuseAds = 1 << 5, EnergySaving = 1 << 6, PuzzleDirection = 1 << 7, Notification_LocalHeart = 1 << 8,
     Notification_LocalMewkinPresent = 1 << 9, Notification_LocalOther = 1 << 10, Id12 = 1 << 11, Id13 = 1 << 12,
     Id14 = 1 << 13, Id15 = 1 << 14, Id16 = 1 << 15, Id17 = 1 << 16, Id18 = 1 << 17, Id19 = 1 << 18, Id20 = 1 << 19,
     Id21 = 1 << 20, Id22 = 1 << 21, Id23 = 1 << 22, Id24 = 1 << 23, Id25 = 1 << 24, Id26 = 1 << 25, Id27 = 1 << 26,
     Id28 = 1 << 27, Id29 = 1 << 28, Id30 = 1 << 29, Id31 = 1 << 30, Id32 = -2147483648, Id33 = 1, Id34 = 2,
     Id35 = 1 << 2, Id36 = 1 << 3, Id37 = 1 << 4, Id38 = 1 << 5, Id39 = 1 << 6, Id40 = 1 << 7, Id41 = 1 << 8,
     Id42 = 1 << 9, Id43 = 1 << 10, Id44 = 1 << 11, Id45 = 1 << 12, Id46 = 1 << 13, Id47 = 1 << 14, Id48 = 1 << 15,
     Id49 = 1 << 16, Id50 = 1 << 17, Id51 = 1 << 18, Id52 = 1 << 19, Id53 = 1 << 20, Id54 = 1 << 21, Id55 = 1 << 22,
     Id56 = 1 << 23, Id57 = 1 << 24, Id58 = 1 << 25, Id59 = 1 << 26, Id60 = 1 << 27, Id61 = 1 << 28, Id62 = 1 << 29,
     Id63 = 1 << 30, Id64 = -2147483648);

} // namespace Define::LocalSettingFlag
