/*
 * Draws the mark of a find, which has a filled side with the item and an empty side with the time
 * left. Each OnLateUpdate compares the side with IsAvailable, so nobody has to tell the mark that
 * its find was taken or has recovered. The same pass turns it to the camera, shows or hides the
 * monster through the controller, and plays what was asked for in EmptyOpenAnimRequest. Icons come
 * from a request in InitItemIcon and arrive in ShowIcon.
 */
#include "island/tapevents/IslandTapEventUI3D.h"

#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/items/ItemHelper.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/colliders/BoxCollider.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/text/Format.h"
#include "island/IslandFocus.h"
#include "island/tapevents/IslandTapEventController.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "save/UserData.h"

COMPONENT(IslandTapEventUI3D, FIELD(EmptyObject), FIELD(EmptyBoxCollider), FIELD(EmptyAnim), FIELD(EmptyTimeText),
          FIELD(FillObject), FIELD(FillBoxCollider), FIELD(ItemIconRender), FIELD(ItemBgRender), FIELD(ItemIconText),
          FIELD(RareEffect1), FIELD(RareEffect2), FIELD(GetItemObject), FIELD(GetItemRender), FIELD(GetItemText),
          FIELD(GetItemAnim));

using namespace Extensions;
using State = IslandCameraController::CameraState;

namespace {

Data::User::Island& Save() { return *Data::UserData::Instance()->mIsland; }

bool IsMonster(int32_t id) {
    const auto event = IslandTapEventManager::FindInfo(id);
    return event && event->eventtype == IslandTapEventData::eEventType::BossQuest;
}

void Switch(const Ref<SceneObject>& object, bool isOn) {
    if (object && object->IsActive() != isOn) object->SetActive(isOn);
}

float Longest(const Sprite& sprite) { return std::max(sprite.Size().x, sprite.Size().y); }

} // namespace

void IslandTapEventUI3D::Init(int32_t id, const Ref<IslandTapEventController>& spot) {
    TapEventID = id;
    m_Spot = spot;
    SafeSetActive(GetItemObject, false);
    // Called whatever isEmpty holds, because OnLateUpdate turns the mark only on a change, and a
    // full find might then never get its icon.
    Turn(!IslandTapEventManager::IsAvailable(id));
    // Sets rotation, size and visible side at once, rather than leaving them as loaded until the
    // next update.
    OnLateUpdate();
}

void IslandTapEventUI3D::InitItemIcon() {
    const int32_t item = Save().GetTapEventItemID(TapEventID), num = Save().GetTapEventItemCount(TapEventID);
    const int32_t rare = Save().GetTapEventItemRare(TapEventID);
    Switch(RareEffect1, rare == 2);
    Switch(RareEffect2, rare == 3);
    if (IsMonster(TapEventID)) {
        constexpr Color Fury{0.596f, 0.188f, 0.361f};
        SafeSetActive(ItemIconText, false);
        ItemIconRender->SetColor(Fury);
        ResManager::Instance()->AddressableLoadAsset<Sprite>(
            "HudAtlas/icon_repel", {this, &IslandTapEventUI3D::ShowIcon}, ResManager::CachePriority::Scene);
        // A monster has no item on its mark, so the count and the item's icon are left out.
        return;
    }
    if (item < 0) return;
    ItemHelper::GetIconSprite(item, {this, &IslandTapEventUI3D::ShowIcon});
    const Text count =
        ItemHelper::IsInfinityItem(item) ? ItemHelper::ConvertInfinityAbbreviationText(item, num) : Format("{0}", num);
    // A plain item with a count of 5 reads "5" on the mark and "+5" in the animation that plays
    // when it is taken.
    ItemIconText->SetText(count);
    GetItemText->SetText("+" + count);
}

// Shows the icon, as large as its background allows.
void IslandTapEventUI3D::ShowIcon(const Shared<Sprite>& icon) {
    if (!icon || !ItemBgRender->GetSprite()) return;
    // A background 2 long and an icon 4 long give a scale of 0.5. The lower bound keeps an icon
    // without size from dividing by zero.
    const float size = Longest(*ItemBgRender->GetSprite()) / std::max(Longest(*icon), 0.01f);
    for (const Ref<SpriteRenderer>& place : {ItemIconRender, GetItemRender}) {
        place->SetSprite(icon);
        place->GetTransform()->SetLocalScale({size, size, 1});
    }
}

void IslandTapEventUI3D::Turn(bool toEmpty) {
    isEmpty = toEmpty;
    // Makes the next TellTime write its text even if the seconds equal those shown last.
    m_Left = -1;
    if (!toEmpty) return InitItemIcon();
    Switch(RareEffect1, false);
    Switch(RareEffect2, false);
}

// At most one side is on, and each collider follows its side, so a hidden side doesn't take
// touches.
void IslandTapEventUI3D::Show(bool isShown) {
    const auto show = [](const Ref<SceneObject>& side, const Ref<BoxCollider>& touch, bool isOn) {
        Switch(side, isOn);
        if (touch && touch->IsEnabled() != isOn) touch->SetEnabled(isOn);
    };
    show(EmptyObject, EmptyBoxCollider, isShown && isEmpty);
    show(FillObject, FillBoxCollider, isShown && !isEmpty);
}

void IslandTapEventUI3D::ShowMonster(bool isShown) {
    // Other finds return here and keep the collider that the controller's Init turned on, so they
    // can be tapped without a visible mark.
    if (!m_Spot || !IsMonster(TapEventID)) return;
    m_Spot->EnableViewObject(isShown);
    m_Spot->SetEnableCollider(isShown);
}

void IslandTapEventUI3D::FaceViewer() {
    const IslandManager& island = *IslandManager::Instance();
    if (!island.Camera || !island.CameraController) return;
    GetTransform()->SetRotation(island.Camera->GetTransform()->Rotation());
    // Shrinks evenly as the zoom value grows: 1 at zoom 0, 0.75 at 0.5 and half size at 1.
    const float size = 1 - island.CameraController->mCurrentZoom / 2;
    if (GetTransform()->LocalScale().x != size) GetTransform()->SetLocalScale(Vector3::One * size);
}

// Measures at the filled side even while the empty one shows, so both hide behind the counters at
// the same point.
bool IslandTapEventUI3D::IsIconShown() const {
    const IslandManager& island = *IslandManager::Instance();
    return island.RunningProgressList.IsEmpty() && island.Focus->AreMarksShown() &&
           !island.Focus->IsBehindCounters(FillObject->GetTransform()->Position());
}

// Monsters also show in the near view, but not in the bird's-eye view.
void IslandTapEventUI3D::OnLateUpdate() {
    if (!IslandManager::HasInstance()) return;
    FaceViewer();
    const bool isAvailable = IslandTapEventManager::IsAvailable(TapEventID);
    // Equal values mean that the side is out of date: ready but still empty, or taken but still
    // filled.
    if (isAvailable == isEmpty) Turn(!isAvailable);
    const IslandFocus& focus = *IslandManager::Instance()->Focus;
    // Stands before the return below, as the monster can be visible while its mark isn't.
    ShowMonster(isAvailable && (focus.CheckCameraState(State::NORMAL) || focus.IsPhotoMode()));
    const bool isShown = IsIconShown();
    Show(isShown);
    if (!isShown || !isEmpty) return;
    // Taken only once the empty side shows. A request made while the mark is hidden or still
    // filled waits until then, and then plays once.
    if (const auto request = std::exchange(EmptyOpenAnimRequest, {}); request != EMPTYOPENANIMREQUEST::NONE)
        SetEmptyOpenAnim(request);
    TellTime();
}

void IslandTapEventUI3D::TellTime() {
    const int64_t left = Save().GetTapEventRecoverSec(TapEventID);
    // This runs on each update, but the text is built only when the number of seconds has changed.
    if (std::exchange(m_Left, left) != left) EmptyTimeText->SetText(DateTimeUtil::RemainTimeMsg(left).Message);
}

void IslandTapEventUI3D::SetEmptyOpenAnim(EMPTYOPENANIMREQUEST request) {
    if (EmptyAnim) EmptyAnim->Play(request == EMPTYOPENANIMREQUEST::DELAY_OPEN ? "DelayOpen" : "Open", 0, 0);
}

Routine IslandTapEventUI3D::StartGetItem() {
    if (!GetItemObject || !GetItemAnim) co_return;
    GetItemObject->SetActive(true);
    GetItemAnim->Play("IslandTapEventGet3D", 0, 0);
    // Gives the animator a frame to enter the new state. The state read before that could be an
    // earlier run that already stands at 1, which would end the wait at once.
    co_await Frame();
    // Also ends if the animator is gone, as the wait could otherwise not finish.
    co_await Until([this] { return !GetItemAnim || GetItemAnim->CurrentState().NormalizedTime >= 1; });
    SafeSetActive(GetItemObject, false);
}
