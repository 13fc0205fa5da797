/*
 * Mirrors the state of a monster quest on the screen. Show binds the view to a game and resets
 * what the view remembers; after that, OnUpdate reads the quest and lets FollowCount and
 * FollowAttack switch the parts on and off. The quest isn't kept but looked up through mPG on each
 * use, and it can be null. Clicks go the other way, from the buttons to the quest's Attack. The
 * effect methods use mPG without a check, so Show must come first.
 */
#include "puzzle/hud/MonsterQuestView.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "characters/Character3DSystemController.h"
#include "characters/MonsterPlace.h"
#include "design/DesignTables.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/BuyBoosterPopup.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/hud/HudPop.h"
#include "puzzle/hud/MonsterQuestInfo.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/RushRoom.h"
#include "puzzle/hud/StageFrame.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageHud.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "session/StageContext.h"

COMPONENT(MonsterQuestView, FIELD(MonsterName), FIELD(TurnText), FIELD(DownTurns), FIELD(TurnCalm), FIELD(TurnAlert),
          FIELD(BlockDown), FIELD(GaugeNow), FIELD(GaugeDelayed), FIELD(Body), FIELD(RushPlace), FIELD(Info),
          FIELD(Attack), FIELD(AttackGauge), FIELD(AttackFlash), FIELD(AttackButton), FIELD(AttackEffect),
          FIELD(AttackDisabled), FIELD(Charge), FIELD(ChargeEffect), FIELD(AttackFill), FIELD(Frame),
          FIELD(EffectUnderwater), OPERATION(OnClickAttackButton), OPERATION(OnClickChargeButton));

using Cat = Character3DSystemController;

namespace {

void Switch(const Ref<SceneObject>& what, bool isOn) {
    if (what) what->SetActive(isOn);
}

// Gives null as soon as one link of the chain is absent, so callers must test the result.
Ref<Cat> FindCat() {
    const Ref<GameStateManager> game = GameStateManager::IsExist() ? GameStateManager::Instance() : nullptr;
    return game && game->mUIRoot ? game->mUIRoot->mCharacter3DSystem : nullptr;
}

} // namespace

PuzzleMonsterQuestAdapter* MonsterQuestView::Quest() const {
    return mPG ? PuzzleMonsterQuestAdapter::Of(*mPG) : nullptr;
}

void MonsterQuestView::Show(PuzzleGame& game) {
    mPG = &game;
    PuzzleMonsterQuestAdapter* quest = Quest();
    // The pointer serves as the condition: without a monster quest the whole view is switched off.
    GetSceneObject()->SetActive(quest);
    Switch(EffectUnderwater, PuzzleMonsterQuestAdapter::IsUnderWater());
    const Shared<MonsterDatas> table = quest ? GetTables().MonsterData : nullptr;
    const auto monster = table ? table->GetMonster(GetStageContext().mPuzzleStageParData->mMonsterKind) : nullptr;
    // Comes before the early return, so Body is also updated when there is no quest.
    if (Body) Body->Show(*mPG, monster ? monster->template_3d : Text(""));
    if (!quest) return;
    if (MonsterName) MonsterName->SetText(monster ? LocalizeManager::GetWording(monster->wording_name) : Text(""));
    // No count from 0 up equals -1, so the next FollowCount writes the text even if the number is
    // the same as in the last phase.
    m_ShownTurns = -1;
    // Starts the delayed bar level with the real one; otherwise a loss from the previous phase
    // would still drain here.
    m_Delayed = quest->HitPoints();
    // Matches the state FollowCount compares with: a count that is already running then opens the
    // timer in the next update.
    m_IsTimerOpen = false;
    m_IsVisible = true;
    if (!Info) return;
    quest->Count.IsTimer() ? Info->SetTimerActive() : Info->SetCounterActive();
    Info->SetVisibleTimer(true);
}

// The monster

void MonsterQuestView::Play(Monster::Act act, const Callback<>& finished, const Callback<>& blow) {
    if (Body) return Body->Play(act, finished, blow);
    // Without a Body there is nothing to wait for, so both callbacks run at once, the blow before
    // the end as in a real attack.
    blow();
    finished();
}

void MonsterQuestView::SetPace(float pace) {
    if (Body) Body->SetPace(pace);
}

Vector3 MonsterQuestView::HeadPosition() const {
    return Body ? mPG->Camera->PlaceOf(Body->GetTransform(), Vector2(Body->HeadPosition())) : Vector3();
}

// The cat

void MonsterQuestView::PlayCat(CatAct act) {
    const Ref<Cat> cat = FindCat();
    if (!cat) return;
    switch (act) {
        case CatAct::Attack: return cat->PlayGameMonsterQuestNormalAttack();
        case CatAct::KnockDown: return cat->PlayGameMonsterQuestKnockDownAttack();
        case CatAct::Finish: return cat->PlayGameMonsterQuestFinishAttack();
        case CatAct::Guard: return cat->PlayGameMonsterQuestGuard();
        case CatAct::Firework: return cat->PlayGameAttackToMonsterHanabiAnim();
        case CatAct::Cheer: return cat->PlayMonsterQuestWinAnim();
        case CatAct::Rest:
            // A cat in the CONTINUE state keeps its animation; in other states it goes back to
            // idling.
            if (!cat->CheckGameState(Cat::GAME_STATE::CONTINUE)) cat->PlayGameIdle();
    }
}

bool MonsterQuestView::IsCatActing() const {
    const Ref<Cat> cat = FindCat();
    // Without a cat the answer is false, so it doesn't count as acting.
    return cat && !cat->IsEndMonsterQuestNormalAttack();
}

// Effects

void MonsterQuestView::ShowAtMonster(int32_t effect) { mPG->Effects->Show(effect, HeadPosition()); }

namespace {

// An empty name means that the outfit brings no effect of its own, and the standard ones are used.
Text WornEffect() {
    const auto outfit = Data::UserData::Instance()->mDressUp;
    return outfit->GetEffectTemplateName(Data::User::DressUp::ExtentionProcType::ChangeEffectTemplate);
}

} // namespace

void MonsterQuestView::ShowLastBlow() {
    // With an outfit effect nothing appears here; ShowLastHit then plays the outfit's effect in
    // place of both standard ones.
    if (WornEffect().IsEmpty()) ShowAtMonster(AddressableKeyEnum::EfcRepelSlashBossQuestFinish);
}

void MonsterQuestView::ShowLastHit() {
    const Text worn = WornEffect();
    if (worn.IsEmpty()) return ShowAtMonster(AddressableKeyEnum::EfcHitBossQuest);
    const auto show = [this](const Shared<Template>& effect) {
        constexpr float Longest = 4;
        const Ref<SceneObject> made =
            Instantiate(effect->Root(), mPG->Views->mPuzzleObjectParent->GetTransform(), false);
        // The head's position is read when the asset has arrived, not when it was requested, so
        // the effect appears where the monster is by then. The parent has to be the one of the
        // pieces, as HeadPosition uses their space.
        made->GetTransform()->SetLocalPosition(HeadPosition());
        // Nothing else removes this object, so it is destroyed after 4 seconds.
        Destroy(made, Longest);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(worn, {this, show}, ResManager::CachePriority::Scene);
}

Vector3 MonsterQuestView::GaugePosition() const { return Attack ? mPG->Camera->PlaceOf(Attack) : Vector3(); }

void MonsterQuestView::ShowAtGauge(int32_t effect) { mPG->Effects->Show(effect, GaugePosition()); }

void MonsterQuestView::FlyToGauge(Vector2Int from, float seconds) {
    constexpr Vector3 Up(0, 5, 0);
    const auto flight =
        mPG->Effects->CreatePuzzlePoolObject(AddressableKeyEnum::Ef_PlayerAttackGaugeFly_template, nullptr, {})
            .As<PuzzleEffectFlight>();
    // Without a flight object the method just ends; callers get no sign of it.
    if (!flight) return;
    const Vector3 start = mPG->Cells->GetDefaultCoords(from), end = GaugePosition();
    // Both control points lie 5 units above their ends, which bends the path into an arch. From
    // (0, 0) to (4, 6) they are (0, 5) and (4, 11).
    flight->Fly({.From = start,
                 .FromControl = start + Up,
                 .ToControl = end + Up,
                 .To = end,
                 .Seconds = seconds,
                 .Speed = Ease::OutQuart});
}

// The player's attack

void MonsterQuestView::OnClickAttackButton() {
    if (PuzzleMonsterQuestAdapter* quest = Quest()) quest->Attack.OnClickAttackButton();
}
void MonsterQuestView::OnClickChargeButton() {
    if (PuzzleMonsterQuestAdapter* quest = Quest()) quest->Attack.OnClickChargeButton();
}

void MonsterQuestView::OnClickChargeNow(const Callback<bool>& finished) { StartTask(this, SellCharge(finished)); }

// Takes the callback by value: the coroutine goes on after OnClickChargeNow has returned, when a
// reference to the caller's callback could dangle.
Task<> MonsterQuestView::SellCharge(Callback<bool> finished) {
    const bool isBought = co_await BuyBoosterPopup::Show(BuyBoosterPopup::ChargeNow, PopupManager::CloseType::Back);
    mPG->Hud->View()->SetGameSpeedLock();
    // Reached with or without a purchase, so the caller gets its answer in both cases, after the
    // speed lock has been set.
    finished(isBought);
}

Ref<SceneObject> MonsterQuestView::GetDisplay(PuzzleAdapterBase::Display display) const {
    using enum PuzzleAdapterBase::Display;
    switch (display) {
        // The using enum hides the members of the same names. Here AttackGauge is the enumerator,
        // and the result is the whole Attack object, not the member AttackGauge.
        case AttackGauge: return Attack;
        // Needs this-> because the plain name would be the enumerator.
        case AttackButton: return this->AttackButton;
        case AttackMark: return BlockDown;
        case MonsterTimer: return Info ? Info->GetSceneObject() : nullptr;
        case MonsterHp: return GaugeNow ? GaugeNow->GetSceneObject() : nullptr;
        default: return nullptr;
    }
}

// Updates from the quest

void MonsterQuestView::OnUpdate() {
    const PuzzleMonsterQuestAdapter* quest = Quest();
    if (!quest) return;
    constexpr float Speed = 0.7f; // of the bar that shows how much was lost
    const float share = quest->HitPoints();
    // The bar sinks by 0.7 per second but not below the real share. After a blow from 1 to 0.65 it
    // needs half a second; if the hit points rise, it jumps up with them at once.
    m_Delayed = std::max(m_Delayed - Speed * Time::Delta(), share);
    if (GaugeNow) GaugeNow->SetFillAmount(share);
    if (GaugeDelayed) GaugeDelayed->SetFillAmount(m_Delayed);
    FollowCount();
    FollowAttack();
    RushRoom::Make(RushPlace, Frame, *this);
}

void MonsterQuestView::OnDisable() { RushRoom::GiveBack(RushPlace); }

void MonsterQuestView::FollowCount() {
    const MonsterCount& count = Quest()->Count;
    // Keeps the last two digits of the moves, so 112 becomes 12.
    const int32_t down = count.DownTurns(), turns = count.MovesLeft() % 100;
    Switch(BlockDown, down > 0 && !Quest()->IsBeaten());
    if (DownTurns && down > 0) DownTurns->SetText(ToText(down));
    // The alert and calm looks exclude each other; the alert is for the last move before the
    // attack.
    Switch(TurnAlert, turns == 1);
    Switch(TurnCalm, turns != 1);
    // The exchange stores the new number and returns the old one, so the text is written and pops
    // only on a change, not in each frame. A negative count is shown as 0.
    if (TurnText && std::exchange(m_ShownTurns, turns) != turns) {
        TurnText->SetText(ToText(std::max(turns, 0)));
        Pop(TurnText->GetTransform());
    }
    if (!Info) return;
    const bool isVisible = !Quest()->IsFaded() && !Quest()->IsBeaten();
    // Fades only on a change. Calling it in each frame would restart the tween again and again,
    // and it would hardly move.
    if (std::exchange(m_IsVisible, isVisible) != isVisible) Info->SetVisibleTimer(isVisible);
    if (!count.IsTimer()) return;
    // Opens or closes the gauge once per change of the running state, and before the first time is
    // passed on below.
    if (std::exchange(m_IsTimerOpen, count.IsRunning()) != count.IsRunning())
        count.IsRunning() ? Info->TimerOpen() : Info->TimerClose();
    // A stopped count passes no times, so the gauge keeps its last value.
    if (count.IsRunning()) Info->SetTimer(count.Left(), count.Period());
}

void MonsterQuestView::FollowAttack() {
    const PlayerAttack& attack = Quest()->Attack;
    Switch(Attack, attack.IsShown());
    // The parts below belong to the attack display, so they keep their state while it is hidden
    // and are refreshed once it is shown again.
    if (!attack.IsShown()) return;
    // The gauge gives way to the button: exactly one of the two is on.
    Switch(AttackGauge, !attack.HasButton());
    Switch(AttackFlash, attack.IsFull());
    if (AttackFill) AttackFill->SetFillAmount(attack.Share());
    Switch(AttackButton, attack.HasButton());
    Switch(AttackEffect, attack.IsHelpful());
    Switch(AttackDisabled, attack.IsAttacking());
    // Charging is offered only while the gauge still has room.
    Switch(Charge, !attack.IsFull());
    Switch(ChargeEffect, attack.IsChargeHelpful());
}
