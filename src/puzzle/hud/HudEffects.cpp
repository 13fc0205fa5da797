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
#include "puzzle/hud/PowUpItemBoxEffect.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/PuzzleStartView.h"
#include "ui/effects/AnimationEvents.h"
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

void HudEffects::Follow(const Ref<SceneObject>& made, const Effect& effect) {
    // Gone, it is told no more of a second end.
    const Callback<> end(made, [made, finished = effect.Finished] {
        Destroy(made);
        finished();
    });
    AnimationWait::Play(made, {}, effect.Event, end);
    if (made && effect.SkippableAfter >= 0) m_View.StartRoutine(WaitForTap(effect.SkippableAfter, end));
}

// By its key or its address
template <class K>
void HudEffects::Play(const K& key, const Effect& effect) {
    const auto fail = [effect] {
        effect.Event();
        effect.Finished();
    };
    if (!m_View.GetSceneObject()->IsActiveInHierarchy()) return fail();
    const auto play = [this, effect](const Shared<Template>& original) {
        const Ref<SceneObject> made = Instantiate(original->Root(), m_View.GetEffectParent()->GetTransform(), false);
        if (effect.Fill) effect.Fill(made);
        Follow(made, effect);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(key, {&m_View, play}, ResManager::CachePriority::Scene,
                                                           {&m_View, fail}, {&m_View, fail});
}

void HudEffects::Play(const Effect& effect) { Play(effect.Key, effect); }

void HudEffects::PlayStartView(const PuzzleGame& game, const Callback<>& finished) {
    const auto fill = [&game](const Ref<SceneObject>& made) {
        if (const Ref<PuzzleStartView> view = made->GetComponent<PuzzleStartView>()) view->Init(game);
    };
    Play({.Key = Key::PuzzleStartView, .Finished = finished, .Fill = fill});
}

void HudEffects::PlayWinEffect(const Callback<>& finished) {
    Play({.Key = WinPrefabKey(), .Finished = finished, .SkippableAfter = 1.5f});
}

void HudEffects::PlayPowerUp(int32_t level, const Callback<>& finished) {
    const auto play = [](int32_t sound) { SoundManager::Instance()->Play(sound); };
    const auto fill = [level, play](const Ref<SceneObject>& made) {
        if (const Ref<PowUpItemBoxEffect> box = made->GetComponent<PowUpItemBoxEffect>()) box->Init(level);
        if (const Ref<AnimationEvents> events = made->GetComponent<AnimationEvents>())
            events->mOnAnimationEvent2.Set(events, [play] { play(Key::RC_SE_064); }); // it opens
    };
    Play({.Key = Key::Ef_PowUpBonusOpen,
          .Finished = finished,
          .Event = {&m_View, [play] { play(Key::RC_SE_099); }},
          .SkippableAfter = 0,
          .Fill = fill});
}

// Both show boosters: those that a stage begins with, and one that is used.
void HudEffects::ShowBoosters(const Text& address, const List<Define::Item::Id>& boosterids,
                              const Callback<>& finished) {
    const auto fill = [boosterids](const Ref<SceneObject>& made) {
        if (const Ref<NoticeUseBooster> notice = made->GetComponent<NoticeUseBooster>()) notice->Show(boosterids);
    };
    Play(address, {.Finished = finished, .SkippableAfter = 0, .Fill = fill});
}

void HudEffects::PlayCutin(Define::Item::Id booster, const Callback<>& finished) {
    ShowBoosters("BoosterCutin", {booster}, finished);
}

void HudEffects::PlayPreBooster(const List<Define::Item::Id>& boosterids, const Callback<>& finished) {
    SoundManager::Instance()->Play(Key::RC_SE_152);
    ShowBoosters("NoticeUseBooster", boosterids, finished);
}
