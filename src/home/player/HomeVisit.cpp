/*
 * Takes the player to a friend's island and back, by rebuilding the same island for another host.
 * Go loads the data, covers the screen, lets Move switch the host, and leaves the home in
 * FriendWait. Return accepts just that state and starts ComeBack, which calls Move with an empty
 * id. FriendManager holds who is being visited, while s_Visit serves the analytics. Abort clears
 * the host without rebuilding anything.
 */
#include "home/player/HomeVisit.h"

#include "analytics/FriendLogs.h"
#include "app/states/CoverScreen.h"
#include "assets/ODRManager.h"
#include "core/DateTimeUtil.h"
#include "home/HomeHud.h"
#include "home/HomePause.h"
#include "home/player/VisitHeader.h"
#include "island/IslandBuild.h"
#include "island/IslandCameraController.h"
#include "social/FriendManager.h"

namespace HomeVisit {
namespace {

using S = HomeGame::STATE;

constexpr float FadeSeconds = 0.5f;

// The current visit, for the analytics.
struct Visit {
    VisitType Type = VisitType::None;
    int64_t Begin = 0;
};
Static<Visit> s_Visit;

Ref<VisitHeader> Header(const HomeGame& home) {
    return home.GetSceneObject()->GetComponent<VisitHeader>(Search::Below, true);
}

// Rebuilds the island for its current host. Returns false if that fails.
Task<bool> RebuildIsland() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    // Without an island there is nothing to rebuild, which counts as success.
    if (!island) co_return true;
    if (island->CameraController) island->CameraController->ResetCamera();
    const auto build = island->StartRoutine(island->Build->InitIslandNew());
    // The island may be destroyed during the wait, so it is tested again before it is used.
    co_await Until([&] { return !island || !build.IsRunning(); });
    co_return !island || island->IsEndInit;
}

Task<> Cover(bool isCovered) {
    // Entered before the fade and left after the opposite one, so the mode Other covers both fades
    // and all that happens between them.
    if (isCovered) ODRManager::Instance()->Enter(ODRManager::Mode::Other);
    co_await CoverScreen(isCovered, FadeSeconds, FadeType::WAVESCREEN);
    if (!isCovered) ODRManager::Instance()->Enter(ODRManager::Mode::Island);
}

// Moves the player to the island of this friend, or home if the id is empty.
Task<bool> Move(HomeGame& home, Text friendId) {
    const Ref<FriendManager> friends = FriendManager::Instance();
    // The host must be set before the header is shown, since VisitHeader::Show reads it from here.
    friends->FriendIdVisiting = friendId;
    friends->IsFriendMode = !friendId.IsEmpty();
    if (friends->IsFriendMode) home.Hud->HideHeaderFooter();
    if (const Ref<VisitHeader> header = Header(home)) friends->IsFriendMode ? header->Show() : header->Hide();
    return RebuildIsland();
}

Task<> ComeBack(Ref<HomeGame> home) {
    const HomePause pause(*home, HomePause::KeepBars);
    const Ref<FriendManager> friends = FriendManager::Instance();
    // Logged before Move clears the host. A visit from second 1000 to 1090 reports an island_time
    // of 90. If the host's data is missing, nothing is logged.
    if (const Shared<FriendInfoData> host = friends->GetFriendInfoDataVisiting())
        ActionLog::Send_friend_island({._friend_id = friends->FriendIdVisiting,
                                       .seg = host->IsFriend,
                                       .type = static_cast<int32_t>(s_Visit.Type),
                                       .island_time = DateTimeUtil::NowSeconds() - s_Visit.Begin});
    co_await Cover(true);
    co_await Move(*home, "");
    co_await Cover(false);
}

} // namespace

Task<bool> Go(Text friendId, VisitType type, Callback<> begins) {
    const Ref<FriendManager> friends = FriendManager::Instance();
    // A visit can't start from another visit: the player has to return first.
    if (!HomeGame::IsExist() || friends->IsFriendMode) co_return false;
    const Ref<HomeGame> home = HomeGame::Instance();
    const HomePause pause(*home, HomePause::KeepBars);
    co_await friends->SendGetUserIsland(friendId);
    // The last exit before anything on the screen changes.
    if (!friends->GetFriendVisitIslandData(friendId)) co_return false;
    begins();
    co_await Cover(true);
    { // in parallel, since each may take some seconds to fail, and the visit continues without them
        // Runs while the profile is fetched: if they take 3 and 5 seconds, the wait is 5 and not
        // 8. A profile that is already known isn't requested again.
        const auto cat = StartProcessTask(friends->SendGetUserMyMewkin(friendId));
        if (!friends->GetFriendInfoData(friendId)) co_await friends->SendPostUsersProfiles({friendId});
        co_await Until([&] { return !cat.IsRunning(); });
    }
    s_Visit.Type = type;
    const bool isThere = co_await Move(*home, friendId);
    // Builds the player's own island again under the same cover, so the failed one isn't revealed.
    if (!isThere) co_await Move(*home, ""); // another version of the game may have sent something invalid
    co_await Cover(false);
    if (!isThere) co_return false;
    // Taken after the cover is gone, so that loading doesn't count as time on the island.
    s_Visit.Begin = DateTimeUtil::NowSeconds();
    home->ChangeState(S::FriendWait);
    co_return true;
}

void Return(HomeGame& home) {
    if (home.State() != S::FriendWait) return;
    StartTask(&home, ComeBack(&home));
}

void Abort() {
    // Does nothing at home, so it can be called without knowing whether a visit is on.
    if (!FriendManager::IsVisiting()) return;
    FriendManager::Instance()->IsFriendMode = false;
    FriendManager::Instance()->FriendIdVisiting = "";
}

} // namespace HomeVisit
