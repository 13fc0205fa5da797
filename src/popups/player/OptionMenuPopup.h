#pragma once

#include "engine/async/Task.h"
#include "engine/values/Static.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class AvatarPicture;

// The menu of the home.
class OptionMenuPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, NONE = -1, PROFILE, PRESENT, NOTICE, HELP, SETTING, SAVE, FRIEND, JEM_INFO, INFOMATION,
         SUPPORTID, GO_TO_TITLE, DAILY_LOGIN_BONUS, SELECT_LOGIN_BONUS, CONFIRM_CODE);

    // Offers these pages, with a mark on those that have news, and gives the one that the player wants to see after it
    // has closed, or NONE.
    static Task<SelectedItem> Show(List<SelectedItem> pages, List<SelectedItem> news, bool isReturn);
    // A page lacked what is still to be downloaded. The menu offers that when it comes next.
    static inline Static<bool> DownloadPopupRequest{false};

    using PopupBase::Close;
    void Close() override; // not while it looks for what is missing

private:
    void Offer(const List<SelectedItem>& pages, const List<SelectedItem>& news);
    void ShowPlayer();
    void Choose(SelectedItem page);
    Task<> ChooseDownloaded(SelectedItem page);
    void Leave(SelectedItem page);

    Ref<AvatarPicture> AvatarIconController;
    Ref<Label> PlayerName;
    List<Ref<SceneObject>> MastersRanks; // from the first one
    bool m_IsBusy = false;
    SelectedItem mItem = SelectedItem::NONE;
    DESCRIBED(OptionMenuPopup);
};
