#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupBase.h"

class WinRewardItem;

// Asks whether to collect everything that is waiting on the island.
class GetAllTapEventPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, OK, CANCEL);

    static Task<SelectedItem> Show(List<WinEntry> items);

    void OK() override;

private:
    void InitPopup(const List<WinEntry>& items);

    Ref<Transform> Items;
    Ref<WinRewardItem> Item; // the template of the items
    List<Ref<WinRewardItem>> m_Items;
    SelectedItem mItem = SelectedItem::CANCEL;
    DESCRIBED(GetAllTapEventPopup);
};
