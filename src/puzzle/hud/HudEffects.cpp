/*
 * Creates effects from assets that are loaded when needed, and reports their end through callbacks
 * for which the stage waits. Play hands an Effect to Make, which loads the asset and instantiates
 * it below the view's effect parent. The new object is then filled and goes to Follow, which waits
 * for the end of its animation or for a tap. PlayAddMoveItem and GetBoosters use Make directly,
 * because there the arrival of an item counts. If nothing can be made, the callbacks are called
 * all the same, so the stage can go on.
 */
#include "puzzle/hud/HudEffects.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "design/items/ItemHelper.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Tweens.h"
#include "puzzle/hud/BoosterBar.h"
#include "puzzle/hud/EfcAddMoveItemController.h"
#include "puzzle/hud/MoveCounter.h"
#include "puzzle/hud/NoticeUseBooster.h"
#include "puzzle/hud/PowUpItemBoxEffect.h"
#include "puzzle/hud/PuzzleBoosterListItem.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/PuzzleStartView.h"
#include "session/GameInput.h"
#include "ui/effects/AnimationEvents.h"
#include "ui/effects/AnimationWait.h"
#include "ui/items/ItemIconGetEffect.h"

namespace Key = AddressableKeyEnum;

namespace {

// The effect for a win, by the player's language.
constexpr struct {
    LANGUAGE Language;
    int32_t Key;
} WinEffects[] = {
    {LANGUAGE::ENGLISH, Key::Ef_PuzzleWin_en},             // also for languages without an effect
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
    // Relies on the English row being the first.
    return WinEffects[0].Key;
}

// Calls tapped after the next tap. Ignores the tap that has started the effect.
Routine WaitForTap(float after, Callback<> tapped) {
    // Waits for a frame before the input is read for the first time. With after at 0, a tap in the
    // next frame already counts. Taps during the delay are dropped rather than remembered, and the
    // delay is counted in real time, so a changed time scale doesn't stretch it.
    do {
        co_await Frame();
        after -= Time::RealDelta();
    } while (after > 0 || !GetGameInput().mTouchDownTrg);
    tapped();
}

} // namespace

// Ends the effect with its animation or with a tap, whichever comes first. Both use the same
// callback, and the first call destroys its owner, so finished isn't called twice.
void HudEffects::Follow(const Ref<SceneObject>& made, const Effect& effect) {
    // Owned by the effect, so that this isn't called again after the effect has been destroyed.
    const Callback<> end(made, [made, finished = effect.Finished] {
        Destroy(made);
        finished();
    });
    AnimationWait::Play(made, {}, effect.Event, end);
    // The object may be gone already if there was no animation to wait for. Then no routine is
    // started.
    if (made && effect.SkippableAfter >= 0) m_View.StartRoutine(WaitForTap(effect.SkippableAfter, end));
}

// Creates an effect. key is an asset key or an address.
template <class K>
void HudEffects::Make(const K& key, const Use& use, const Callback<>& failed) {
    // While the HUD is inactive, nothing is loaded and failed is called before Make returns.
    // Callers must have their state ready by then.
    if (!m_View.GetSceneObject()->IsActiveInHierarchy()) return failed();
    // Holds a copy of use, because the asset can arrive after the caller has returned.
    const auto make = [this, use](const Shared<Template>& original) {
        use(Instantiate(original->Root(), m_View.GetEffectParent()->GetTransform(), false));
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(key, {&m_View, make}, ResManager::CachePriority::Scene,
                                                           {&m_View, [failed] { failed(); }}, failed);
}

template <class K>
void HudEffects::Play(const K& key, const Effect& effect) {
    const auto play = [this, effect](const Ref<SceneObject>& made) {
        try {
            if (effect.Fill) effect.Fill(made);
        } catch (const std::exception& error) { // the stage waits for the end of the effect
            Log::Error(Text("An effect of the HUD can't be filled: ") + error.what());
        }
        // Also reached after a failed fill. Without it the object would stay and Finished wouldn't
        // be called.
        Follow(made, effect);
    };
    // Replaces the whole effect if there is no object: the event comes first and the end second,
    // as in a played animation.
    const auto fail = [effect] {
        effect.Event();
        effect.Finished();
    };
    Make(key, play, {&m_View, fail});
}

void HudEffects::Play(const Effect& effect) { Play(effect.Key, effect); }

void HudEffects::PlayStartView(const PuzzleGame& game, const Callback<>& finished) {
    // Holds a reference to the game and uses it when the asset has arrived, so the game has to
    // outlive the loading.
    const auto fill = [&game](const Ref<SceneObject>& made) {
        if (const Ref<PuzzleStartView> view = made->GetComponent<PuzzleStartView>()) view->Init(game);
    };
    Play({.Key = Key::PuzzleStartView, .Finished = finished, .Fill = fill});
}

void HudEffects::PlayWinEffect(int32_t key, const Callback<>& finished) {
    // A key of 0 selects the effect for the player's language. Taps in the first 1.5 seconds don't
    // end it.
    Play({.Key = key ? key : WinPrefabKey(), .Finished = finished, .SkippableAfter = 1.5f});
}

void HudEffects::PlayPowerUp(int32_t level, const Callback<>& finished) {
    const auto play = [](int32_t sound) { SoundManager::Instance()->Play(sound); };
    const auto fill = [level, play](const Ref<SceneObject>& made) {
        if (const Ref<PowUpItemBoxEffect> box = made->GetComponent<PowUpItemBoxEffect>()) box->Init(level);
        if (const Ref<AnimationEvents> events = made->GetComponent<AnimationEvents>())
            events->mOnAnimationEvent2.Set(events, [play] { play(Key::RC_SE_064); }); // the box opens
    };
    // The sound here belongs to the first event of the animation, the one in fill to the second.
    // If the effect can't be loaded, this one is still played, since the event is called in that
    // case too.
    Play({.Key = Key::Ef_PowUpBonusOpen,
          .Finished = finished,
          .Event = {&m_View, [play] { play(Key::RC_SE_099); }},
          .SkippableAfter = 0,
          .Fill = fill});
}

void HudEffects::PlayAddMoveItem(const Callback<>& arrived) {
    // The item may arrive before its animation ends. Only the first call counts.
    const Callback<> once(&m_View, [arrived, isDue = New<bool>(true)] {
        // All copies of this callback share one flag. It is passed to the animation's end, to the
        // item and to the failure of loading, and whichever comes first calls arrived.
        if (std::exchange(*isDue, false)) arrived();
    });
    const auto fly = [this, once](const Ref<SceneObject>& made) {
        AnimationWait::Play(made, {}, {}, once);
        if (const Ref<EfcAddMoveItemController> item = made->GetComponent<EfcAddMoveItemController>())
            item->Init(m_View.Moves->GetMoveNum()->GetTransform()->Position(), once);
    };
    Make(Key::EfcAddMoveItem, fly, once);
}

// Shows the boosters with which a stage begins, or a booster that is being used.
void HudEffects::ShowBoosters(const Text& address, const List<Define::Item::Id>& boosterids, const Callback<>& finished,
                              const Shared<Texture>& cat) {
    const auto fill = [boosterids, cat](const Ref<SceneObject>& made) {
        if (const Ref<NoticeUseBooster> notice = made->GetComponent<NoticeUseBooster>()) notice->Show(boosterids, cat);
    };
    Play(address, {.Finished = finished, .SkippableAfter = 0, .Fill = fill});
}

void HudEffects::PlayCutin(Define::Item::Id booster, const Shared<Texture>& cat, const Callback<>& finished) {
    ShowBoosters("BoosterCutin", {booster}, finished, cat);
}

// Nothing waits for this effect, as it sets neither callback. Without a CatPlace, it stays where
// it was created.
void HudEffects::PlayAtCat(int32_t key) {
    const auto place = [this](const Ref<SceneObject>& made) {
        if (m_View.CatPlace) made->GetTransform()->SetPosition(m_View.CatPlace->GetTransform()->Position());
        if (const Ref<Ef_Count> count = made->GetComponent<Ef_Count>()) count->Init(0);
    };
    Play({.Key = key, .Fill = place});
}

// Slows the game to 0.02 of its speed and plays the cut-in's animator 50 times as fast, so 50 *
// 0.02 = 1 keeps it at its normal pace. The time scale is set when the object exists, so a failed
// loading leaves the game's speed as it was.
void HudEffects::PlayRepelCutin(const Callback<>& finished) {
    constexpr float Still = 0.02f;
    const auto hold = [](const Ref<SceneObject>& made) {
        if (const Ref<Animator> animator = made->GetComponent<Animator>()) animator->SetSpeed(1 / Still);
        Time::SetScale(Still);
    };
    Play(Text("RepelCutin"), {.Finished = finished, .Fill = hold});
}

void HudEffects::PlayPreBooster(const List<Define::Item::Id>& boosterids, const Callback<>& finished) {
    SoundManager::Instance()->Play(Key::RC_SE_152);
    ShowBoosters("NoticeUseBooster", boosterids, finished);
}

void HudEffects::GetBoosters(const List<Define::Item::Id>& boosterids, const List<int32_t>& counts,
                             const Callback<>& finished) {
    constexpr float Apart = 150, First = 0.5f, Step = 0.1f, Rest = 1;
    // Counts the items on their way, plus one for this method, which the last line gives back.
    // Without that one, an item that lands at once would bring the count to 0 before the others
    // are added, and finished would be called too early and more than once. If there are no items,
    // finished still comes after the rest of one second.
    const Shared<int32_t> left = New<int32_t>(1);
    const auto land = [this, left, finished] {
        if (--*left == 0) CallAfter(&m_View, Rest, [finished] { finished(); });
    };
    for (int32_t i = 0; i < std::min(boosterids.Count(), counts.Count()); ++i) {
        const Ref<PuzzleBoosterListItem> goal =
            m_View.Boosters ? m_View.Boosters->GetBoosterIcon(ItemHelper::ItemIdToBoosterId(boosterids[i])) : nullptr;
        // A booster without a place in the bar is skipped before it is counted, so it isn't waited
        // for.
        if (!goal) continue;
        ++*left;
        const auto arrive = [goal, land] {
            // The icon may have been destroyed during the flight. The landing has to be counted
            // anyway, or finished would never be called.
            if (goal) goal->UpdateDisplay(true, true);
            land();
        };
        // Centres the row: three boosters get the places -1, 0 and 1, which are -150, 0 and 150 in
        // x, and two get -75 and 75.
        const float place = static_cast<float>(i) - static_cast<float>(boosterids.Count() - 1) / 2;
        const auto fly = [=, this, id = static_cast<int32_t>(boosterids[i]),
                          count = counts[i]](const Ref<SceneObject>& made) {
            const Ref<ItemIconGetEffect> item = made->GetComponent<ItemIconGetEffect>();
            made->GetTransform()->SetLocalPosition({place * Apart, 0, 0});
            // An object without ItemIconGetEffect can't report its arrival, so it counts as landed
            // at once.
            if (item)
                item->SetData(id, count, goal->GetTransform()->Position(), First + Step * static_cast<float>(i),
                              {&m_View, arrive});
            else arrive();
        };
        Make(Text("ItemIconGet"), fly, {&m_View, arrive});
    }
    land();
}
