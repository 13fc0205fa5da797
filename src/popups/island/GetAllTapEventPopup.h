#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupBase.h"

class WinRewardItem;

// Asks whether the player wants to have all that waits on the island.
class GetAllTapEventPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, OK, CANCEL);

    static Task<SelectedItem> Show(List<WinEntry> items);

    void OK() override;

private:
    void InitPopup(const List<WinEntry>& items);

    Ref<Transform> Items;
    Ref<WinRewardItem> Item; // one of them
    List<Ref<WinRewardItem>> m_Items;
    SelectedItem mItem = SelectedItem::CANCEL;
    DESCRIBED(GetAllTapEventPopup);
};
