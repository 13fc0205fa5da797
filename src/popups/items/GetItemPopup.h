#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class WinHeader;
class WinRewardItem;

// Shows the items that the player has just got. They must have been granted before. Jewels and acorns that the counters
// still hold back fly to them.
//     co_await GetItemPopup::Show({{.ItemId = 5, .Num = 20}},
//     LocalizeManager::GetWording("PUZZLEWIN_BONUS_CHANCE_REWARD"));
class GetItemPopup : public PopupBase {
public:
    // If isInBox is true, the dialog says that items with a time limit are waiting in the present box.
    static Task<> Show(List<WinEntry> items, Text title,
                       PopupManager::CloseType closeType = PopupManager::CloseType::Back, bool isInBox = false);
    // Like Show, but the counters leave out the shown jewels and acorns until these have flown there, or until the
    // dialog has closed.
    static Task<> ShowAndCount(List<WinEntry> items, Text title, PopupManager::CloseType closeType,
                               bool isInBox = false);
    // The counters leave out the jewels and acorns among the items while "shown" is running.
    static Task<> HoldBack(List<WinEntry> items, Task<> shown);

protected:
    void InitPopup(const List<WinEntry>& items, const Text& title, bool isInBox);
    virtual void Present(); // called when the dialog has opened
    static bool IsJewel(const WinEntry& entry);

    Ref<Transform> Items;
    Ref<WinHeader> Header;
    List<Ref<WinRewardItem>> m_Items;

private:
    void ShowMessage(const Text& text);
    void OnClick_Etc();
    void OnClick_VipInfo();

    Ref<Label> Title, Message;
    Ref<WinRewardItem> Item;    // the template of the items
    Ref<SceneObject> EtcButton; // opens the list of all items, if there are too many for the dialog
    Ref<SceneObject> VipInfo;   // explains the subscription, if it is among the items
    Ref<SceneObject> Pass;      // the benefits of the subscription, shown in place of the items if it is the only one
    List<WinEntry> m_All = List<WinEntry>::Empty();
    DESCRIBED(GetItemPopup);
};
