#pragma once

#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class GetItemAllVerticalViewController;

// Lists all items that the player has just got, if they are too many for GetItemPopup.
class OptionPresentBoxAllPopup : public PopupBase {
public:
    ENUM(POPUP_TYPE, int32_t, GET_ITEM, NEW_MATERIAL);

    static void Show(const List<WinEntry>& items, POPUP_TYPE type = POPUP_TYPE::GET_ITEM);

private:
    void InitPopup(const List<WinEntry>& items, POPUP_TYPE type);

    Ref<Label> Title;
    Ref<GetItemAllVerticalViewController> VerticalViewController;
    DESCRIBED(OptionPresentBoxAllPopup);
};
