#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The menu of the home.
class OptionMenuPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, NONE = -1, PROFILE, PRESENT, NOTICE, HELP, SETTING, SAVE, FRIEND, JEM_INFO, INFOMATION,
         SUPPORTID, GO_TO_TITLE, DAILY_LOGIN_BONUS, SELECT_LOGIN_BONUS, CONFIRM_CODE);

    // Offers these pages, with a mark on those that have news, and gives the one that the player wants to see after it
    // has closed, or NONE.
    static Task<SelectedItem> Show(List<SelectedItem> pages, List<SelectedItem> news, bool isReturn);

private:
    void OnClick_Close() { Close(); }
    void Offer(const List<SelectedItem>& pages, const List<SelectedItem>& news);
    void Choose(SelectedItem page);

    SelectedItem mItem = SelectedItem::NONE;
    DESCRIBED(OptionMenuPopup);
};
