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
    static Task<> Show(List<WinEntry> items, Text title,
                       PopupManager::CloseType closeType = PopupManager::CloseType::Back);
    // The counters hold back what it shows until it has flown there, or until the dialog is over.
    static Task<> ShowAndCount(List<WinEntry> items, Text title, PopupManager::CloseType closeType);

private:
    void InitPopup(const List<WinEntry>& items, const Text& title);
    void Present();
    void OnClicked_Etc();

    Ref<Label> Title;
    Ref<Transform> Items;
    Ref<WinRewardItem> Item; // one of them
    Ref<WinHeader> Header;
    Ref<SceneObject> EtcButton; // there are more
    List<Ref<WinRewardItem>> m_Items;
    List<WinEntry> m_All = List<WinEntry>::Empty();
    DESCRIBED(GetItemPopup);
};
