#include "island/IslandSectionBaseController.h"

#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "island/IslandObjectController.h"
#include "island/IslandSectionManager.h"
#include "island/facilities/FacilityBaseController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <algorithm>

DESCRIBE(IslandSectionBaseController::BuildingInfo, FIELD(BuildingOrigin), FIELD(UnderConstructionTemplateKey),
         FIELD(CompletionObjectTemplateKeys));
COMPONENT(IslandSectionBaseController, FIELD(SectionId), FIELD(AreaId), FIELD(MissionKeyword), FIELD(DirtyMewkinIcon),
          FIELD(MewkinIcon), FIELD(BuildingInfoList), FIELD(FacilityController));

using Event = IslandData::eProgressType;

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

Shared<IslandSectionBaseController::BuildingInfo> IslandSectionBaseController::GetBuildingInfo(int32_t building) const {
    return building >= 0 && building < BuildingInfoList.Count() ? BuildingInfoList[building] : nullptr;
}

Text IslandSectionBaseController::CompletionKey(int32_t building, int32_t choice) const {
    const Shared<IslandSelectBuildingData> designs = GetTables().IslandSelectBuildingMasterData;
    const Text key = designs ? designs->GetTemplateKey(SectionId, building, choice, 0) : Text();
    const List<Text>& others = BuildingInfoList[building]->CompletionObjectTemplateKeys;
    if (!key.IsEmpty() || others.IsEmpty()) return key;
    return others[choice < others.Count() ? choice : 0];
}

Task<Ref<SceneObject>> IslandSectionBaseController::Build(Ref<Transform> place, Text key) {
    if (!place || key.IsEmpty()) co_return nullptr;
    bool isAnswered = false;
    Shared<Template> made;
    const Callback<> failed{this, [&] { isAnswered = true; }};
    ResManager::Instance()->AddressableLoadAsset<Template>(key,
                                                           {this,
                                                            [&](const Shared<Template>& found) {
                                                                made = found;
                                                                isAnswered = true;
                                                            }},
                                                           ResManager::CachePriority::Scene,
                                                           {this, [&](const auto&) { isAnswered = true; }}, failed);
    co_await Until([&] { return isAnswered; });
    co_return made ? Instantiate(made->Root(), place) : nullptr;
}

Task<> IslandSectionBaseController::Put(int32_t building, bool isCompletion, bool isShown) {
    const Shared<BuildingInfo> info = BuildingInfoList[building];
    const int32_t request = ++info->Request;
    const int32_t design =
        std::max(Data::UserData::Instance()->mIsland->GetSelectionPerSectionDic(SectionId, building), 0);
    const Ref<SceneObject> house = co_await Build(
        info->BuildingOrigin, isCompletion ? CompletionKey(building, design) : info->UnderConstructionTemplateKey);
    if (!house) co_return;
    if (request != info->Request) co_return Destroy(house);
    Ref<SceneObject>& kept = isCompletion ? info->CompletionObject : info->UnderConstruction;
    if (kept) Destroy(kept);
    kept = house;
    const auto body = house->GetComponent<IslandObjectController>();
    if (!body || isShown) co_return;
    body->InitOff();
    bool hasCome = false;
    body->PlayScaleAnimationCreate({this, [&] { hasCome = true; }});
    co_await Until([&] { return hasCome || !body; });
}

Task<> IslandSectionBaseController::CreateCompletionObjectForSelectBuilding(int32_t building, int32_t design) {
    const Shared<BuildingInfo> info = GetBuildingInfo(building);
    if (!info) co_return;
    const int32_t request = ++info->Request;
    const Ref<SceneObject> house = co_await Build(info->BuildingOrigin, CompletionKey(building, design));
    if (!house) co_return;
    if (request != info->Request) co_return Destroy(house);
    if (const Ref<SceneObject> before = std::exchange(info->CompletionObject, house)) Destroy(before);
    if (info->UnderConstruction) info->UnderConstruction->SetActive(false);
}

void IslandSectionBaseController::DestroyCompletionObject(int32_t building) {
    const Shared<BuildingInfo> info = GetBuildingInfo(building);
    if (!info) return;
    ++info->Request;
    if (const Ref<SceneObject> house = std::exchange(info->CompletionObject, nullptr)) Destroy(house);
    if (info->UnderConstruction) info->UnderConstruction->SetActive(true);
}

void IslandSectionBaseController::InitFacilityEventController() {
    if (!FacilityController) return;
    FacilityController->IsOpenFacility = IslandManager::Instance()->Sections->IsSectionClear(SectionId);
    FacilityController->Init();
}

void IslandSectionBaseController::UpdateFacilityEventController() {
    if (FacilityController && IslandManager::Instance()->Sections->IsSectionClear(SectionId))
        FacilityController->SetOpen();
}

void IslandSectionBaseController::InitBuilding() {
    for (int32_t i = 0; i < BuildingInfoList.Count(); ++i) {
        BuildingInfo& info = *BuildingInfoList[i];
        ++info.Request;
        for (Ref<SceneObject>* old : {&info.UnderConstruction, &info.CompletionObject})
            if (*old) Destroy(std::exchange(*old, nullptr));
        const bool isComplete = IsPassed(i, true);
        if (isComplete || IsPassed(i, false)) StartTask(this, Put(i, isComplete, true));
    }
}

Task<> IslandSectionBaseController::PerformDirtyToUnderConstruction(int32_t building) {
    if (building >= 0 && building < BuildingInfoList.Count()) co_await Put(building, false, false);
}

Task<> IslandSectionBaseController::PerformUnderConstructionToCompletion(int32_t building) {
    if (building < 0 || building >= BuildingInfoList.Count()) co_return;
    if (const Ref<SceneObject> before = std::exchange(BuildingInfoList[building]->UnderConstruction, nullptr)) {
        const auto body = before->GetComponent<IslandObjectController>();
        if (body) body->PlayScaleAnimationDelete();
        Destroy(before, body ? 1.0f : 0.0f);
    }
    co_await Put(building, true, false);
}
