/*
 * Opens the menu of the home and carries out what is chosen in it. OnOptionMenuPopup_Enter offers
 * the entries of Pages that IsThere allows and changes to the state of the chosen one; the page
 * methods then wait until their popup closes. m_IsReturn links the calls: it tells the menu
 * whether it opens again after a page. The setting, profile and friend pages set it back to false
 * when they lead elsewhere.
 */
#include "home/HomeOptions.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "engine/async/Reply.h"
#include "home/HomeButtonRows.h"
#include "home/HomeExits.h"
#include "home/HomeStates.h"
#include "home/items/HomeLoginBonus.h"
#include "home/player/HomeVisit.h"
#include "popups/events/NoticePopup.h"
#include "popups/items/OptionJemDetailPopup.h"
#include "popups/items/OptionPresentBoxPopup.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/OptionFriendPopup.h"
#include "popups/player/OptionMenuPopup.h"
#include "popups/player/OptionProfilePopup.h"
#include "popups/player/OptionSettingPopup.h"
#include "popups/player/OptionTermsPopup.h"
#include "popups/player/SupportIDPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

namespace {

using Item = OptionMenuPopup::SelectedItem;
using S = HomeGame::STATE;
using CloseType = PopupManager::CloseType;

// Both the offer and the choice are read from this table, so an item without a row can neither be
// offered nor open anything.
constexpr struct {
    Item Chosen;
    S Opens;
} Pages[] = {
    {Item::PROFILE, S::Option_Profile},
    {Item::PRESENT, S::Option_Present},
    {Item::NOTICE, S::Option_Notice},
    {Item::HELP, S::Option_Help},
    {Item::SETTING, S::Option_Setting},
    {Item::SAVE, S::Option_Save},
    {Item::FRIEND, S::Option_Friend},
    {Item::JEM_INFO, S::Option_Jem_Info},
    {Item::INFOMATION, S::Option_Infomation},
    {Item::SUPPORTID, S::Option_SupportID},
    {Item::GO_TO_TITLE, S::Option_GoToTitle},
    {Item::DAILY_LOGIN_BONUS, S::Option_DailyLoginBonus},
    {Item::SELECT_LOGIN_BONUS, S::Option_SelectLoginBonus},
    {Item::CONFIRM_CODE, S::Option_ConfirmCode},
};

bool IsThere(S page) {
    // A page whose state HomeStates doesn't find is left out of the menu.
    if (!HomeStates::Find(page)) return false;
    if (page == S::Option_ConfirmCode)
        return MasterDataLoader::IsRemoteDataLoaded && !Data::UserData::Instance()->mPlayer->IsReviewServer();
    return page != S::Option_DailyLoginBonus || HomeLoginBonus::HasCalendar();
}

} // namespace

Task<> HomeOptions::OnOptionMenuPopup_Enter() {
    List<Item> there, news = List<Item>::Empty();
    for (const auto& page : Pages) {
        if (IsThere(page.Opens)) there.Add(page.Chosen);
        if (HomeButtonRows::HasNews(page.Opens)) news.Add(page.Chosen);
    }
    // The exchange hands over the old value and leaves true behind. The first opening passes
    // false; after Help closes, the next passes true; closing the menu without a choice resets it
    // below.
    const Item chosen = co_await OptionMenuPopup::Show(there, news, std::exchange(m_IsReturn, true));
    for (const auto& page : Pages)
        if (page.Chosen == chosen) co_return m_Home.ChangeState(page.Opens);
    // Reached only when the choice matches no row.
    m_IsReturn = false;
}

Task<> HomeOptions::OnOptionSetting_Enter() {
    if (!co_await OptionSettingPopup::Show()) co_return;
    m_IsReturn = false;
    m_Home.ChangeState(S::VipRestoreMode);
}

Task<> HomeOptions::OnOptionInfomation_Enter() { return OptionTermsPopup::Show(CloseType::Back); }
Task<> HomeOptions::OnOptionSupportId_Enter() { return SupportIDPopup::Show(CloseType::Back); }

Task<> HomeOptions::OnOptionJemInfo_Enter() { co_await OptionJemDetailPopup::Show(); }

Task<> HomeOptions::OnOptionPresent_Enter() { co_await OptionPresentBoxPopup::Show(); }

Task<> HomeOptions::OnOptionFriend_Enter() {
    const Text host = co_await OptionFriendPopup::Show();
    // An empty host means that no visit was chosen. If the visit doesn't come about, m_IsReturn
    // stays true for the menu.
    if (!host.IsEmpty() && co_await HomeVisit::Go(host, HomeVisit::VisitType::FriendPop)) m_IsReturn = false;
}

Task<> HomeOptions::OnOptionProfile_Enter() {
    const bool wantsToPlay = co_await OptionProfilePopup::Show();
    // Sent at each closing, before the result is looked at, so it also goes out when the player
    // doesn't want to play.
    FriendManager::SendPutMeProfile();
    if (!wantsToPlay) co_return;
    m_IsReturn = false;
    m_Home.ChangeState(S::Enter); // which then opens the stage
}

Task<> HomeOptions::OnOptionNotice_Enter() { co_await NoticePopup::Show(); }

Task<> HomeOptions::OnOptionHelp_Enter() {
    const Reply<> closed;
    WebViewDialog::Show(Define::Common::HelpURL(IsReview(), 0), LocalizeManager::GetWording("COMMON_HELP"),
                        closed.Tells(true));
    co_await closed.Get();
}

Task<> HomeOptions::OnOptionSetting_Save() {
    const Reply<> ended;
    // The reply passed to the popup is what ends the wait below; until it is told, this page stays
    // open.
    MigrateManager::Instance()->ShowMigratePrerarePopup(ended);
    co_await ended.Get();
}

Task<> HomeOptions::OnOptionGoToTitle_Enter() {
    const Text question = LocalizeManager::GetWording("COMMON_GOTO_TITLE_CONFIRM");
    if (co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, {}, question,
                                  CloseType::Close))
        m_Home.Exits->TransitionOtherGameState(GameStateManager::GameStateType::Title, TipsDisplay::GameToTitle);
}
