/*
 * Puts a named icon over the sections of the island while it is seen from above. Show creates the
 * buttons and switches shadows and map rendering, and Hide undoes both, so the calls belong in
 * pairs. In between, OnLateUpdate keeps the buttons over their buildings. A tap or the back key
 * leads to Leave, which just tells the camera to come down; Hide has to be called from elsewhere.
 */
#include "home/MapUIController.h"

#include "analytics/IslandLogs.h"
#include "app/GameInput.h"
#include "assets/LocalizeManager.h"
#include "assets/ODRManager.h"
#include "assets/ResManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/field/IslandDynamicLoader.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(MapUIController, FIELD(IconParent), FIELD(UnitMapIcon), FIELD(ToggleIcon));

// Nobody knows what a part of the island will be before it is begun.
static Text GetDispNameKey(const IslandSectionBaseController& section) {
    // A section with the MissionKeyword X gets the key ISLAND_EPISODE_X once its StartProgressNo
    // is passed, and the key for an unknown name before that.
    const bool isKnown = Data::UserData::Instance()->mIsland->IsPassedProgressId(section.StartProgressNo);
    return isKnown ? "ISLAND_EPISODE_" + section.MissionKeyword : Text("ISLAND_SECTION_NAME_UNKNOWN");
}

bool MapUIController::IsIconDisp() const { return ToggleIcon->IsChecked(); }

void MapUIController::Show() {
    GetSceneObject()->SetActive(true);
    // The choice to hide the icons lasts for one stay: they are back whenever the map opens.
    ToggleIcon->SetChecked(true);
    ODRManager::Instance()->SwitchShadowForMapUI(false);
    if (const auto loader = IslandDynamicLoader::Of(*IslandManager::Instance())) loader->RenderOffMapExclusion();
    const IslandSectionManager& sections = *IslandManager::Instance()->Sections;
    const Data::User::Island& save = *Data::UserData::Instance()->mIsland;
    for (const IslandSectionManager::Section& section : sections.SectionDataList) {
        // The icon is placed at the first building, so a section without buildings can't have one.
        // A negative StartProgressNo also leaves the section out.
        if (section->BuildingInfoList.IsEmpty() || section->StartProgressNo < 0) continue;
        // The first test that holds wins, so a cleared section gets its heart even though its
        // start is passed as well.
        const char* picture = sections.IsSectionClear(section->SectionId)         ? "HeartBig"
                              : save.IsPassedProgressId(section->StartProgressNo) ? "icon_progress_building"
                                                                                  : "icon_progress_cleaning";
        AddIcon(section->BuildingInfoList[0]->BuildingOrigin, picture, GetDispNameKey(*section), section->SectionId);
    }
}

void MapUIController::Hide() {
    for (const Icon& icon : m_Icons) Destroy(icon.Button->GetSceneObject());
    m_Icons.Clear();
    ODRManager::Instance()->SwitchShadowForMapUI(true);
    // The island may already be gone when the map is hidden. The icons and shadows are still put
    // in order then.
    const Ref<IslandManager> island = IslandManager::IsExist() ? IslandManager::Instance() : nullptr;
    if (const auto loader = island ? IslandDynamicLoader::Of(*island) : nullptr) loader->RenderOnMapExclusion();
    GetSceneObject()->SetActive(false);
}

void MapUIController::AddIcon(const Ref<Transform>& target, const char* picture, const Text& name, int32_t id) {
    if (!target) return;
    const Ref<TavroButton> button = Instantiate(UnitMapIcon, IconParent);
    const Ref<Image> image = button->GetTransform()->Find("Icon")->GetComponent<Image>();
    button->GetTransform()->Find("Name")->GetComponent<Label>()->SetText(LocalizeManager::GetWording(name));
    // The atlas may arrive after AddIcon has returned, so this holds its own copies of the image
    // reference and the picture's name. Without an atlas the image stays as it is in the template.
    const auto take = [image, picture = Text(picture)](const Shared<SpriteAtlas>& atlas) {
        if (atlas) image->SetSprite(atlas->GetSprite(picture));
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>("HudAtlas", {image, take},
                                                              ResManager::CachePriority::Scene);
    button->OnClick.Append(this, [this, target, id] {
        ActionLog::Send_panorama_touch({.icon_id = id});
        IslandManager::Instance()->Focus->LookAt(target->Position());
        Leave();
    });
    button->GetSceneObject()->SetActive(true);
    m_Icons.Add({button, target});
}

void MapUIController::Leave() {
    const Ref<IslandCameraController> camera = IslandManager::Instance()->CameraController;
    // While the camera is on its way down, a further tap or back key must not start the switch
    // again.
    if (!camera->CheckCameraState(IslandCameraController::CameraState::FROM_BIRDVIEW)) camera->SwitchFromBirdView();
}

void MapUIController::OnUpdate() {
    if (GetGameInput().BackKeyTrg()) Leave();
    // Hides the parent and not the buttons, so they keep being moved and are in the right place
    // when they reappear.
    if (IconParent->GetSceneObject()->IsActive() != IsIconDisp()) IconParent->GetSceneObject()->SetActive(IsIconDisp());
}

void MapUIController::OnLateUpdate() {
    const Ref<Camera> camera = IslandManager::Instance()->Camera;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    for (const Icon& icon : m_Icons) {
        // The building may have been destroyed since Show. Its button then stays where it was
        // last.
        if (!icon.Target3DTransform) continue;
        const Vector2 at =
            canvas->FromScreen(Vector2(camera->WorldToScreen(icon.Target3DTransform->Position())), IconParent);
        // 70 units above the building's origin: a building seen at (100, 40) has its icon at (100,
        // 110).
        icon.Button->GetTransform()->SetLocalPosition({at.x, at.y + 70, 0});
    }
}
