/*
 * Puts up the buildings, special objects and facility of one section as the passed steps demand.
 * InitBuilding derives the state of each building and shows it without animation, while the two
 * Perform methods for buildings play the change with builders at work. Both ways go through Put,
 * which builds first and replaces afterwards, so that the old object stays while the new one is
 * being made. BuildingInfo keeps the objects that stand at the moment, and its placer tells
 * BuildDesign whether a build still counts.
 */
#include "island/IslandSectionBaseController.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/objects/Transform.h"
#include "guide/stories/StoryLine.h"
#include "island/IslandObjectController.h"
#include "island/IslandProgressController.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/HouseBuilders.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/sections/SectionLife.h"
#include "island/sections/SectionObject.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <algorithm>

DESCRIBE(IslandSectionBaseController::BuildingInfo, FIELD(BuildingOrigin), FIELD(UnderConstructionTemplateKey),
         FIELD(CompletionObjectTemplateKeys), FIELD(BuildingOriginList));
DESCRIBE(IslandSectionBaseController::BuildingOriginInfo, FIELD(index), FIELD(origin));
COMPONENT(IslandSectionBaseController, FIELD(SectionId), FIELD(AreaId), FIELD(MissionKeyword), FIELD(DirtyMewkinIcon),
          FIELD(MewkinIcon), FIELD(BuildingInfoList), FIELD(SpecificSectionObjectInfoList), FIELD(FacilityController),
          FIELD(SectionProgressList), FIELD(AnimatorSynchroGroupList));

using Event = IslandData::eProgressType;

// The state of a building is read from the steps: one counts if Contains accepts it, its event of
// this kind names the building, and the save has it as passed.
bool IslandSectionBaseController::IsPassed(int32_t building, bool isCompletion) const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<Data::User::Island> island = Data::UserData::Instance()->mIsland;
    const Event kind = isCompletion ? Event::UnderConstructionToCompletion : Event::DirtyToUnderConstruction;
    if (!table) return false;
    for (const auto& step : table->GetEventProgressDataList(kind))
        if (Contains(step->id) && step->FindEvent(kind)->param == building && island->IsPassedProgressId(step->id))
            return true;
    return false;
}

// Returns null for an index out of range. Put and BuildDesign index the list directly, so their
// callers test here first or loop within the count.
Shared<IslandSectionBaseController::BuildingInfo> IslandSectionBaseController::GetBuildingInfo(int32_t building) const {
    return building >= 0 && building < BuildingInfoList.Count() ? BuildingInfoList[building] : nullptr;
}

Text IslandSectionBaseController::CompletionKey(int32_t building, int32_t choice, int32_t part) const {
    const Shared<IslandSelectBuildingData> designs = GetTables().IslandSelectBuildingMasterData;
    const Text key = designs ? designs->GetTemplateKey(SectionId, building, choice, part) : Text();
    const List<Text>& others = BuildingInfoList[building]->CompletionObjectTemplateKeys;
    // A key from the table wins. Otherwise the choice picks one of the component's own keys, and a
    // choice beyond the end gets the first: with 2 keys, 1 gives the second and 5 the first. The
    // choice must not be negative.
    if (!key.IsEmpty() || others.IsEmpty()) return key;
    return others[choice < others.Count() ? choice : 0];
}

// Builds a design. Returns null if that fails, and then the old one stays. Equipment stands in several places, and
// looks different in each.
Task<Ref<SceneObject>> IslandSectionBaseController::BuildDesign(int32_t building, int32_t design) {
    const Shared<BuildingInfo> info = BuildingInfoList[building];
    if (info->BuildingOriginList.IsEmpty())
        co_return co_await info->Placer.Make(CompletionKey(building, design, 0), info->BuildingOrigin);
    const TemplatePlacer::Wish wish = info->Placer.Begin();
    const Ref<SceneObject> all = SceneObject::Create("Equipment", info->BuildingOrigin);
    // Goes over a copy, since the list could change during an await.
    for (const BuildingOriginInfo& place : List<BuildingOriginInfo>(info->BuildingOriginList)) {
        const Text key = CompletionKey(building, design, place.index);
        const Ref<SceneObject> made = co_await wish.Make(key, all ? all->GetTransform() : nullptr);
        // A part that can't be made is left out, and the others are still built.
        if (!made || !place.origin) continue;
        made->GetTransform()->SetPosition(place.origin->GetTransform()->Position());
        made->GetTransform()->SetEulerAngles(place.origin->GetTransform()->EulerAngles());
    }
    // Asked after the last await, when the build may have been overtaken. The parts hang below one
    // parent, so destroying it removes them together.
    if (wish.IsCurrent()) co_return all;
    if (all) Destroy(all);
    co_return nullptr;
}

// The origins are visible just while no house stands. Passing null therefore removes the house and
// brings them back.
void IslandSectionBaseController::Keep(BuildingInfo& info, const Ref<SceneObject>& house) {
    if (const Ref<SceneObject> before = std::exchange(info.CompletionObject, house)) Destroy(before);
    for (const BuildingOriginInfo& place : info.BuildingOriginList)
        if (place.origin) place.origin->SetActive(!house);
}

Task<> IslandSectionBaseController::Put(int32_t building, bool isCompletion, bool isShown,
                                        std::function<void()> makeRoom) {
    const Shared<BuildingInfo> info = BuildingInfoList[building];
    // A negative selection becomes design 0, as CompletionKey needs an index.
    const int32_t design =
        std::max(Data::UserData::Instance()->mIsland->GetSelectionPerSectionDic(SectionId, building), 0);
    const Ref<SceneObject> house =
        isCompletion ? co_await BuildDesign(building, design)
                     : co_await info->Placer.Make(info->UnderConstructionTemplateKey, info->BuildingOrigin);
    // Comes before the test for failure, so that the old object is cleared away even if the new
    // one couldn't be made.
    if (makeRoom) makeRoom();
    if (!house) co_return;
    if (isCompletion) {
        Keep(*info, house);
    } else if (const Ref<SceneObject> before = std::exchange(info->UnderConstruction, house)) {
        Destroy(before);
    }
    const auto body = house->GetComponent<IslandObjectController>();
    // An object that counts as already shown, as in InitBuilding, stands there at once without its
    // animation.
    if (body && !isShown) co_await ObjectPerformance::Appear(house, body->mCreateAnimKind);
}

Task<> IslandSectionBaseController::CreateCompletionObjectForSelectBuilding(int32_t building, int32_t design) {
    const Shared<BuildingInfo> info = GetBuildingInfo(building);
    if (!info) co_return;
    const Ref<SceneObject> house = co_await BuildDesign(building, design);
    if (!house) co_return;
    Keep(*info, house);
    // Only hidden, so that DestroyCompletionObject can bring it back.
    if (info->UnderConstruction) info->UnderConstruction->SetActive(false);
    ReloadEditSectionObject(building, true);
}

void IslandSectionBaseController::DestroyCompletionObject(int32_t building) {
    const Shared<BuildingInfo> info = GetBuildingInfo(building);
    if (!info) return;
    // Comes first, as a build that is still being awaited would otherwise put its house up after
    // this.
    info->Placer.Cancel();
    Keep(*info, nullptr);
    if (info->UnderConstruction) info->UnderConstruction->SetActive(true);
}

void IslandSectionBaseController::InitSpecificObject() {
    for (const Shared<SpecificObjectInfo>& object : SpecificSectionObjectInfoList) StartTask(this, object->Init());
}

Task<> IslandSectionBaseController::UniquePerform(int32_t param, Ref<IslandProgressController> /*place*/) {
    const auto* const found = SpecificSectionObjectInfoList.Find([=](const auto& one) { return one->idx == param; });
    // The copied pointer keeps the object alive during the await, whatever happens to the list. An
    // unknown param does nothing.
    if (found) co_await Shared<SpecificObjectInfo>(*found)->Perform();
}

Task<> IslandSectionBaseController::UniquePerformForStory(StoryLine /*line*/) { co_return; }

Task<> IslandSectionBaseController::CleanSpecificObjects(int32_t progressId) {
    // The objects are cleaned one after another, over a copy of the list because of the awaits.
    for (const Shared<SpecificObjectInfo>& object : List<Shared<SpecificObjectInfo>>(SpecificSectionObjectInfoList))
        if (object->EndsBefore(progressId)) co_await object->Clean();
}

void IslandSectionBaseController::InitFacilityEventController() {
    if (!FacilityController) return;
    // Set before Init, so that the facility starts in the right state.
    FacilityController->IsOpenFacility = IslandManager::Instance()->Sections->IsSectionClear(SectionId);
    FacilityController->Init();
}

void IslandSectionBaseController::UpdateFacilityEventController() {
    // Opens the facility just on the change from closed to open. Once it is open, further calls do
    // nothing.
    if (FacilityController && !FacilityController->IsOpenFacility &&
        IslandManager::Instance()->Sections->IsSectionClear(SectionId))
        FacilityController->SetOpen();
}

void IslandSectionBaseController::InitBuilding() {
    for (int32_t i = 0; i < BuildingInfoList.Count(); ++i) {
        BuildingInfo& info = *BuildingInfoList[i];
        // Clears what stands before building again, so the method can be called repeatedly without
        // doubling objects.
        DestroyCompletionObject(i);
        if (const Ref<SceneObject> site = std::exchange(info.UnderConstruction, nullptr)) Destroy(site);
        // Completion wins over construction, since a finished building has usually passed both
        // steps. With neither passed, nothing is built.
        const bool isComplete = IsPassed(i, true);
        if (isComplete || IsPassed(i, false)) StartTask(this, Put(i, isComplete, true));
    }
}

Task<> IslandSectionBaseController::PerformDirtyToUnderConstruction(int32_t building,
                                                                    Ref<IslandProgressController> before) {
    const Shared<BuildingInfo> info = GetBuildingInfo(building);
    const Ref<SceneObject> builders =
        info ? co_await TemplatePlacer().Make(HouseBuilders::Address, info->BuildingOrigin) : nullptr;
    co_await HouseBuilders::Work(builders);
    // The new object rises where the old house sinks, so that the place is never bare.
    Task<> clearing;
    // Captures by reference, which holds because Put is awaited within this frame.
    const auto clear = [&] {
        if (before) clearing = StartTask(this, before->ObjectControl());
    };
    if (info) co_await Put(building, false, false, clear);
    else clear();
    // The builders stay until the old house is gone, even if the new object was ready earlier.
    co_await Until([&] { return !clearing.IsRunning(); });
    co_await HouseBuilders::Leave(builders);
}

Task<> IslandSectionBaseController::PerformUnderConstructionToCompletion(int32_t building) {
    const Shared<BuildingInfo> info = GetBuildingInfo(building);
    if (!info) co_return;
    const Ref<SceneObject> builders = co_await TemplatePlacer().Make(HouseBuilders::Address, info->BuildingOrigin);
    co_await HouseBuilders::Work(builders);
    // The reference stays valid because the shared pointer outside lives until the coroutine ends.
    // The object is taken out of the info before it is destroyed, so nobody finds it there while
    // it shrinks.
    const auto clear = [&info = *info] {
        const Ref<SceneObject> before = std::exchange(info.UnderConstruction, nullptr);
        if (!before) return;
        const auto body = before->GetComponent<IslandObjectController>();
        if (body) body->PlayScaleAnimationDelete();
        // Leaves one second for the animation. An object without a body has none and goes at once.
        Destroy(before, body ? 1.0f : 0.0f);
    };
    co_await Put(building, true, false, clear);
    co_await HouseBuilders::Leave(builders);
}
