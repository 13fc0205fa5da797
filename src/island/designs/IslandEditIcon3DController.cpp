/*
 * Draws the icon of one site as a flat element that follows a point of the 3D island. Init() ties
 * it to the site and sets the marks once from the save, while OnLateUpdate() moves and hides it in
 * each frame. The marks don't follow later purchases by themselves; IslandDesigns::UpdateEditUI()
 * replaces the icons instead. A tap only hands the site to whoever has set OnSelectSite.
 */
#include "island/designs/IslandEditIcon3DController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"
#include "save/UserData.h"
#include "save/items/Item.h"

COMPONENT(IslandEditIcon3DController, FIELD(BlockPosition), FIELD(Icon), FIELD(completeMark), FIELD(Possible),
          FIELD(Notice), OPERATION(OnClick_Open));

void IslandEditIcon3DController::Init(const Ref<IslandEditModeData>& data) {
    EditData = data;
    // The sprites are numbered from VACANT on, with four digits: HOUSE has the value 2 and gets
    // edit_icon_0001.
    const Text name = Format("edit_icon_{0:D4}", static_cast<int32_t>(data->EditType) - 1);
    const auto show = [this, name](const Shared<SpriteAtlas>& atlas) {
        // Without such a sprite in the atlas, the icon keeps the picture it has.
        if (const Shared<Sprite> icon = atlas->GetSprite(name)) Icon->SetSprite(icon);
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(AddressableKeyEnum::HudAtlas, {this, show},
                                                              ResManager::CachePriority::Scene);
    const bool isComplete = data->IsComplete();
    completeMark->SetActive(isComplete);
    Possible->SetActive(!isComplete && data->IsPossible());
    Notice->SetActive(data->SelectBuildingInfoList().Find(
        [](const auto& design) { return Data::UserData::Instance()->mItem->IsNotice(design->id); }));
    OnLateUpdate(); // places the icon before its first frame
}

void IslandEditIcon3DController::OnClick_Open() { IslandManager::Instance()->Designs->OnSelectSite(EditData); }

void IslandEditIcon3DController::OnLateUpdate() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const bool shows = EditData && island && island->Camera && island->IsDispEditIcon3D;
    // Switches the child with the visible parts rather than this object, which has to go on
    // receiving updates to show itself again.
    if (BlockPosition->IsActive() != shows) BlockPosition->SetActive(shows);
    if (!shows) return;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    const Vector3 place = EditData->IconPlace()->Position() + EditData->IconPosOffset;
    // The local position is relative to the parent, so the screen point is converted into the
    // space of the parent and not of the icon.
    const Vector2 at = canvas->FromScreen(Vector2(island->Camera->WorldToScreen(place)), GetTransform()->Parent());
    GetTransform()->SetLocalPosition({at.x, at.y, 0});
}
