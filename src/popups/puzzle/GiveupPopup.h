#pragma once

#include "ui/dialogs/PopupBase.h"

class PuzzleGame;
class UnitNoticeLostItemController;

// Asks whether the stage shall really end, and shows what is missing and what would be lost.
class GiveupPopup : public PopupBase {
public:
    // One of the two is called.
    static void Show(const Ref<PuzzleGame>& game, const Callback<>& close, const Callback<>& goOn);

    void OnClickContinue() { Close(); }
    void OnClickEnd();

private:
    void InitPopup(const Ref<PuzzleGame>& game, const Callback<>& close, const Callback<>& goOn);

    Ref<SceneObject> Goals, Lost, UnitLostHeart, UnitSkipQuest;
    Ref<UnitNoticeLostItemController> Rewards;
    Callback<> m_End, m_GoOn;
    DESCRIBED(GiveupPopup);
};
