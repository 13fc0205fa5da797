/*
 * Declares a dialog with one label for each count; a new label must be declared here, listed in
 * COMPONENT and given a count in InitPopup.
 */
#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Lists the player's jewels, hearts, tickets and boosters.
class OptionJemDetailPopup : public PopupBase {
public:
    static Task<> Show();

private:
    void InitPopup();

    Ref<Label> mPaidJems, mFreeJems, mHeart, mSubQuest;
    Ref<Label> mMissilexBomb, mRainbow, mBoomerang, mPointCrush, mCrossCrush, mSwap;
    DESCRIBED(OptionJemDetailPopup);
};
