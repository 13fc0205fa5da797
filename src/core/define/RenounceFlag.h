#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// How far a new player got before they stopped playing, as bit masks.
namespace Define::RenounceFlag {

// Names with a number are unused. From Id33 on, the masks belong to a second word of 32 bits.
ENUM(Id, int32_t, Stage_15_Cleared = 1, Stage_15_LeftPuzzle = 2, Stage_15_SkipStoryDemo = 1 << 2,
     Stage_15_StoryDemoFinish = 1 << 3, Stage_15_CloseFriendTutorial = 1 << 4, Stage_15_UnlockButtonFinished = 1 << 5,
     Stage_15_FirstOfferOpen = 1 << 6, Stage_15_FirstOfferPassed = 1 << 7, Stage_15_PlayStage16 = 1 << 8,
     Stage_6_Cleared = 1 << 9, Stage_6_LeftPuzzle = 1 << 10, Stage_6_PhotoTutorial_Start = 1 << 11,
     Stage_6_PhotoTutorial_End = 1 << 12, Stage_6_PhotoMode_Activate = 1 << 13, Stage_6_PhotoMode_Shoot = 1 << 14,
     Stage_6_PlayStage7 = 1 << 15, Installs_IsFirst_LoginBonus = 1 << 16, Stage_15_ForceStage16 = 1 << 17,
     Stage_2_Enter_First = 1 << 18, Stage_3_Enter_First = 1 << 19, Stage_35_Cleared = 1 << 20,
     Stage_10_StoryDemoFinish = 1 << 21, Stage_35_StoryDemoFinish = 1 << 22, Id24 = 1 << 23, Id25 = 1 << 24,
     Id26 = 1 << 25, Id27 = 1 << 26, Id28 = 1 << 27, Id29 = 1 << 28, Id30 = 1 << 29, Id31 = 1 << 30, Id32 = -2147483648,
     Id33 = 1, Id34 = 2, Id35 = 1 << 2, Id36 = 1 << 3, Id37 = 1 << 4, Id38 = 1 << 5, Id39 = 1 << 6, Id40 = 1 << 7,
     Id41 = 1 << 8, Id42 = 1 << 9, Id43 = 1 << 10, Id44 = 1 << 11, Id45 = 1 << 12, Id46 = 1 << 13, Id47 = 1 << 14,
     Id48 = 1 << 15, Id49 = 1 << 16, Id50 = 1 << 17, Id51 = 1 << 18, Id52 = 1 << 19, Id53 = 1 << 20, Id54 = 1 << 21,
     Id55 = 1 << 22, Id56 = 1 << 23, Id57 = 1 << 24, Id58 = 1 << 25, Id59 = 1 << 26, Id60 = 1 << 27, Id61 = 1 << 28,
     Id62 = 1 << 29, Id63 = 1 << 30, Id64 = -2147483648);

} // namespace Define::RenounceFlag
