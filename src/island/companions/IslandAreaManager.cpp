/*
 * Works out which areas are open, which show a preview, and how many visitors each has room for.
 * UpdateReleased stores the flags that IsReleasedArea, IsPreReleasedArea and IsInClosedArea read,
 * so it has to run before them and again when a step has opened an area. CountRoom computes the
 * room afresh from the steps passed in the save, and UpdateCompleteSection adds to it in between.
 */
#include "island/companions/IslandAreaManager.h"

#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/AnimatorController.h"
#include "engine/async/Reply.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"
#include "island/IslandSectionManager.h"
#include "island/companions/BridgeController.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/companions/MirelAreaController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

DESCRIBE(IslandAreaManager::BridgeData, FIELD(BridgeController), FIELD(ToAreaId));
DESCRIBE(IslandAreaManager::AreaData, FIELD(AreaId), FIELD(AreaObject), FIELD(ReleaseVersion), FIELD(PreReleaseObjects),
         FIELD(BridgeList), FIELD(AnimatorName));
DESCRIBE(IslandAreaManager::ReleaseAreaData, FIELD(AreaId), FIELD(ProgressName));
COMPONENT(IslandAreaManager, FIELD(AreaDataList), FIELD(ReleaseAreaDataList), FIELD(MirelAreaController));

// Counted from the live list at each call, with destroyed visitors left out. Without an island the
// answer is 0.
int32_t IslandAreaManager::AreaData::NowTouristMewkinNum() const {
    if (!IslandManager::IsExist()) return 0;
    int32_t count = 0;
    for (const auto& tourist : IslandManager::Instance()->Companions->MewkinTouristList)
        count += tourist && tourist->AreaGroup == AreaId;
    return count;
}

void IslandAreaManager::InitArea() {
    UpdateReleased();
    CountRoom();
    if (MirelAreaController) MirelAreaController->Init();
}

// Goes through the list in order and carries along whether the area before was open, so the list
// must be in the order of opening. With areas 0 to 3 and only 0 and 1 open, area 2 becomes a
// preview and area 3 is switched off.
void IslandAreaManager::UpdateReleased() {
    bool isBeforeReleased = false;
    for (const Shared<AreaData>& area : AreaDataList) {
        area->IsReleased = area->AreaId == 0 || CheckKeyItemCompleteArea(area->AreaId);
        // Once set, this flag stays set, also after the area has opened. An area that is only a
        // preview has IsPreReleased without IsReleased.
        area->IsPreReleased |= !area->IsReleased && isBeforeReleased;
        const bool isThere = area->IsReleased || isBeforeReleased;
        // Only a real change gets here, so the navigation ground isn't renewed for areas that stay
        // as they are.
        if (area->AreaObject && area->AreaObject->IsActive() != isThere) {
            area->AreaObject->SetActive(isThere);
            NavigationGround::Renew(); // a bridge has come, for example
        }
        if (!area->IsReleased && isBeforeReleased)
            for (const Ref<SceneObject>& preview : area->PreReleaseObjects)
                if (preview) preview->SetActive(true);
        isBeforeReleased = area->IsReleased;
    }
}

// Starts from zero because the loop adds up, so it can run as often as needed. That also discards
// what UpdateCompleteSection has added to MaxTouristMewkinNum.
void IslandAreaManager::CountRoom() {
    for (const Shared<AreaData>& area : AreaDataList) area->MaxTouristMewkinGeneCap = area->MaxTouristMewkinNum = 0;
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (table && IslandManager::IsExist())
        for (const Shared<IslandData::ProgressData>& step : table->progressList) {
            if (!Data::UserData::Instance()->mIsland->IsPassedProgressId(step->id)) continue;
            const auto section = IslandManager::Instance()->Sections->GetSectionData(step->id);
            // Null if the step has no section or the area is unknown; its events then add no room.
            const Shared<AreaData> area = section ? GetAreaData(section->AreaId) : nullptr;
            for (const IslandData::ProgressEvent& event : step->eventlist) {
                if (!area || event.eventtypeid != IslandData::eProgressType::CompleteSection) continue;
                // Each completed section lets one more visitor stay than it creates: a param of 2
                // adds 2 to the first number and 3 to the second.
                area->MaxTouristMewkinGeneCap += event.param;
                area->MaxTouristMewkinNum += event.param + 1;
            }
        }
}

Task<> IslandAreaManager::PreLoadingAnimator() {
    // Walks a copy of the list, since the task is suspended at co_await and AreaDataList may
    // change meanwhile. The shared pointers keep the areas alive until then.
    for (const Shared<AreaData>& area : List<Shared<AreaData>>(AreaDataList)) {
        if (area->AnimatorName.IsEmpty() || area->AnimatorController) continue;
        using Controller = Shared<::AnimatorController>;
        const Reply<Controller> loaded;
        // Both failure callbacks answer with an empty controller, so the wait below ends in any
        // case. An area left without one is tried again at the next call.
        ResManager::Instance()->AddressableLoadAsset<::AnimatorController>(
            area->AnimatorName, Callback<Controller>(loaded), ResManager::CachePriority::Scene,
            loaded.Tells<Types::WebRequestException>({}), loaded.Tells<>({}));
        area->AnimatorController = co_await loaded.Get();
    }
}

Shared<IslandAreaManager::AreaData> IslandAreaManager::GetAreaData(int32_t areaId) const {
    const auto* found = AreaDataList.Find([=](const Shared<AreaData>& area) { return area->AreaId == areaId; });
    return found ? *found : nullptr;
}

const IslandAreaManager::ReleaseAreaData* IslandAreaManager::GetReleaseAreaData(int32_t areaId) const {
    return ReleaseAreaDataList.Find([=](const ReleaseAreaData& release) { return release.AreaId == areaId; });
}

// Compares data versions only and doesn't ask for the player's progress. If Ver were 12, areas of
// version 12 would pass and those of 13 would not.
bool IslandAreaManager::IsAreaSetting(int32_t areaId) const {
    const Shared<AreaData> area = GetAreaData(areaId);
    return area && area->ReleaseVersion < FirstVersionToCome;
}

// False for an area without a release entry, so it stays closed. Area 0 needs none, since
// UpdateReleased opens it without asking here.
bool IslandAreaManager::CheckKeyItemCompleteArea(int32_t areaId) const {
    const ReleaseAreaData* release = GetReleaseAreaData(areaId);
    return release && Data::UserData::Instance()->mIsland->IsPassedProgressKey(release->ProgressName);
}

bool IslandAreaManager::IsReleasedArea(int32_t areaId) const {
    const Shared<AreaData> area = GetAreaData(areaId);
    return area && area->IsReleased;
}
bool IslandAreaManager::IsInClosedArea(const Ref<Transform>& place) const {
    // Climbs from the place through its parents until it meets the object of a closed area or runs
    // out of parents. A preview counts as closed too, and a null place lies in no area.
    return AreaDataList.Find([&](const Shared<AreaData>& area) {
        if (area->IsReleased || !area->AreaObject) return false;
        Ref<Transform> above = place;
        while (above && above != area->AreaObject->GetTransform()) above = above->Parent();
        return static_cast<bool>(above);
    }) != nullptr;
}
bool IslandAreaManager::IsPreReleasedArea(int32_t areaId) const {
    const Shared<AreaData> area = GetAreaData(areaId);
    return area && area->IsPreReleased;
}

// Takes a section id, not the step id that CountRoom uses. It raises how many may be here but not
// how many are created, and lasts until the next CountRoom. The island must exist.
void IslandAreaManager::UpdateCompleteSection(int32_t sectionId, int32_t addNum) {
    const auto section = IslandManager::Instance()->Sections->GetSectionDataFromSectionId(sectionId);
    if (const Shared<AreaData> area = section ? GetAreaData(section->AreaId) : nullptr)
        area->MaxTouristMewkinNum += addNum;
}
