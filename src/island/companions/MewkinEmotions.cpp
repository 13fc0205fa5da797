/*
 * Puts feelings on a companion and takes them off again. The public calls look the feeling up in
 * the emotion table and hand its row to BeginEmotion, which copies it into CurrentEmotion,
 * overrides the eyes and loads the sign at the head. The sign arrives later through a callback, so
 * a running number tells whether it is still wanted. ResetEmotion undoes all of this, and the
 * getters at the end read CurrentEmotion to choose how the cat stands, walks and runs.
 */
#include "assets/AnimatorParameter.h"
#include "assets/ResManager.h"
#include "engine/objects/Template.h"
#include "island/IslandFocus.h"
#include "island/companions/MewkinBaseController.h"
#include "island/companions/PurrletFacialExpressionController.h"

// What a companion feels: its eyes, a sign at its head, the way it walks, and at times an item in its hand.

using Define::Mewkin::EmotionData, Define::Mewkin::EmotionDict;
using Moves = AnimatorParameter::mewkin_island_normal_deformer;

void MewkinBaseController::ChangeEmotion(EnumEmotion emotion, bool isInfinity) {
    if (emotion == EnumEmotion::None) return ResetEmotion();
    const EmotionData* row = EmotionDict.Find(emotion);
    if (!row) return;
    // BeginEmotion overwrites CurrentEmotion with the row, so IsInfinity has to be set after it.
    BeginEmotion(emotion, *row, false);
    CurrentEmotion.IsInfinity = isInfinity;
}

void MewkinBaseController::ChangeEmotion(const Text& emotionName, bool isInfinity) {
    const Nullable<EnumEmotion> emotion = ParseEnum<EnumEmotion>(emotionName.View());
    if (emotion.HasValue()) ChangeEmotion(emotion.Value(), isInfinity);
}

// Unlike ChangeEmotion, this looks None up like any other feeling and doesn't turn it into a
// reset.
void MewkinBaseController::ChangeEmotionForStoryCommand(EnumEmotion emotion, bool isInfinity) {
    const EmotionData* row = EmotionDict.Find(emotion);
    if (!row) return;
    BeginEmotion(emotion, *row, true);
    CurrentEmotion.IsInfinity = isInfinity;
}

void MewkinBaseController::BeginEmotion(EnumEmotion kind, const EmotionData& emotion, bool isForStory) {
    CurrentEmotion = emotion;
    CurrentEmotion.Emotion = kind;
    CurrentEmotion.Timer = isForStory ? -1 : 0;
    // A row with eye -1 leaves the present eyes alone, including an override from an earlier
    // feeling.
    if (emotion.Eye != -1 && FacialExpressionController)
        FacialExpressionController->ChangeOverrideEye(emotion.Eye, emotion.IsBlink);
    if (EmotionEffect) Destroy(EmotionEffect);
    EmotionEffect = {};
    // Counted up even if the new feeling has no sign, so that an older load can't put its sign up
    // late. If a load starts with number 5 and another feeling makes it 6, the first callback
    // finds 5 != 6 and drops its sign.
    const int32_t number = ++m_EmotionNumber;
    if (emotion.Effect < 1) return;
    const auto show = [this, number, isForStory](const Shared<Template>& effect) {
        if (number != m_EmotionNumber || !EmotionEffectParent) return;
        EmotionEffect = ResManager::InstantiateSceneObject(effect, EmotionEffectParent);
        const Ref<IslandManager> island = IslandManager::IsExist() ? IslandManager::Instance() : Ref<IslandManager>();
        const bool isSeenFromAbove =
            island &&
            (island->IsEditMode || island->Focus->CheckCameraState(IslandCameraController::CameraState::BIRDVIEW));
        // A sign may arrive while the island is edited or seen from above, or while the cat isn't
        // drawn. It then starts hidden, except in a story.
        if (!isForStory && (isSeenFromAbove || !IsEnableRenderer())) HideEmotion();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(emotion.Effect, {this, show},
                                                           ResManager::CachePriority::Scene);
}

void MewkinBaseController::ResetEmotion() {
    // Takes the item from the hand. This comes before Reset, because the slot is read from
    // CurrentEmotion.
    if (CurrentEmotion.RemoveClothType != -1) SetEquipment(CurrentEmotion.RemoveClothType, -1);
    CurrentEmotion.Reset();
    if (FacialExpressionController) FacialExpressionController->ResetOverrideEye();
    ++m_EmotionNumber;
    if (EmotionEffect) Destroy(EmotionEffect);
    EmotionEffect = {};
}

void MewkinBaseController::ShowEmotion() {
    if (!EmotionEffect || !MewkinInfo || CurrentEmotion.Emotion == EnumEmotion::None) return;
    // Cats in trouble or in a story show their sign whatever the island's focus says; the others
    // ask it.
    EmotionEffect->SetActive(IsOf({Category::TROUBLE, Category::STORY}) || !IslandManager::IsExist() ||
                             IslandManager::Instance()->Focus->IsDispMewkinEmotionEffect());
}

void MewkinBaseController::HideEmotion() {
    if (EmotionEffect && CurrentEmotion.Emotion != EnumEmotion::None) EmotionEffect->SetActive(false);
}

// An id of 0 means that the feeling has no movement of its own.
static int32_t Or(int32_t id, Moves::State usual) { return id != 0 ? id : static_cast<int32_t>(usual); }
int32_t MewkinBaseController::GetWaitAnimationHash() const {
    return Or(CurrentEmotion.WaitAnimType, Moves::State::idle01);
}
int32_t MewkinBaseController::GetWalkAnimationHash() const {
    return Or(CurrentEmotion.WalkAnimType, Moves::State::walk);
}
int32_t MewkinBaseController::GetRunAnimationHash() const {
    return Or(CurrentEmotion.RunAnimType, Moves::State::island_normal_run);
}

// The names follow the same rule for 0, but fall back to the cat's own record first, and to a
// fixed name only without one. The hashes above go straight to the fixed states.
static Text NameOf(int32_t id, const Text& usual) { return id != 0 ? EnumName(static_cast<Moves::State>(id)) : usual; }
Text MewkinBaseController::GetWalkAnimationName() const {
    return NameOf(CurrentEmotion.WalkAnimType, MewkinInfo ? MewkinInfo->walkanimation : Text("walk"));
}
Text MewkinBaseController::GetRunAnimationName() const {
    return NameOf(CurrentEmotion.RunAnimType, MewkinInfo ? MewkinInfo->runanimation : Text("island_normal_run"));
}
