/*
 * Opens profile popups over the home and pauses it until the popup is done. A friend's profile
 * must be known first, and if ShowFriend answers true, a visit to the friend's island follows.
 */
#include "home/player/HomeProfiles.h"

#include "core/RaisedFlag.h"
#include "home/HomePause.h"
#include "home/player/HomeVisit.h"
#include "popups/player/PlayerInfoPopup.h"
#include "social/PlayerProfiles.h"

// The pause lives in the coroutine's frame, so it lasts until the popup has answered.
static Task<bool> Over(Task<bool> profile) {
    const HomePause pause(*HomeGame::Instance());
    co_return co_await profile;
}

static bool IsFree() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }

Task<> HomeProfiles::ShowPlayerInfo() {
    if (IsFree()) co_await Over(PlayerInfoPopup::Show(PlayerProfiles::OfPlayer()));
}
// Loads a profile, while the player can act. If they are busy when it arrives, it isn't shown.
static Task<bool> IsKnown(Text friendId) {
    // Shared by all calls: a second tap during a fetch gets false at once.
    static Static<bool> s_IsAsking{false};
    if (s_IsAsking) co_return false;
    const RaisedFlag asking(s_IsAsking);
    co_return PlayerProfiles::IsBot(friendId) || co_await PlayerProfiles::Fetch(friendId);
}

Task<> HomeProfiles::ShowFriendInfo(Text friendId) {
    if (IsFree() && co_await IsKnown(friendId) && IsFree() && co_await Over(PlayerInfoPopup::ShowFriend(friendId)))
        co_await HomeVisit::Go(friendId, HomeVisit::VisitType::PlayerInfoPop);
}
