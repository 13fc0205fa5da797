#include "puzzle/hud/HudEffects.h"

#include "app/GameInput.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "puzzle/hud/NoticeUseBooster.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/PuzzleStartView.h"
#include "ui/effects/AnimationWait.h"

namespace Key = AddressableKeyEnum;

namespace {

// In the player's language
constexpr struct {
    LANGUAGE Language;
    int32_t Key;
} WinEffects[] = {
    {LANGUAGE::ENGLISH, Key::Ef_PuzzleWin_en},             // also for what has none
    {LANGUAGE::JAPANESE, Key::Ef_PuzzleWin_ja},            //
    {LANGUAGE::FRENCH, Key::Ef_PuzzleWin_fr},              //
    {LANGUAGE::ITALIAN, Key::Ef_PuzzleWin_it},             //
    {LANGUAGE::GERMAN, Key::Ef_PuzzleWin_de},              //
    {LANGUAGE::SPANISH, Key::Ef_PuzzleWin_es},             //
    {LANGUAGE::TRADITIONAL_CHINESE, Key::Ef_PuzzleWin_tw}, //
    {LANGUAGE::SIMPLIFIED_CHINESE, Key::Ef_PuzzleWin_cn},  //
    {LANGUAGE::KOREAN, Key::Ef_PuzzleWin_ko},              //
    {LANGUAGE::BRAZILIAN_PORTUGUESE, Key::Ef_PuzzleWin_br},
};

int32_t WinPrefabKey() {
    for (const auto& row : WinEffects)
        if (row.Language == LocalizeManager::Language()) return row.Key;
    return WinEffects[0].Key;
}

Routine WaitForTap(float after, Callback<> tapped) {
    for (float left = after; left > 0 || !GetGameInput().mTouchDownTrg; left -= Time::RealDelta()) co_await Frame();
    tapped();
}

} // namespace

// By its key or its address
template <class K>
void HudEffects::Load(const K& key, const Callback<Shared<Template>>& loaded, const Callback<>& failed) {
    if (!m_View.GetSceneObject()->IsActiveInHierarchy()) return failed();
    ResManager::Instance()->AddressableLoadAsset<Template>(key, loaded, ResManager::CachePriority::Scene,
                                                           {&m_View, [failed] { failed(); }}, failed);
}

Ref<SceneObject> HudEffects::Make(const Shared<Template>& original) {
    return Instantiate(original->Root(), m_View.GetEffectParent()->GetTransform(), false);
}

void HudEffects::Follow(const Ref<SceneObject>& made, const Effect& effect) {
    // Gone, it is told no more of a second end.
    const Callback<> end(made, [made, finished = effect.Finished] {
        Destroy(made);
        finished();
    });
    AnimationWait::Play(made, {}, effect.Event, end);
    if (made && effect.SkippableAfter >= 0) m_View.StartRoutine(WaitForTap(effect.SkippableAfter, end));
}

void HudEffects::Play(const Effect& effect) {
    const auto play = [this, effect](const Shared<Template>& original) { Follow(Make(original), effect); };
    const auto fail = [effect] {
        effect.Event();
        effect.Finished();
    };
    Load(effect.Key, {&m_View, play}, {&m_View, fail});
}

void HudEffects::PlayStartView(const PuzzleGame& game, const Callback<>& finished) {
    const auto play = [this, &game, finished](const Shared<Template>& original) {
        const Ref<SceneObject> made = Make(original);
        if (const Ref<PuzzleStartView> view = made->GetComponent<PuzzleStartView>()) view->Init(game);
        Follow(made, {.Finished = finished});
    };
    Load(Key::PuzzleStartView, {&m_View, play}, finished);
}

void HudEffects::PlayWinEffect(const Callback<>& finished) {
    Play({.Key = WinPrefabKey(), .Finished = finished, .SkippableAfter = 1.5f});
}

// Both show boosters: those that a stage begins with, and one that is used.
void HudEffects::ShowBoosters(const Text& address, const List<Define::Item::Id>& boosterids,
                              const Callback<>& finished) {
    const auto play = [this, boosterids, finished](const Shared<Template>& original) {
        const Ref<SceneObject> made = Make(original);
        if (const Ref<NoticeUseBooster> notice = made->GetComponent<NoticeUseBooster>()) notice->Show(boosterids);
        Follow(made, {.Finished = finished, .SkippableAfter = 0});
    };
    Load(address, {&m_View, play}, finished);
}

void HudEffects::PlayCutin(Define::Item::Id booster, const Callback<>& finished) {
    ShowBoosters("BoosterCutin", {booster}, finished);
}

void HudEffects::PlayPreBooster(const List<Define::Item::Id>& boosterids, const Callback<>& finished) {
    SoundManager::Instance()->Play(Key::RC_SE_152);
    ShowBoosters("NoticeUseBooster", boosterids, finished);
}
