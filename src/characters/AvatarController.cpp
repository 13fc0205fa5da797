/*
 * Dresses a cat, hides its body while parts are loading, and plays its animations. Setup and later
 * changes both go through UpdateDressUpData, which stores the outfit and starts the load; OnUpdate
 * then watches Dress and completes it. The player's own cat takes its outfit from the save.
 */
#include "characters/AvatarController.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "save/UserData.h"

COMPONENT(AvatarController, FIELD(mAnimator), FIELD(IsPlayersOwn), FIELD(IsSeenFromAfar), FIELD(Tools), FIELD(Body),
          FIELD(EquipPointBack), FIELD(EquipPointEffect), FIELD(EquipPointHandL), FIELD(EquipPointHandR));

void AvatarController::OnAwake() {
    if (mAnimator) mAnimator->SetKeepsState(true);
}

void AvatarController::OnEnable() {
    const Shared<Data::User::DressUp> worn = Data::UserData::Instance()->mDressUp;
    if (IsPlayersOwn && worn) Setup(*worn);
}

// A second call before the first load has ended replaces the waiting callback, which is then never
// called. The callback runs from OnUpdate, not from within Setup.
void AvatarController::Setup(const Outfit& outfit, const Callback<>& loaded) {
    m_Loaded = loaded;
    Dress.SetPoints({Body, Body, EquipPointBack, EquipPointEffect, EquipPointHandL, EquipPointHandR, IsSeenFromAfar});
    UpdateDressUpData(outfit);
}

void AvatarController::UpdateDressUpData(const Outfit& outfit) {
    SetData = outfit;
    Load();
}

void AvatarController::Load() {
    m_IsLoading = true;
    m_IsLoaded = false;
    Dress.Wear(SetData);
    // If there is nothing to wait for, the body stays visible and doesn't flicker.
    if (Dress.IsBusy() && Body) Body->GetSceneObject()->SetActive(false);
}

void AvatarController::OnUpdate() {
    const Outfit* worn = IsPlayersOwn ? Data::UserData::Instance()->mDressUp.Get() : nullptr;
    // Compares with SetData and not with Dress, so clothes that are only tried on aren't taken for
    // a change.
    if (worn && *worn != SetData) UpdateDressUpData(*worn);
    if (!Tools.IsEmpty()) FreePaw();
    if (!m_IsLoading || Dress.IsBusy()) return;
    m_IsLoading = false;
    m_IsLoaded = true;
    if (Body) Body->GetSceneObject()->SetActive(!m_IsHidden);
    // Emptied before the call, so it runs once, and a callback that calls Setup again doesn't lose
    // the new one.
    std::exchange(m_Loaded, {})();
}

void AvatarController::FreePaw() const {
    const Ref<SceneObject> held = Dress.At(DressUpModel::Place::RightHand).BaseObject;
    if (!held || !Body) return;
    bool isFree = true;
    // A single listed bone with an x scale above 0.3 is enough to hide the item; at 0.3 or below
    // the tool counts as put away.
    for (const Ref<Transform>& bone : Body->GetSceneObject()->GetComponents<Transform>(Search::Below))
        if (Tools.Contains(bone->Name()) && bone->LocalScale().x > 0.3f) isFree = false;
    held->SetActive(isFree);
}

void AvatarController::SetShown(bool isShown) {
    m_IsHidden = !isShown;
    // During a load only the wish is stored, and OnUpdate applies it at the end, so ShowMewkin
    // can't reveal a half-dressed cat.
    if (Body && !m_IsLoading) Body->GetSceneObject()->SetActive(isShown);
}

void AvatarController::PlayAnimation(AnimationId state, float speed) {
    // Otherwise a routine that is still waiting would later blend its own state over this one.
    m_Act.Stop();
    if (!mAnimator) return;
    mAnimator->SetSpeed(speed);
    mAnimator->Play(state, 0, 0);
}

void AvatarController::PlayEventAnimation(const Text& state, const Text& next, float fade, float delay) {
    m_Act.Stop();
    if (mAnimator) m_Act = StartRoutine(PlayInTurn(state, next, fade, delay));
}

Routine AvatarController::PlayInTurn(Text state, Text next, float fade, float delay) {
    if (delay > 0) co_await Seconds(delay);
    mAnimator->SetSpeed(1);
    mAnimator->CrossFade(state, fade, 0);
    // Gives the animator a frame to begin the blend, so that HasEnded isn't asked about the state
    // before it.
    co_await Frame();
    co_await Until([this] { return mAnimator->HasEnded(); });
    if (next != state) mAnimator->CrossFade(next, 0.1f, 0);
}

void AvatarController::SetClothesAnimation(ClothesKind::Types type) {
    if (const ClothesKind* kind = ClothesKind::Find(type)) PlayEventAnimation(kind->Bought, "idle01");
}
