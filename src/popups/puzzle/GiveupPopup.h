#pragma once

#include "ui/dialogs/PopupBase.h"

class PuzzleGame;
class UnitNoticeLostItemController;

// Asks whether to give up the stage, and shows the open goals and what the player would lose.
class GiveupPopup : public PopupBase {
public:
    // Calls either "close" to give up, or "goOn".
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
