#pragma once

#include "ui/dialogs/PopupBase.h"

class RewardUnit;
class PuzzleGame;

// Asks whether the stage shall really end, and shows what is missing and what would be lost.
class GiveupPopup : public PopupBase {
public:
    // One of the two is called.
    void InitPopup(const Ref<PuzzleGame>& game, const Callback<>& close, const Callback<>& goOn);

    void OnClickContinue() { Close(); }
    void OnClickEnd();

private:
    Ref<SceneObject> Goals, Lost, UnitLostHeart, UnitSkipQuest;
    List<Ref<RewardUnit>> Rewards; // as many as are shown at most
    Callback<> m_End, m_GoOn;
    DESCRIBED(GiveupPopup);
};
