#pragma once

#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupManager.h"

class RewardUnit;

// All that the player has just got, where it is too much for the dialog below.
class OptionPresentBoxAllPopup : public PopupBase {
public:
    static void Show(const List<WinEntry>& items);

private:
    void InitPopup(const List<WinEntry>& items);

    Ref<RewardUnit> Item; // one of them
    Ref<Transform> Contents;
    List<Ref<RewardUnit>> m_Units;
    DESCRIBED(OptionPresentBoxAllPopup);
};
