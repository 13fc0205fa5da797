/*
 * Brings visiting cats to the island. Loading first clears the cats that are there; then a task
 * may ask the server for new visitors, chooses guests among friends and strangers, and loads a
 * body for each. Both the task and the callbacks of the loads wait, so the island may be cleared
 * in between: they carry the round in which they began, and give up if it is no longer the current
 * one.
 */
#include "island/companions/IslandVisitors.h"

#include "analytics/FriendLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/AssetHooks.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/hooks/IslandHooks.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/companions/AvatarFriendIslandController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"

#include <algorithm>

static Data::UserData& Save() { return *Data::UserData::Instance(); }

void IslandVisitors::RemoveAvatarFriendIslandAll() {
    ++m_Round;
    // The member is emptied before the first cat is destroyed, so the loop runs over a list of its
    // own. A cat may already be gone, hence the test.
    for (const auto& cat : std::exchange(AvatarFriendIslandList, List<Ref<AvatarFriendIslandController>>::Empty()))
        if (cat) Destroy(cat->GetSceneObject());
}

void IslandVisitors::LoadAvatarFriendIsland() {
    RemoveAvatarFriendIslandAll();
    // The round is read after the clearing has raised it, so this task belongs to the new round
    // and all earlier ones are out of date.
    if (!GetService().OfflineMode && !FriendManager::IsVisiting()) StartTask(&mIsland, Invite(m_Round));
}

Task<> IslandVisitors::Invite(int32_t round) {
    constexpr int32_t Fewest = 20; // visitors to choose from
    // Without remote data, or on the same day, no request is sent, and the choice is made from the
    // visitors in the save. A request asks for 20 at least: a limit of 8 asks for 20, a limit of
    // 30 for 30.
    const DateTime last = Save().mPlayer->LastGetVisitor;
    if (AssetHooks::IsRemoteDataLoaded() && DateTimeUtil::IsNextDayRocket(last, DateTimeUtil::Now()))
        co_await FriendManager::Instance()->SendGetVisitor(std::max(Fewest, FriendManager::GetRandomVisitorLimitNum()));
    // While the request was under way, the island may have been cleared or another load begun;
    // going on would then add a second set of guests.
    if (round != m_Round) co_return;
    for (const Guest& guest : Choose()) InitAvatarFriendIsland(guest);
    ActionLog::SendStack();
}

// Chooses the visitors. A quarter of the places is for strangers, and so are those that friends leave free. Friends
// come if they have played lately, beginning with those who have waited longest for a present.
List<IslandVisitors::Guest> IslandVisitors::Choose() {
    constexpr int32_t FirstVersion = 2000, LongestAway = 72 * 3600;
    const auto& strangers = Save().mIsland->FriendVisitorInfoDic;
    // The strangers in the save limit the places for friends too: if there are none, nobody comes.
    const int32_t places = std::min(FriendManager::GetRandomVisitorLimitNum(), strangers.Count());
    List<Guest> guests = List<Guest>::Empty();
    if (places < 1) return guests;

    const Ref<FriendManager> friends = FriendManager::Instance();
    List<Text> lately = List<Text>::Empty();
    for (const auto& [id, info] : friends->FriendInfoDataDic)
        if (info->IsFriend && info->AppVersion >= FirstVersion &&
            DateTimeUtil::NowSeconds() - info->LastLogin <= LongestAway)
            lately.Add(id);
    // Counts the friends who have played lately, before full places or missing looks rule any of
    // them out.
    if (!lately.IsEmpty()) Save().mActionLogSaves->mEnableVisitFriendNum = lately.Count();
    const auto& presents = Save().mPlayer->mSendPresentLastTimeDict;
    // A friend who has never got a present counts as time 0, and so comes first.
    lately.Sort([&](const Text& a, const Text& b) { return presents.Get(a, 0) < presents.Get(b, 0); });
    for (const Text& id : lately) {
        const Shared<VisitMyMewkinData> looks = friends->GetFriendVisitMyMewkinData(id);
        // The division is between integers: of 10 places friends get at most 8, as 10 / 4 is 2,
        // but of 3 places they may get all, as 3 / 4 is 0.
        if (!looks || guests.Count() >= places - places / 4) continue;
        const Shared<FriendInfoData> info = friends->GetFriendInfoData(id);
        guests.Add({New<VisitorInfo>(VisitorInfo{
                        .FriendID = id,
                        .Name = info->Name,
                        .Level = info->StageID,
                        .AppVersion = info->AppVersion,
                        .MasterRankingRibbonID = info->MasterRankingRibbonID,
                        .MasterRankingRibbonLimitedAt = static_cast<int32_t>(info->MasterRankingRibbonLimitedAt),
                        .MewkinData = looks,
                        .RirePower = info->RirePower,
                        .MemoryCrystalShardNum = info->MemoryCrystalShard}),
                    true});
    }
    List<Guest> others = List<Guest>::Empty();
    // Friends who have played lately are left out here, even those who got no place, so that
    // nobody can come twice. Visitors without looks are left out because the code that creates the
    // cat reads them without a test.
    for (const auto& [id, visitor] : strangers)
        if (visitor && visitor->MewkinData && !lately.Contains(id)) others.Add({visitor, false});
    // Each stranger drawn is taken out of the list, so none is chosen twice. If the strangers run
    // out first, some places stay empty.
    while (guests.Count() < places && !others.IsEmpty()) {
        const int32_t drawn = Random::Range(0, others.Count());
        guests.Add(others[drawn]);
        others.RemoveAt(drawn);
    }
    return guests;
}

// Area 0 is in the list from the start, so there is something to draw. It isn't checked for way
// points here; the caller has to expect none.
int32_t IslandVisitors::DrawArea() const {
    List<int32_t> areas{0};
    if (mIsland.IslandAreaManager)
        for (const auto& area : mIsland.IslandAreaManager->AreaDataList)
            if (area->AreaId != 0 && area->IsReleased && mIsland.Companions->WaysOf(area->AreaId))
                areas.Add(area->AreaId);
    return areas[Random::Range(0, areas.Count())];
}

void IslandVisitors::InitAvatarFriendIsland(const Guest& guest) {
    // The guest is captured as a copy, because the reference points into the list of the task,
    // which may be gone when the body arrives. The round is the one at the time of the request.
    const auto arrived = [=, this, round = m_Round](const Shared<Template>& body) {
        const int32_t area = DrawArea();
        const Ref<AStarAlgorithm::AStarWayPointList> ways = mIsland.Companions->WaysOf(area);
        const Ref<AStarAlgorithm::WayPoint> at =
            ways ? IslandCompanions::Emptiest([=] { return ways->GetRandomSpawnWayPointFromAreaDict(area); }) : nullptr;
        // Tested before anything is created, so that a visitor that is dropped leaves no object in
        // the scene.
        if (round != m_Round || !at || !mIsland.mAgentParent) return;
        const Ref<SceneObject> made = ResManager::InstantiateSceneObject(body, mIsland.mAgentParent->GetTransform());
        const auto cat = made ? made->GetComponent<AvatarFriendIslandController>() : nullptr;
        if (!cat) return;
        AvatarFriendIslandList.Add(cat);
        cat->GetTransform()->SetEulerAngles({0, Random::Range(90.0f, 270.0f), 0});
        cat->Setup(guest.Who, IslandCompanions::Beside(at->Position()), area);
        // Relies on Choose, which takes only guests whose looks are set.
        const VisitMyMewkinData& looks = *guest.Who->MewkinData;
        ActionLog::Send_visit_mewkin({.id_body = looks.WearItemId,
                                      .id_head = looks.HelmItemId,
                                      .id_rhand = looks.RightHandItemId,
                                      .id_lhand = looks.LeftHandItemId,
                                      .id_effect = looks.EffectItemId,
                                      .id_fur = looks.MaterialItemId,
                                      .id_face = looks.FaceItemId,
                                      .id_back = looks.BackItemId,
                                      .id_motion = -1,
                                      ._friend_id = guest.Who->FriendID},
                                     false);
        IslandHooks::CreateFriendNameTag(cat, guest.IsFriend);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::AvatarFriendIsland, {&mIsland, arrived},
                                                           ResManager::CachePriority::Scene);
}
