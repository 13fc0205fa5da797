/*
 * Takes the player to a friend's island and back by rebuilding the same island object behind a
 * covered screen. Go loads the friend's data, switches FriendManager to the friend, rebuilds and
 * leaves the home in FriendWait. Return starts ComeBack, which clears what Go set in FriendManager
 * and rebuilds again. Between the two, s_Visit keeps what the log of the visit needs.
 */
#include "home/HomeVisit.h"

#include "analytics/FriendLogs.h"
#include "app/states/CoverScreen.h"
#include "core/DateTimeUtil.h"
#include "home/HomeHud.h"
#include "home/HomePause.h"
#include "home/VisitHeader.h"
#include "island/IslandBuild.h"
#include "island/IslandCameraController.h"
#include "social/FriendManager.h"

namespace HomeVisit {
namespace {

using S = HomeGame::STATE;

constexpr float FadeSeconds = 0.5f;

// For the analytics.
struct Visit {
    VisitType Type = VisitType::None;
    int64_t Begin = 0;
};
Static<Visit> s_Visit;

Ref<VisitHeader> Header(const HomeGame& home) {
    return home.GetSceneObject()->GetComponent<VisitHeader>(Search::Below, true);
}

// As it is on the island where the player is now.
Task<> RebuildIsland() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    if (!island) co_return;
    if (island->CameraController) island->CameraController->ResetCamera();
    island->Build->Begin();
    // The island may disappear while it is being built. The wait then ends too, rather than
    // reading IsEndInit from nothing.
    co_await Until([=] { return !island || island->IsEndInit; });
}

Task<> ComeBack(Ref<HomeGame> home) {
    const HomePause pause(*home, HomePause::KeepBars);
    const Ref<FriendManager> friends = FriendManager::Instance();
    // Must come before FriendIdVisiting is cleared below, as the log reads it. A visit begun at
    // second 1000 and left at 1090 is logged with an island_time of 90.
    if (const Shared<FriendInfoData> host = friends->GetFriendInfoDataVisiting())
        ActionLog::Send_friend_island({._friend_id = friends->FriendIdVisiting,
                                       .seg = host->IsFriend,
                                       .type = static_cast<int32_t>(s_Visit.Type),
                                       .island_time = DateTimeUtil::NowSeconds() - s_Visit.Begin});
    co_await CoverScreen(true, FadeSeconds, FadeType::WAVESCREEN);
    friends->FriendIdVisiting = "";
    friends->IsFriendMode = false;
    if (const Ref<VisitHeader> header = Header(*home)) header->Hide();
    co_await RebuildIsland();
    co_await CoverScreen(false, FadeSeconds, FadeType::WAVESCREEN);
}

} // namespace

Task<bool> Go(Text friendId, VisitType type) {
    const Ref<FriendManager> friends = FriendManager::Instance();
    if (!HomeGame::IsExist() || friends->IsFriendMode) co_return false;
    const Ref<HomeGame> home = HomeGame::Instance();
    const HomePause pause(*home, HomePause::KeepBars);
    co_await friends->SendGetUserIsland(friendId);
    // Gives up before the screen is covered or the friend mode is set, so nothing has to be
    // undone.
    if (!friends->GetFriendVisitIslandData(friendId)) co_return false;
    if (!friends->GetFriendInfoData(friendId)) co_await friends->SendPostUsersProfiles({friendId});
    co_await friends->SendGetUserMyMewkin(friendId);
    co_await CoverScreen(true, FadeSeconds, FadeType::WAVESCREEN);
    friends->FriendIdVisiting = friendId;
    friends->IsFriendMode = true;
    s_Visit.Type = type;
    home->Hud->HideHeaderFooter();
    if (const Ref<VisitHeader> header = Header(*home)) header->Show();
    co_await RebuildIsland();
    co_await CoverScreen(false, FadeSeconds, FadeType::WAVESCREEN);
    // Taken after the screen is uncovered, so that loading doesn't count as time on the island.
    s_Visit.Begin = DateTimeUtil::NowSeconds();
    home->ChangeState(S::FriendWait);
    co_return true;
}

void Return(HomeGame& home) {
    // Go sets FriendWait as its last step, so a call during the arrival does nothing.
    if (home.State() != S::FriendWait) return;
    StartTask(&home, ComeBack(&home));
}

} // namespace HomeVisit
