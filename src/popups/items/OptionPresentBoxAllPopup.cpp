/*
 * Lists items in a scrolling column under a title that depends on the type. Show does not wait for
 * the dialog, so callers go on at once and learn nothing of its closing.
 */
#include "popups/items/OptionPresentBoxAllPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/ui/Label.h"
#include "popups/items/PresentBoxItemUnitController.h"

COMPONENT(OptionPresentBoxAllPopup, BASE(PopupBase), FIELD(Title), FIELD(VerticalViewController));

void OptionPresentBoxAllPopup::Show(const List<WinEntry>& items, POPUP_TYPE type) {
    // Captures the items by value, so the callback does not depend on the caller's list.
    const auto fill = [=](const Ref<OptionPresentBoxAllPopup>& popup) { popup->InitPopup(items, type); };
    PopupManager::Instance()->Show<OptionPresentBoxAllPopup>("OptionPresentBoxAllPopup", PopupManager::CloseType::Hide,
                                                             {Process, fill});
}

void OptionPresentBoxAllPopup::InitPopup(const List<WinEntry>& items, POPUP_TYPE type) {
    Title->SetText(LocalizeManager::GetWording(type == POPUP_TYPE::NEW_MATERIAL ? "GETMATERIAL_TITLE2"
                                                                                : "OPTIONPRESENTBOXALL_TITLE"));
    // Removes the rows of an earlier filling. The view is updated only after all rows are added,
    // and is then scrolled to the first.
    VerticalViewController->ClearData();
    for (const WinEntry& entry : items)
        VerticalViewController->AddData(New<GetItemAllVerticalViewData>(GetItemAllVerticalViewData{entry}));
    VerticalViewController->UpdateView();
    VerticalViewController->SetScrollPosition(0);
}
