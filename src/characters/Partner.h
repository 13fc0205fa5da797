#pragma once

#include "characters/PartnerBase.h"

// A partner that the player owns, as dialogs show it.
class Partner : public PartnerBase {
public:
    bool IsWaitAnime() const; // the partner idles
    int32_t CharacterID() const { return mCharacterID; }
    float Height() const { return mHeight; }

private:
    int32_t mCharacterID = 7;
    float mHeight = 7.5f;
    DESCRIBED(Partner);
};
