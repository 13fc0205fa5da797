/*
 * Fills a section of the heroine's area with a building, or empties it. Init takes the saved
 * choice and CreateObjectForSelectBuilding takes a given one; both look it up in the design table
 * and end in either Build or Remove. Loading is asynchronous, so Build and Remove each raise
 * m_Request, and a template that arrives under an older number is not placed. Until a new building
 * arrives, the former one stays in its place.
 */
#include "island/companions/MirelBuildingController.h"

#include "assets/ResManager.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Template.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "social/FriendManager.h"

DESCRIBE(MirelBuildingObject::Execute, FIELD(Parent), FIELD(AnimationName), FIELD(DispOffClothesList),
         FIELD(DispOnClothesList));
COMPONENT(MirelBuildingObject, FIELD(ExecuteData));
COMPONENT(MirelBuildingController, FIELD(SectionId), FIELD(ObjectBasePos), FIELD(IconOrigin), FIELD(ProgressOrigin));

using Info = IslandSelectBuildingData::IslandSelectBuildingInfo;

// Folds every reason for having nothing to build into null: no table, a negative choice, no
// matching row, or a row without a template key.
static Shared<Info> FindDesign(int32_t section, int32_t selection, int32_t choice) {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    if (!table || choice < 0) return nullptr;
    const Shared<Info> design = table->GetInfoFromSectionIdAndSelectionAndChoiceId(section, selection, choice);
    return design && !design->templatekey.IsEmpty() ? design : nullptr;
}
static bool IsOwned(const Info& design) { return Data::UserData::Instance()->mItem->HasMirelSelectBuilding(design.id); }

void MirelBuildingController::Init(const Callback<>& endAction) {
    const int32_t choice = Data::UserData::Instance()->mIsland->GetSelectionPerSectionDic(SectionId, 0);
    const Shared<Info> design = FindDesign(SectionId, 0, choice);
    // A friend's choice shows even if the visitor doesn't own it.
    if (design && (FriendManager::IsVisiting() || IsOwned(*design))) return Build(design->templatekey, endAction);
    Remove();
    endAction();
}

void MirelBuildingController::CreateObjectForSelectBuilding(int32_t selectIndex, int32_t choiceId) {
    const Shared<Info> design = FindDesign(SectionId, selectIndex, choiceId);
    // A cost type of -1 or a cost of 0 means that the design can't be bought, so it is shown only
    // if the player owns it.
    const bool isForSale = design && design->costtype != -1 && design->cost > 0;
    if (design && (isForSale || IsOwned(*design))) Build(design->templatekey, {});
    else Remove();
}

void MirelBuildingController::Build(const Text& templateKey, const Callback<>& ended) {
    const int32_t request = ++m_Request;
    const auto arrived = [=, this](const Shared<Template>& building) {
        // If request 1 is still loading when request 2 begins, m_Request is 2 and the arrival of 1
        // changes nothing. Its ended is called all the same, because Init promises one call for
        // each request.
        if (request == m_Request) {
            if (BuildingObject) Destroy(BuildingObject->GetSceneObject());
            const Ref<SceneObject> made = ResManager::InstantiateSceneObject(building, ObjectBasePos);
            BuildingObject = made ? Extensions::GetOrAddComponent<MirelBuildingObject>(made) : nullptr;
        }
        ended();
    };
    const auto failed = [ended] { ended(); };
    ResManager::Instance()->AddressableLoadAsset<Template>(
        templateKey, {this, arrived}, ResManager::CachePriority::Scene, {this, failed}, {this, failed});
}

void MirelBuildingController::Remove() {
    // Makes a load that is still under way outdated, or it would fill the place again after it was
    // emptied.
    ++m_Request;
    if (BuildingObject) Destroy(BuildingObject->GetSceneObject());
    BuildingObject = nullptr;
}

void MirelBuildingController::SetShown(bool isShown) {
    if (!BuildingObject) return;
    for (const Ref<Renderer>& renderer : BuildingObject->GetSceneObject()->GetComponents<Renderer>(Search::Below, true))
        renderer->SetEnabled(isShown);
}
