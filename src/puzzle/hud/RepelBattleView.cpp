/*
 * Draws a repel battle by polling it. Show binds the view to a game and looks up the parts of both
 * life bars; from then on OnUpdate reads the PuzzleRepelAdapter and passes its shares, hit points
 * and chain to the images and labels. Single events, such as a hit or the last blow, come in
 * through calls from outside. Those that use effects, camera or HUD rely on the mPG that Show has
 * set.
 */
#include "puzzle/hud/RepelBattleView.h"

#include "assets/AddressableKeyEnum.h"
#include "characters/MonsterPlace.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/hud/HudPop.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/RushRoom.h"
#include "puzzle/hud/StageFrame.h"
#include "puzzle/monsters/PuzzleRepelAdapter.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageHud.h"

COMPONENT(RepelBattleView, FIELD(Body), FIELD(Frame), FIELD(RushPlace), FIELD(MonsterLife), FIELD(AllyLife),
          FIELD(Tonic), FIELD(Guide), FIELD(AttackFill), FIELD(TonicFill), FIELD(Charge), FIELD(MonsterHp),
          FIELD(Chain));

using Display = PuzzleAdapterBase::Display;
namespace Key = AddressableKeyEnum;

// Now jumps to the new share at once, while Share trails behind at 0.7 of the bar per second:
// after a drop from 1 to 0.3, Delayed needs one second to catch up. A rise is taken over
// immediately, and the inner max stops the fall exactly at the target.
void RepelBattleView::Life::Follow(float share) {
    constexpr float Speed = 0.7f;
    Share = share > Share ? share : std::max(Share - Speed * Time::Delta(), share);
    if (Now) Now->SetFillAmount(share);
    if (Delayed) Delayed->SetFillAmount(Share);
}

// Finds the two images by the names of the bar's children. A missing bar or child gives null,
// which Follow skips.
RepelBattleView::Life RepelBattleView::LifeOf(const Ref<SceneObject>& bar) const {
    const auto find = [&](const char* name) {
        const Ref<Transform> part = bar ? bar->GetTransform()->Find(name) : nullptr;
        return part ? part->GetComponent<Image>() : nullptr;
    };
    // Share isn't listed and keeps its default of 1, so the trailing part starts full in each new
    // stage.
    return {find("Now"), find("Delayed")};
}

void RepelBattleView::Show(PuzzleGame& game) {
    mPG = &game;
    const PuzzleRepelAdapter* battle = PuzzleRepelAdapter::Of(game);
    GetSceneObject()->SetActive(battle);
    if (Body) Body->Show(game, battle ? battle->Stage().templateName : Text(""));
    m_Monster = LifeOf(MonsterLife);
    m_Ally = LifeOf(AllyLife);
    m_ShownChain = 0;
}

void RepelBattleView::OnUpdate() {
    const PuzzleRepelAdapter* battle = mPG ? PuzzleRepelAdapter::Of(*mPG) : nullptr;
    if (!battle) return;
    m_Monster.Follow(battle->MonsterShare());
    m_Ally.Follow(battle->AllyShare());
    // Repeated on each update, since the monster's HUD can slide away or the frame can change its
    // layout in the middle of a battle.
    RushRoom::Make(RushPlace, Frame, *this);
    if (MonsterHp) MonsterHp->SetText(ToText(battle->MonsterHp()));
    if (AttackFill) AttackFill->SetFillAmount(battle->AttackShare());
    if (Tonic) Tonic->SetActive(battle->TonicShare() > 0);
    if (TonicFill) TonicFill->SetFillAmount(battle->TonicShare());
    if (Guide) Guide->SetActive(battle->IsGuideDue());
    const int32_t chain = battle->Combo();
    // Has to stay above the return for an unchanged chain, because the pulse moves even when the
    // chain doesn't.
    ShowCharge(*battle);
    if (!Chain || chain == m_ShownChain) return;
    m_ShownChain = chain;
    Chain->GetSceneObject()->SetActive(chain > 0);
    if (chain == 0) return;
    Chain->SetText(Format("x{0}", chain));
    Pop(Chain->GetTransform());
}

void RepelBattleView::ShowCharge(const PuzzleRepelAdapter& battle) const {
    if (!Charge) return;
    constexpr float Step = 0.06f, Largest = 1.8f, Flicker = 0.08f;
    const int32_t chain = battle.Combo();
    const float pulse = Flicker * std::sin(static_cast<float>(Time::Seconds()) * 12);
    // A chain of 5 gives 1.3, and from 14 on the limit of 1.8 holds. The pulse is added after the
    // limit, so the size can swing up to 1.88.
    const float size = std::min(1 + Step * static_cast<float>(chain), Largest) + pulse;
    Charge->GetSceneObject()->SetActive(chain > 0);
    Charge->SetColor(battle.ChargeColor());
    Charge->GetTransform()->SetLocalScale({size, size, 1});
}

// OnUpdate no longer runs from here on, so nothing else would put the rush back in its place.
void RepelBattleView::OnDisable() { RushRoom::GiveBack(RushPlace); }

// Without a monster to play the act, both callbacks run at once, with the blow before the end, so
// that code waiting for them goes on.
void RepelBattleView::Play(Monster::Act act, const Callback<>& finished, const Callback<>& blow) {
    if (Body && IsOn()) return Body->Play(act, finished, blow);
    blow();
    finished();
}

void RepelBattleView::SetPace(float pace) {
    if (Body) Body->SetPace(pace);
}

void RepelBattleView::ShowHit() {
    if (Body)
        mPG->Effects->Show(Key::EfcRepelSlashBossQuest,
                           mPG->Camera->PlaceOf(Body->GetSceneObject(), Vector2(Body->HeadPosition())));
}

// Hands the slow motion to the cut-in as a callback. It starts at a tenth of the speed and,
// because of InQuart, has only reached about 0.16 after half of the two seconds. It must run on
// the real clock, or the scale that it sets would slow the tween itself.
void RepelBattleView::ShowLastBlow() {
    constexpr float Slow = 0.1f, Seconds = 2;
    const auto goOn = [this] {
        TweenValue<float>(this, Slow, 1, Seconds, [](float scale) { Time::SetScale(scale); })
            .SetEase(Ease::InQuart)
            .SetClock(Clock::Real);
    };
    mPG->Hud->View()->Effects.PlayRepelCutin({this, goOn});
}

void RepelBattleView::ShowAllyHit() {
    constexpr Vector3 Push(0.8f, 0, 0); // in cells
    if (AllyLife) TweenShake(AllyLife->GetTransform(), 1, {20, 20, 0});
    mPG->Camera->BoardPush(Push, 1);
    mPG->Effects->Show(Key::EfcRepelSlashBossQuestFinish, -mPG->Views->ParentPosition()); // over the board's middle
}

void RepelBattleView::FlyToAlly(Vector2Int from, float seconds) {
    const auto flight = mPG->Effects->CreatePuzzlePoolObject(Key::Ef_PlayerAttackGaugeFly_template, nullptr, {})
                            .As<PuzzleEffectFlight>();
    if (!flight || !AllyLife) return;
    PuzzleEffectFlight::Way way =
        PuzzleEffectFlight::Way::Straight(mPG->Cells->GetDefaultCoords(from), mPG->Camera->PlaceOf(AllyLife));
    way.Seconds = seconds;
    flight->Fly(way);
}

// Displays other than these two give null, and Blink then does nothing.
Ref<SceneObject> RepelBattleView::GetDisplay(Display display) const {
    return display == Display::MonsterHp ? MonsterLife : display == Display::PlayerHp ? AllyLife : nullptr;
}

void RepelBattleView::Blink(Display display, bool isOn) {
    const Ref<SceneObject> bar = GetDisplay(display);
    if (!bar) return;
    // The old tween is stopped before the scale is reset, or it would overwrite the reset.
    // Starting from One keeps repeated calls from making the bar grow. The new tween loops without
    // end, so it takes a call with isOn false to stop it.
    KillTweens(bar->GetTransform());
    bar->GetTransform()->SetLocalScale(Vector3::One);
    if (isOn) TweenScale(bar->GetTransform(), 1.12f, 0.3f).SetLoops(-1, Loops::YoYo).SetClock(Clock::Real);
}
