#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class WinHeader;
class WinRewardItem;

// Shows what the player has just got. It is the player's already; jewels and acorns that the counters still hold back
// fly there.
//     co_await GetItemPopup::Show({{.ItemId = 5, .Num = 20}},
//     LocalizeManager::GetWording("PUZZLEWIN_BONUS_CHANCE_REWARD"));
class GetItemPopup : public PopupBase {
public:
    // What lasts for a time may have gone into the present box.
    static Task<> Show(List<WinEntry> items, Text title,
                       PopupManager::CloseType closeType = PopupManager::CloseType::Back, bool isInBox = false);
    // The counters hold back what it shows until it has flown there, or until the dialog is over.
    static Task<> ShowAndCount(List<WinEntry> items, Text title, PopupManager::CloseType closeType,
                               bool isInBox = false);
    static Task<> HoldBack(List<WinEntry> items, Task<> shown); // as long as that goes on

protected:
    void InitPopup(const List<WinEntry>& items, const Text& title, bool isInBox);
    virtual void Present(); // it has opened
    static bool IsJewel(const WinEntry& entry);

    Ref<Transform> Items;
    Ref<WinHeader> Header;
    List<Ref<WinRewardItem>> m_Items;

private:
    void ShowMessage(const Text& text);
    void OnClick_Etc();
    void OnClick_VipInfo();

    Ref<Label> Title, Message;
    Ref<WinRewardItem> Item;    // one of them
    Ref<SceneObject> EtcButton; // there are more
    Ref<SceneObject> VipInfo;   // about the subscription, where it is among them
    Ref<SceneObject> Pass;      // what it brings, in place of them
    List<WinEntry> m_All = List<WinEntry>::Empty();
    DESCRIBED(GetItemPopup);
};
