#pragma once

#include "core/BigBitFlag.h"
#include "save/SaveSection.h"

namespace Data::User {

// The player's account and progress.
class Player : public SaveSection {
public:
    Text Uuid = "";       // of the installation
    BigBitFlag OtherFlag; // by Define::OtherFlag::Id
    int32_t mLatestClearStageID = 0;

private:
    DESCRIBED(Player);
};

} // namespace Data::User
