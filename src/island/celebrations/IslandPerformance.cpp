/*
 * Plays one clip as a show on the island and then puts everything into its final state. Perform()
 * switches the object on, starts the first clip and waits, while the clip calls the operations
 * that move cameras, make sounds and show sections as they used to be. m_Before and m_HasMusic
 * remember what has to be undone later. Skip() only stops the clip, which ends the wait in
 * Perform(), so a skipped show passes through Finish() just like a complete one.
 */
#include "island/celebrations/IslandPerformance.h"

#include "assets/SoundManager.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/async/Wait.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "island/IslandEffects.h"
#include "island/IslandFocus.h"
#include "island/IslandMusic.h"
#include "island/IslandObjectController.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/IslandSky.h"
#include "island/celebrations/IslandMist.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"

DESCRIBE(IslandPerformance::EffectData, FIELD(NameAddressableKey), FIELD(Position));
COMPONENT(IslandPerformance, FIELD(OnToOff), FIELD(OffToOn), FIELD(CameraPostionList), FIELD(EffectDataList),
          OPERATION(MoveCamera), OPERATION(CreateEffect), OPERATION(ClearMyst), OPERATION(PlaySe), OPERATION(PlayMusic),
          OPERATION(SetEvening), OPERATION(ShowBefore), OPERATION(ShowAfter), OPERATION(Cheer), OPERATION(Skip));

static Ref<IslandManager> Island() { return IslandManager::HasInstance() ? IslandManager::Instance() : nullptr; }

Task<> IslandPerformance::Perform() {
    GetSceneObject()->SetActive(true);
    const Ref<ClipPlayer> clip = GetComponent<ClipPlayer>();
    // If there is no clip, or Play() returns false, nothing is awaited and Finish() follows at
    // once. The wait also ends when the ClipPlayer is switched off.
    if (clip && !clip->Clips().IsEmpty() && clip->Play(clip->Clips()[0]->Name()))
        co_await Until([=] { return !clip || !clip->IsOn() || !clip->IsPlaying(); });
    Finish();
}

void IslandPerformance::Skip() {
    if (const Ref<ClipPlayer> clip = GetComponent<ClipPlayer>()) clip->Stop();
}

// Leaves everything as at the end of the clip, also if the player has skipped it.
void IslandPerformance::Finish() {
    // Goes through a separate list, because ShowAfter() removes entries from m_Before. Sections
    // that the clip itself has restored are no longer in it.
    for (const int32_t section : List<int32_t>(m_Before)) ShowAfter(section);
    SetEvening(0);
    // With an empty list this is index -1, which MoveCamera() ignores.
    MoveCamera(CameraPostionList.Count() - 1);
    // The island's own music returns only if the clip has called PlayMusic(). The flag is cleared
    // on the way.
    if (std::exchange(m_HasMusic, false) && Island()) Island()->Music->ChangeBGM_Progress();
    if (OnToOff) OnToOff->SetActive(false);
    if (OffToOn) OffToOn->SetActive(true);
}

void IslandPerformance::MoveCamera(int32_t index) {
    if (Island() && index >= 0 && index < CameraPostionList.Count())
        Island()->Focus->MoveCameraForReleaseArea(CameraPostionList[index]);
}

void IslandPerformance::CreateEffect(int32_t index) {
    if (index < 0 || index >= EffectDataList.Count()) return;
    const EffectData& effect = EffectDataList[index];
    IslandEffects::CreateEffectTemporary(effect.NameAddressableKey, effect.Position);
}

void IslandPerformance::ClearMyst() {
    if (OnToOff) IslandMist::Clear(OnToOff->GetTransform());
}

void IslandPerformance::PlaySe(int32_t seid) { SoundManager::Instance()->Play(Format("RC_SE_{0:D3}", seid)); }

void IslandPerformance::PlayMusic(const Text& address) {
    m_HasMusic = true;
    SoundManager::Instance()->PlayBGM(address, 90, 0.5f);
}

void IslandPerformance::SetEvening(float share) {
    if (Island()) Island()->Sky->Evening = share;
}

void IslandPerformance::Cheer() {
    if (!Island()) return;
    for (const auto& cat : Island()->Companions->MewkinTouristList)
        if (cat) cat->ChangeEmotion(Define::Mewkin::EnumEmotion::Heart, false);
}

void IslandPerformance::ShowBefore(int32_t sectionId) { Show(sectionId, false); }
void IslandPerformance::ShowAfter(int32_t sectionId) { Show(sectionId, true); }

// A section is in m_Before as long as it is shown in its earlier state. Calls that would change
// nothing end here: a second ShowBefore() is ignored, and so is ShowAfter() without a
// ShowBefore().
void IslandPerformance::Show(int32_t sectionId, bool isNow) {
    const auto section = Island() ? Island()->Sections->GetSectionDataFromSectionId(sectionId) : nullptr;
    if (!section || m_Before.Contains(sectionId) != isNow) return;
    isNow ? m_Before.Remove(sectionId) : m_Before.Add(sectionId);
    // Both ends are included, and negative steps are left out: from -1 to 2, it sets steps 0, 1
    // and 2.
    for (int32_t step = std::max(section->StartProgressNo, 0); step <= section->EndProgressNo; ++step)
        if (const auto place = Island()->Progress->GetProgressController(step)) place->Init(isNow);
    for (const auto& info : section->BuildingInfoList) {
        const Ref<SceneObject> house = info->CompletionObject;
        if (!house) continue;
        house->SetActive(isNow);
        const auto body = house->GetComponent<IslandObjectController>();
        // A house that disappears is only switched off. One that comes back is already active here
        // and goes on to its scale animation.
        if (!body || !isNow) continue;
        body->InitOff();
        body->PlayScaleAnimationCreate();
    }
}
