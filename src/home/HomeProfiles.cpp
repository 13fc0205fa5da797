#include "home/HomeProfiles.h"

#include "home/HomePause.h"
#include "home/HomeVisit.h"
#include "popups/player/PlayerInfoPopup.h"
#include "social/PlayerProfiles.h"
#include "ui/dialogs/PopupManager.h"

// Bots, and players whose game is too old, have nothing to tell. True when their island is to be visited.
static Task<bool> Show(Text friendId) {
    Shared<PlayerInfoData> info;
    if (!PlayerProfiles::IsBot(friendId)) {
        info = co_await PlayerProfiles::Fetch(friendId);
        if (!info) co_return false; // the player has been told
        if (info->m_Version >= PlayerProfiles::FirstShownVersion) co_return co_await PlayerInfoPopup::Show(info);
    }
    co_await PopupManager::Instance()->ShowAndWait("PlayerInfoBotPopup", PopupManager::CloseType::Back,
                                                   [](const Ref<PopupBase>&) {});
    co_return false;
}

static Task<bool> Over(Task<bool> profile) {
    const HomePause pause(*HomeGame::Instance());
    co_return co_await profile;
}

static bool IsFree() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }

Task<> HomeProfiles::ShowPlayerInfo() {
    if (IsFree()) co_await Over(PlayerInfoPopup::Show(PlayerProfiles::OfPlayer()));
}
Task<> HomeProfiles::ShowFriendInfo(Text friendId) {
    if (IsFree() && co_await Over(Show(friendId)))
        co_await HomeVisit::Go(friendId, HomeVisit::VisitType::PlayerInfoPop);
}
