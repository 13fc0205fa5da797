#include "home/player/HomeProfiles.h"

#include "home/HomePause.h"
#include "home/player/HomeVisit.h"
#include "popups/player/PlayerInfoPopup.h"
#include "social/PlayerProfiles.h"

static Task<bool> Over(Task<bool> profile) {
    const HomePause pause(*HomeGame::Instance());
    co_return co_await profile;
}

static bool IsFree() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }

Task<> HomeProfiles::ShowPlayerInfo() {
    if (IsFree()) co_await Over(PlayerInfoPopup::Show(PlayerProfiles::OfPlayer()));
}
Task<> HomeProfiles::ShowFriendInfo(Text friendId) {
    if (IsFree() && co_await Over(PlayerInfoPopup::ShowFriend(friendId)))
        co_await HomeVisit::Go(friendId, HomeVisit::VisitType::PlayerInfoPop);
}
