/*
 * Shows a menu whose buttons are found by their object names, and returns the page that was
 * chosen. Offer connects the buttons listed in Entries to Choose, which logs the choice and tests
 * what the page needs. Leave then stores the page in mItem and closes the menu, where Show picks
 * it up; closing in another way leaves NONE. While the download check runs, m_IsBusy blocks both
 * choosing and closing.
 */
#include "popups/player/OptionMenuPopup.h"

#include "analytics/MenuLogs.h"
#include "characters/AvatarIcon.h"
#include "characters/AvatarPicture.h"
#include "core/RaisedFlag.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"
#include "popups/items/LoginBonusListPopup.h"
#include "popups/player/WholeDownload.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionMenuPopup, BASE(PopupBase), FIELD(AvatarIconController), FIELD(PlayerName), FIELD(MastersRanks));

namespace {

using Item = OptionMenuPopup::SelectedItem;

// Device pages open even offline. Server and Downloads are refused in offline mode, and Downloads
// also leads to the download check while the remote data isn't loaded.
enum class Need : uint8_t { Device, Server, Downloads };

// The button strings must equal the names of the scene objects, unusual spellings included.
// SELECT_LOGIN_BONUS has no entry because Choose derives it from DAILY_LOGIN_BONUS. Choose uses
// its search result unchecked, so it may only be given pages from this table.
constexpr struct Entry {
    Item Page;
    const char* Button;
    int32_t Log;
    Need Needs = Need::Device;
} Entries[] = {
    {Item::PROFILE, "Profile", 1},
    {Item::PRESENT, "Present", 10},
    {Item::NOTICE, "Notice", 2, Need::Server},
    {Item::HELP, "Help", 3},
    {Item::SETTING, "Setting", 4},
    {Item::SAVE, "Save", 5, Need::Server},
    {Item::FRIEND, "Friend", 6, Need::Downloads},
    {Item::JEM_INFO, "JemDetail", 7},
    {Item::INFOMATION, "Infomation", 8},
    {Item::SUPPORTID, "SupportID", 9},
    {Item::GO_TO_TITLE, "GoToTitle", 11},
    {Item::DAILY_LOGIN_BONUS, "DailyLoginBonus", 13},
    {Item::CONFIRM_CODE, "ConfirmCode", 14},
};

} // namespace

Task<Item> OptionMenuPopup::Show(List<Item> pages, List<Item> news, bool isReturn) {
    const auto fill = [pages, news, isReturn](const Ref<OptionMenuPopup>& popup) {
        popup->mItem = Item::NONE;
        popup->m_IsBusy = false;
        popup->SEType = isReturn ? PopupSounds::CloseOnly : PopupSounds::All;
        popup->Offer(pages, news);
        popup->ShowPlayer();
        const auto download = [self = popup.Get()](const Ref<PopupBase>&) {
            // Taking the request also clears it, so one request leads to one offer. NONE makes
            // ChooseDownloaded check without opening a page afterwards.
            if (std::exchange<bool>(DownloadPopupRequest, false)) StartTask(self, self->ChooseDownloaded(Item::NONE));
        };
        popup->OnOpend.Append(popup, download);
    };
    const Ref<OptionMenuPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<OptionMenuPopup>(PopupManager::CloseType::Close, fill);
    co_return closed ? closed->mItem : Item::NONE;
}

void OptionMenuPopup::Offer(const List<Item>& pages, const List<Item>& news) {
    for (const Ref<TavroButton>& button : GetSceneObject()->GetComponents<TavroButton>(Search::Below, true)) {
        const Entry* entry = std::ranges::find(Entries, button->GetSceneObject()->Name(), &Entry::Button);
        // Buttons with other names keep their own behaviour. Those listed need a child called
        // "Notice".
        if (entry == std::end(Entries)) continue;
        const Item page = entry->Page;
        button->GetSceneObject()->SetActive(pages.Contains(page));
        button->GetTransform()->Find("Notice")->GetSceneObject()->SetActive(news.Contains(page));
        button->OnClick.Set(this, [this, page] { Choose(page); });
        if (page == Item::DAILY_LOGIN_BONUS) button->SetInteractable(!GetService().OfflineMode, false);
    }
}

void OptionMenuPopup::ShowPlayer() {
    const Data::UserData& save = *Data::UserData::Instance();
    PlayerName->SetText(save.mPlayer->UserName);
    AvatarIconController->Show(*save.mDressUp);
    AvatarIcon::ShowRibbon(MastersRanks, AvatarIcon::OwnRibbon());
}

void OptionMenuPopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

void OptionMenuPopup::Choose(Item page) {
    if (m_IsBusy) return;
    const Entry& entry = *std::ranges::find(Entries, page, &Entry::Page);
    // Logged before the tests below, so a choice refused offline counts too.
    ActionLog::Send_menu_enter({.enter = entry.Log});
    if (entry.Needs != Need::Device && GetService().OfflineMode) return OfflineWarningPopup::ShowAbove();
    if (entry.Needs == Need::Downloads && !MasterDataLoader::IsRemoteDataLoaded)
        StartTask(this, ChooseDownloaded(page));
    else if (page == Item::DAILY_LOGIN_BONUS && !LoginBonusListPopup::FindIndividual().IsEmpty())
        Leave(Item::SELECT_LOGIN_BONUS);
    else Leave(page);
}

void OptionMenuPopup::Leave(Item page) {
    mItem = page;
    Close();
}

// Opens the page if everything is downloaded. Otherwise offers the download.
Task<> OptionMenuPopup::ChooseDownloaded(Item page) {
    bool isThere = false;
    {
        // The inner block lowers the flag before Leave is called. With the flag still raised,
        // Close would do nothing, and the menu would stay open with mItem already set.
        const RaisedFlag busy(m_IsBusy);
        isThere = co_await WholeDownload::IsThere();
    }
    if (isThere && page != Item::NONE) Leave(page);
}
