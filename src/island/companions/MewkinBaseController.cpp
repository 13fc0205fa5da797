/*
 * Holds the parts of a companion cat together: it finds the animator and the face, runs the timers
 * of speech, greeting and emotion, and switches drawing, emotion and talk icon together. Waking up
 * finds the components and renderers, and one of the two Init methods then brings the data. On the
 * island, each update shows or hides the cat by what the camera sees; in a picture, this check is
 * off.
 */
#include "island/companions/MewkinBaseController.h"

#include "core/extensions/SceneObjectExtensions.h"
#include "design/companions/MyMewkinClothesData.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/frame/Time.h"
#include "island/IslandManager.h"
#include "island/companions/MewkinAnimationEvent.h"
#include "island/companions/PurrletFacialExpressionController.h"

COMPONENT(MewkinBaseController, FIELD_AS(mAnimator, "Animator"), FIELD(RootBone), FIELD(EmotionEffectParent),
          FIELD(EquipPointRightHand), FIELD(EquipPointLeftHand), FIELD(FacialExpressionController), FIELD(CheckNearZ),
          FIELD(CheckZ), FIELD(Mud));

void MewkinBaseController::OnAwake() {
    InitComponent();
    UpdateRenderers();
}

void MewkinBaseController::Init(const Shared<Data::User::Island::PurrletData>& fd, int32_t areaGroup) {
    PurrletData = fd;
    MewkinInfo = MewkinData::Find(fd->MewkinId);
    AreaGroup = areaGroup;
    InitComponent();
    ShowTrouble(MewkinInfo);
}

// Runs on waking and again with each Init. It searches only for what is still missing, so
// references set on the template stay.
void MewkinBaseController::InitComponent() {
    const Ref<SceneObject> body = GetSceneObject();
    if (!mAnimator) mAnimator = body->GetComponent<Animator>(Search::Below);
    if (!FacialExpressionController)
        FacialExpressionController = body->GetComponent<PurrletFacialExpressionController>(Search::Below);
    if (!mAnimator) return;
    mAnimator->SetKeepsState(true);
    // Set on every run: when As has replaced the component, the events have to reach the new cat
    // and no longer the one that was destroyed.
    if (const Ref<MewkinAnimationEvent> events = mAnimator->GetComponent<MewkinAnimationEvent>()) events->Mewkin = this;
}

// Hands over references that InitComponent doesn't search for. The animator and the face aren't
// among them, as it finds those itself. They must be copied before the old component is destroyed.
void MewkinBaseController::TakeOver(MewkinBaseController& before) {
    RootBone = before.RootBone;
    EmotionEffectParent = before.EmotionEffectParent;
    EquipPointRightHand = before.EquipPointRightHand;
    EquipPointLeftHand = before.EquipPointLeftHand;
    Mud = before.Mud;
    Destroy(&before);
}

void MewkinBaseController::InitRenderTextureMode(const Shared<Data::User::Island::PurrletData>& fd,
                                                 const Text& layerName) {
    PurrletData = fd;
    MewkinInfo = MewkinData::Find(fd->MewkinId);
    // The check asks the island's camera, which would hide a cat that stands only in front of a
    // dialog's camera.
    IsCheckInCamera = false;
    InitComponent();
    ShowMewkin();
    SetLayerRecursively(this, layerName);
}

bool MewkinBaseController::IsOf(std::initializer_list<Category> categories) const {
    return MewkinInfo && std::ranges::count(categories, static_cast<Category>(MewkinInfo->mewkincategory)) > 0;
}

void MewkinBaseController::OnUpdate() {
    const float seconds = Time::Delta();
    // The timer is advanced within the condition, and so runs only while the cat is saying
    // something.
    if (IsUpdateTweet && (TweetTimer += seconds) >= TweetTimeMax) {
        TweetTimer = 0;
        IsUpdateTweet = false;
    }
    GreetingUpdate();
    if (CurrentEmotion.Emotion != EnumEmotion::None && CurrentEmotion.Update()) ResetEmotion();
    UpdateTalkIcon();
    if (IsCheckInCamera) CheckView();
}

void MewkinBaseController::SetPosition(float x, float y, float z) { GetTransform()->SetPosition({x, y, z}); }

void MewkinBaseController::UpdateRenderers() {
    RendererList = GetSceneObject()->GetComponents<Renderer>(Search::Below, true);
}

void MewkinBaseController::AddRenderers(const SceneObject& thing) {
    // Must be read before the new renderers are added, as those may be enabled and make a hidden
    // cat look visible. A cat without renderers doesn't count as hidden, though IsEnableRenderer
    // returns false for it; otherwise its first item would vanish.
    const bool isHidden = !RendererList.IsEmpty() && !IsEnableRenderer();
    for (const Ref<Renderer>& renderer : thing.GetComponents<Renderer>(Search::Below, true)) RendererList.Add(renderer);
    if (isHidden) DisableRenderer();
}

void MewkinBaseController::ShowMewkin() {
    EnableRenderer();
    EnableAnimator();
    ShowEmotion();
    ShowTalkIcon();
}

void MewkinBaseController::HideMewkin() {
    DisableRenderer();
    DisableAnimator();
    HideEmotion();
    HideTalkIcon();
}

static void SwitchAll(List<Ref<Renderer>>& renderers, bool isOn) {
    // Renderers of items that it no longer holds may have been destroyed since they were added;
    // they are dropped here before the rest is switched.
    renderers.RemoveIf([](const Ref<Renderer>& renderer) { return !renderer; });
    for (const Ref<Renderer>& renderer : renderers) renderer->SetEnabled(isOn);
}
void MewkinBaseController::EnableRenderer() { SwitchAll(RendererList, true); }
void MewkinBaseController::DisableRenderer() { SwitchAll(RendererList, false); }
// One enabled renderer is enough. An empty list gives false.
bool MewkinBaseController::IsEnableRenderer() {
    return RendererList.Find([](const Ref<Renderer>& each) { return each && each->IsEnabled(); }) != nullptr;
}

void MewkinBaseController::EnableAnimator() {
    if (!mAnimator) return;
    mAnimator->SetEnabled(true);
    OnEnableAnimatorCallback();
}
void MewkinBaseController::DisableAnimator() {
    if (mAnimator) mAnimator->SetEnabled(false);
}

// Unlike HideMewkin, this leaves the animator running, so that animations go on while the cat is
// out of view. Without a camera, everything stays as it is.
void MewkinBaseController::CheckView() {
    const Ref<Camera> eye = IslandManager::IsExist() ? IslandManager::Instance()->Camera : Ref<Camera>();
    if (!eye) return;
    const Vector3 feetAt = GetTransform()->Position();
    // The head is taken to be 2 units above the feet, so a cat whose feet are below the picture
    // still counts as seen. The view rect begins at -0.25: a cat at -0.2, just off the edge, is
    // already drawn before it comes into the picture.
    const Vector3 feet = eye->WorldToViewport(feetAt), head = eye->WorldToViewport(feetAt + Vector3(0, 2, 0));
    const bool isSeen = ViewRect.Contains({feet.x, feet.y}) ||
                        (ViewRect.Contains({head.x, head.y}) && feet.z >= CheckNearZ && feet.z <= CheckZ);
    if (isSeen) {
        EnableRenderer();
        ShowEmotion();
        ShowTalkIcon();
    } else {
        DisableRenderer();
        HideEmotion();
        HideTalkIcon();
    }
    IsInView = isSeen;
}

// Only the two hands can hold something here; other types of clothes are ignored.
void MewkinBaseController::SetEquipment(int32_t clothesType, int32_t itemId) {
    using Clothes = MyMewkinClothesData::EnumClothesType;
    if (clothesType == static_cast<int32_t>(Clothes::RIGHTHAND)) SetRightHand(itemId);
    if (clothesType == static_cast<int32_t>(Clothes::LEFTHAND)) SetLeftHand(itemId);
}
