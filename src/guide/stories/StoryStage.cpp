/*
 * Manages what a story changes on the island: its characters, cameras, blur and hidden companions.
 * Script lines are resolved by section and name, both for the child objects of the stage and for
 * the characters, whose keys look like "3/Tom", so that the same name can be used in two sections.
 * Enter, Focus, SetFocalLength and HideOthers record what they have changed, and Restore relies on
 * these records to undo it from any point of a story. The stage owns the characters and destroys
 * them in Leave or Restore.
 */
#include "guide/stories/StoryStage.h"

#include "assets/PostEffects.h"
#include "characters/AvatarLife.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/Tweens.h"
#include "guide/stories/Story3DCharacterBase.h"
#include "guide/stories/StoryLine.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/celebrations/IslandMist.h"

COMPONENT(StoryStage, FIELD(StoryMewkinFocusCamera));

constexpr int32_t Seen = 100; // above the priority of all other cameras

// Needs an island, but gives null while the island has no camera controller.
static Ref<CameraBrain> Brain() {
    const Ref<IslandCameraController> rig = IslandManager::Instance()->CameraController;
    return rig ? rig->Brain() : nullptr;
}

Ref<StoryStage> StoryStage::Find() {
    // The stage isn't a child of the island but its sibling, so the search starts at the island's
    // parent.
    const Ref<Transform> root =
        IslandManager::HasInstance() ? IslandManager::Instance()->GetTransform()->Parent() : nullptr;
    const Ref<Transform> stage = root ? root->Find("Stories") : nullptr;
    return stage ? stage->GetComponent<StoryStage>() : nullptr;
}

Ref<AvatarLife> StoryStage::Avatar() {
    const Ref<SceneObject> cats = IslandManager::HasInstance() ? IslandManager::Instance()->mAgentParent : nullptr;
    return cats ? cats->GetComponent<AvatarLife>(Search::Below) : nullptr;
}

// --- Characters and places

Text StoryStage::KeyOf(const StoryLine& line, int word) { return Format("{0}/{1}", line.Int(0), line.At(word)); }

Ref<Transform> StoryStage::Section(const StoryLine& line) const {
    // The section is parsed and turned back into text, in line with KeyOf. A missing or invalid
    // section therefore looks for the child "0".
    return GetTransform()->Find(ToText(line.Int(0)).View());
}

Ref<Transform> StoryStage::Place(const StoryLine& line, int word) const {
    const Ref<Transform> section = Section(line);
    const Text name = line.At(word);
    // An empty name ends here and is not passed to the search, so a missing parameter names no
    // place.
    return section && !name.IsEmpty() ? section->Find(name.View()) : nullptr;
}

// The camera has to be on the place itself, as its children aren't searched.
Ref<VirtualCamera> StoryStage::View(const StoryLine& line) const {
    const Ref<Transform> place = Place(line, 1);
    return place ? place->GetComponent<VirtualCamera>() : nullptr;
}

Ref<Story3DCharacterBase> StoryStage::Get3DCharacter(const StoryLine& line, int word) const {
    return mStory3DCaharDict.Get(KeyOf(line, word));
}

// Leaving first destroys the previous character of this key, so the new one must not be the one
// already entered.
void StoryStage::Enter(const StoryLine& line, const Ref<Story3DCharacterBase>& who) {
    Leave(line);
    mStory3DCaharDict.Put(KeyOf(line), who);
}

void StoryStage::Leave(const StoryLine& line) {
    if (const Ref<Story3DCharacterBase> who = Get3DCharacter(line)) Destroy(who->GetSceneObject());
    mStory3DCaharDict.Remove(KeyOf(line));
}

void StoryStage::Speak(const StoryLine& line, const Ref<TypeText>& words) {
    // Every other character gets an empty reference, which takes the words away from whoever spoke
    // before.
    for (const auto& [key, who] : mStory3DCaharDict)
        if (who) who->Speak(key == KeyOf(line) ? words : Ref<TypeText>());
}

// --- The camera

void StoryStage::Focus(const Ref<VirtualCamera>& view, bool isOn, float blendSeconds) {
    // Set before the priority changes, so that the switch of cameras it causes already uses this
    // duration.
    if (const Ref<CameraBrain> brain = Brain()) brain->BlendSeconds = blendSeconds;
    view->Priority = isOn ? Seen : 0;
    // The view must have a parent. A sibling named "Right" marks the scene, and the mist steps
    // aside only if there is one.
    const Ref<Transform> eye = view->GetTransform(), scene = eye->Parent()->Find("Right");
    if (!isOn) IslandMist::ComeBack();
    else if (scene) IslandMist::StepAside(eye->Position(), scene->Position());
    // Views are remembered even when they are turned off, and only once each, so that Restore can
    // reset their priorities.
    if (!m_Views.Contains(view)) m_Views.Add(view);
}

void StoryStage::SetFocalLength(float length) {
    constexpr float Softest = 50;
    // Stores the new length and stops if it is the old one, so that repeated calls don't touch the
    // effect.
    if (std::exchange(m_FocalLength, length) == length) return;
    if (const Ref<Camera> eye = IslandManager::Instance()->Camera)
        PostEffectLens::Of(eye->GetSceneObject())->SetDepth(length / Softest);
}

void StoryStage::HideOthers(bool areHidden) {
    // The companions stay hidden for as long as the object in m_Hidden exists. Hiding them twice
    // keeps the first object, so a single call with false shows them again.
    if (!areHidden) m_Hidden.reset();
    else if (!m_Hidden) m_Hidden = std::make_unique<HiddenCompanions>(*IslandManager::Instance());
}

void StoryStage::Restore(bool wasSkipped) {
    // The dictionary is emptied before its characters are destroyed, so it never holds one that is
    // already gone.
    for (const auto& [key, who] : std::exchange(mStory3DCaharDict, Dict<Text, Ref<Story3DCharacterBase>>::Empty()))
        if (who) Destroy(who->GetSceneObject());
    if (!m_Views.IsEmpty()) IslandMist::ComeBack();
    for (const Ref<VirtualCamera>& view : std::exchange(m_Views, List<Ref<VirtualCamera>>::Empty()))
        if (view) view->Priority = 0;
    if (StoryMewkinFocusCamera) StoryMewkinFocusCamera->SetEnabled(false);
    // This comes after the priorities are reset, so that a restarted brain finds the island's own
    // view instead of a view of the story.
    if (const Ref<CameraBrain> brain = Brain()) {
        brain->BlendSeconds = IslandCameraController::DefaultBlendSeconds;
        if (wasSkipped) {
            brain->SetEnabled(false); // restarts it, so that it cuts to the new view
            brain->SetEnabled(true);
        }
    }
    // The tweens have to end before the values below are reset, as one that is still running on
    // the stage could change them again.
    KillTweens(this);
    SetFocalLength(0);
    HideOthers(false);
    if (const Ref<SceneObject> shine = IslandManager::Instance()->SeaShine) shine->SetActive(true);
    if (const Ref<AvatarLife> avatar = Avatar()) {
        avatar->ChangeIslandState();
        avatar->IsHiddenByStory = false;
    }
}
