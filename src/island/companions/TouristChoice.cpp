/*
 * Draws companions for the island and clears places for them. Those of a limited period are loaded
 * directly by LoadPeriodMewkins, while DrawTourist picks a single guest: one of the owner's
 * companions if possible, otherwise a stranger. DrawArea chooses the land for both. They share
 * m_Present, the kinds that are here now, which keeps a kind from being drawn twice and which
 * MakeRoom must update when it removes a cat.
 */
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/VisitIslandData.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/IslandFocus.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "social/FriendManager.h"

#include <algorithm>

// Which companions come, and to which land.

using Category = Define::Mewkin::EnumMewkinCategory;
using Info = Shared<MewkinData::MewkinInfo>;

static List<Info> Of(Category category) {
    const Shared<MewkinData> table = GetTables().MewkinMasterData;
    return table ? table->MewkinCategoryDict.Get(static_cast<int32_t>(category)) : List<Info>();
}

// True if the island's owner has this companion. One that has just been won comes only when the home introduces it.
static bool LivesHere(int32_t mewkinId) {
    if (FriendManager::IsVisiting()) {
        const Shared<VisitIslandData> visited = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
        return visited && visited->IsPossesionMewkin(mewkinId);
    }
    const Data::User::Mewkin& own = *Data::UserData::Instance()->mMewkin;
    return own.IsPossesionMewkin(mewkinId) && !own.GetEventMewkinIdList.Contains(mewkinId);
}

List<Info> IslandCompanions::GetEnablePeriodMewkins() {
    List<Info> now = Of(Category::RESIDENT_PERIOD);
    // The time is read once, so that all rows are judged by the same moment. Both ends of the
    // period belong to it, and the progress is that of the player, even on a visit.
    now.RemoveIf([time = DateTimeUtil::NowSeconds()](const Info& info) {
        return time < info->periodstarttime || time > info->periodendtime ||
               !Data::UserData::Instance()->mIsland->IsPassedProgressKey(info->periodreleasecondition);
    });
    return now;
}

// Returns an area with room, or the first one if there is none. The player's companions may fill only a share of the
// places, so that strangers come, too.
int32_t IslandCompanions::DrawArea(float share) const {
    if (!mIsland.IslandAreaManager) return 0;
    List<int32_t> rooms = List<int32_t>::Empty();
    for (const auto& area : mIsland.IslandAreaManager->AreaDataList) {
        // Rounds down: a share of 0.5 of 5 places gives 2.
        const auto most = static_cast<int32_t>(share * static_cast<float>(area->MaxTouristMewkinGeneCap));
        // Adds the area once for each free place, so that emptier areas are drawn more often: with
        // 4 places and 1 cat, it gets 3 chances. An area that isn't released starts at the limit
        // and gets none.
        for (int32_t i = area->IsReleased ? area->NowTouristMewkinNum() : most; i < most && WaysOf(area->AreaId); ++i)
            rooms.Add(area->AreaId);
    }
    return rooms.IsEmpty() ? 0 : rooms[Random::Range(0, rooms.Count())];
}

void IslandCompanions::LoadPeriodMewkins() {
    for (const Info& info : GetEnablePeriodMewkins())
        if (!m_Present.Contains(info->mewkinid)) CreateMewkinTourist(info->mewkinid, DrawArea(1));
}

IslandCompanions::Guest IslandCompanions::DrawTourist() const {
    constexpr float mResidentMewkinCapRate = 0.5f;
    const List<Info> periods = GetEnablePeriodMewkins();
    List<int32_t> own = List<int32_t>::Empty(), strangers = own;
    for (const Category category : {Category::RESIDENT_SP, Category::RESIDENT_TOURIST})
        for (const Info& info : Of(category)) {
            // While a period companion is available, the one that it stands in for stays away.
            const bool isReplaced =
                periods.Find([&](const Info& one) { return one->periodalternativemewkinid == info->mewkinid; });
            if (!isReplaced && !m_Present.Contains(info->mewkinid) && LivesHere(info->mewkinid))
                own.Add(info->mewkinid);
        }
    // Strangers are considered only if none of the owner's companions is left to come.
    if (!own.IsEmpty()) return {own[Random::Range(0, own.Count())], DrawArea(mResidentMewkinCapRate)};
    for (const Info& info : Of(Category::TOURIST))
        if (info->mewkinid >= Define::Mewkin::TOURIST_ID) strangers.Add(info->mewkinid);
    // All kinds come before one comes twice.
    List<int32_t> others = strangers;
    others.RemoveIf([this](int32_t id) { return m_Present.Contains(id); });
    // Once every kind is present, the draw falls back to the full list. An id of -1 means that
    // there is nobody to draw.
    const List<int32_t>& drawn = others.IsEmpty() ? strangers : others;
    return {drawn.IsEmpty() ? -1 : drawn[Random::Range(0, drawn.Count())], DrawArea(1)};
}

// Removes companions to make room for new ones, beginning with those farthest from the view.
void IslandCompanions::MakeRoom(int32_t coming) {
    // If 10 were the maximum and 3 were coming, 7 could stay, so of 9 cats the two farthest would
    // go.
    const int32_t left = Define::Mewkin::TouristMaxNum - coming;
    if (MewkinTouristList.Count() <= left) return;
    const Vector3 view = mIsland.Focus->CalculatePositionCameraOrigin();
    const auto far = [=](const Ref<MewkinTouristController>& cat) {
        return (cat->GetTransform()->Position() - view).LengthSquared();
    };
    // Sorts a copy, so that the list keeps its order and cats can be removed from it during the
    // loop.
    List<Ref<MewkinTouristController>> all = MewkinTouristList;
    all.Sort([&](const auto& a, const auto& b) { return far(a) < far(b); });
    // If more are coming than the maximum, left is negative and all present cats go.
    for (int32_t i = std::max(left, 0); i < all.Count(); ++i) {
        MewkinTouristList.Remove(all[i]);
        if (all[i]->MewkinInfo) m_Present.Remove(all[i]->MewkinInfo->mewkinid); // its kind may come again
        Destroy(all[i]->GetSceneObject());
    }
}
