#pragma once

#include "engine/async/Task.h"
#include "engine/values/Static.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class AvatarPicture;

// The menu of the home screen.
class OptionMenuPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, NONE = -1, PROFILE, PRESENT, NOTICE, HELP, SETTING, SAVE, FRIEND, JEM_INFO, INFOMATION,
         SUPPORTID, GO_TO_TITLE, DAILY_LOGIN_BONUS, SELECT_LOGIN_BONUS, CONFIRM_CODE);

    // Offers these pages, and marks those in "news". With isReturn, the menu opens without a sound. Returns the page
    // that the player has chosen, or NONE, after the menu has closed.
    static Task<SelectedItem> Show(List<SelectedItem> pages, List<SelectedItem> news, bool isReturn);
    // Set by a page that needs missing downloads. The menu offers the download when it opens next.
    static inline Static<bool> DownloadPopupRequest{false};

    using PopupBase::Close;
    void Close() override; // does nothing while it checks for missing downloads

private:
    void Offer(const List<SelectedItem>& pages, const List<SelectedItem>& news);
    void ShowPlayer();
    void Choose(SelectedItem page);
    Task<> ChooseDownloaded(SelectedItem page);
    void Leave(SelectedItem page);

    Ref<AvatarPicture> AvatarIconController;
    Ref<Label> PlayerName;
    List<Ref<SceneObject>> MastersRanks; // by rank, from the first
    bool m_IsBusy = false;
    SelectedItem mItem = SelectedItem::NONE;
    DESCRIBED(OptionMenuPopup);
};
