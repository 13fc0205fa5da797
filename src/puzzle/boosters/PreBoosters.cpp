/*
 * Turns the chosen boosters into special pieces, factors or extra moves, and refunds those that
 * never had room. Apply and GiveImmediately are step routines on the stage clock, and the seconds
 * they yield let one effect run before the next starts. The stage context carries the state
 * between turns: Apply takes a booster out of mUsePuzzlePreBoosters as it applies it and copies
 * the waiting ones to mUsePuzzlePreBoostersBackup, from which GiveBack refunds after a loss.
 */
#include "puzzle/boosters/PreBoosters.h"

#include "core/define/ActionLog.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/gimmicks/Blindfolds.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using Define::RirePower::BF_BOOSTER_TYPE;
using Id = Define::Item::Id;

namespace {

constexpr float PieceStep = 0.1f, Settling = 0.2f, Ending = 0.7f;

// Any kind that isn't a colour falls back to COLOR_W, so HornOf is given a colour.
PO_KIND Horn(PO_KIND color) { return PuzzleUtil::HornOf(PuzzleUtil::IsColorPOKind(color) ? color : PO_KIND::COLOR_W); }

void Change(PuzzleObject& piece, PO_KIND kind, CRUSHREASON reason, float wait, int32_t trigger) {
    piece.OnChangeKindRequest({.By = {-1, trigger, piece.mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
                               .Kind = kind,
                               .mCrushReason = reason,
                               .mWaitTime = wait});
}

List<Id> ItemsOf(const StageContext::Boosters& boosters) {
    List<Id> items = List<Id>::Empty();
    for (const auto& [booster, item] : boosters) items.Add(item);
    return items;
}

} // namespace

void PreBoosters::Reset() {
    mScoreUpBoosterValue = mPuzzleSkillChargeBoosterValue = 1;
    mImmediatelyItems.Clear();
}

// Adds up the pieces needed and compares them with those that can change. BoosterMovePlus counts
// as one though it changes no piece, so together with rocket and bomb it asks for 3 pieces. While
// a lesson waits in a tutorial stage, there is no room.
bool PreBoosters::HasRoom() const {
    if (mPG.Lessons->IsTutorialStage() && mPG.Lessons->IsWaiting()) return false;
    int32_t needed = 0;
    for (const auto& [booster, item] : GetStageContext().mUsePuzzlePreBoosters) {
        if (booster == BoosterId::BoosterMissilexBomb) needed += 2;
        else needed += booster <= BoosterId::BoosterMovePlus || booster == BoosterId::BoosterBoomerang;
    }
    return mPG.InStageBoosters->GetCanBoosterChangeFormPOs().Count() >= needed;
}

void PreBoosters::PreBoosterRoutine(const Callback<bool>& finished) {
    const StageContext::Boosters& chosen = GetStageContext().mUsePuzzlePreBoosters;
    const auto note = [&](BF_BOOSTER_TYPE type, BoosterId booster) {
        // An earlier call may have set the flag and Apply may have removed the booster since, so a
        // true value is kept.
        bool& isUsed = mPG.Skills->mIsRirePowerSkillUseBfBoosterList[static_cast<size_t>(type)];
        isUsed = isUsed || chosen.Contains(booster);
    };
    note(BF_BOOSTER_TYPE::ROCKET_BOMB, BoosterId::BoosterMissilexBomb);
    note(BF_BOOSTER_TYPE::HORN, BoosterId::BoosterRainbow);
    note(BF_BOOSTER_TYPE::BOOMERANG_TRIPLE, BoosterId::BoosterBoomerang);
    mPG.Clock->Run(Apply(finished));
}

Steps<float> PreBoosters::Apply(Callback<bool> finished) {
    StageContext& stage = GetStageContext();
    // Emptied first, so boosters that waited since an earlier turn and are applied now aren't
    // refunded as well.
    stage.mUsePuzzlePreBoostersBackup = StageContext::Boosters::Empty();
    const bool hasRoom = HasRoom();
    // A copy, because the loop below removes entries from the original.
    StageContext::Boosters now = stage.mUsePuzzlePreBoosters;
    if (!hasRoom) {
        // If the stage is lost before these boosters are applied, the player gets them back. The cat with the
        // boomerangs doesn't need room.
        stage.mUsePuzzlePreBoostersBackup = now;
        stage.mUsePuzzlePreBoostersBackup.Remove(BoosterId::BoosterBoomerang);
        now = StageContext::Boosters::Empty();
        if (const Id* item = stage.mUsePuzzlePreBoosters.Find(BoosterId::BoosterBoomerang))
            now.Put(BoosterId::BoosterBoomerang, *item);
    }
    if (!now.IsEmpty()) {
        // Clears the true left by an earlier animation, which could end the wait below too early.
        m_IsShown = false;
        mPG.Hud->PlayPreBoosterAnimeEffect(ItemsOf(now), {&mPG, [this] { m_IsShown = true; }});
        // A blindfold in flight will hide some pieces.
        while (!m_IsShown || mPG.Blindfold->IsPerforming(false)) co_yield 0;
        for (const auto& [booster, item] : now) {
            GetPuzzleLog().AddUseItem(item, 1);
            // Removed before use, so a later call can't apply the booster a second time.
            stage.mUsePuzzlePreBoosters.Remove(booster);
            co_yield Use(booster);
        }
        co_yield Ending;
    }
    // Reports the room found at the start, so the result is false even if the boomerangs were just
    // applied.
    finished(hasRoom);
}

// Applies the booster when its animation ends, and calls finished after the seconds that Use
// returns. The chosen boosters in the stage context stay untouched.
void PreBoosters::Give(BoosterId booster, Id item, const Callback<>& finished) {
    const auto use = [this, booster, finished] { mPG.Clock->AddPuzzleInvoke(Use(booster), finished); };
    mPG.Hud->PlayPreBoosterAnimeEffect({item}, {&mPG, use});
}

float PreBoosters::Use(BoosterId booster) {
    constexpr float Plain = 1;
    switch (booster) {
        case BoosterId::BoosterMissile: return ChangePieces({PuzzleUtil::DrawRocket()});
        case BoosterId::BoosterBomb: return ChangePieces({PO_KIND::BOMB});
        case BoosterId::BoosterMissilexBomb: return ChangePieces({PuzzleUtil::DrawRocket(), PO_KIND::BOMB});
        case BoosterId::BoosterRainbow: return ChangePieces({Horn(mPG.Ratios->GetRandomColorPOKindFromBoard())});
        // Assigned, not multiplied, so a second one doesn't raise the factor further.
        case BoosterId::BoosterScoreUp: mScoreUpBoosterValue = Define::Item::BOOSTER_SCOREUP_MUL; return Plain;
        case BoosterId::BoosterSkillCharge:
            mPuzzleSkillChargeBoosterValue = Define::Item::BOOSTERNAME_SKILLCHARGE_MUL;
            return Plain;
        case BoosterId::BoosterMovePlus:
            mPG.Score->RecoveryMoveNum(Define::Item::BOOSTER_MOVEPLUS_ADDNUM);
            mPG.Score->AddMoveNum(Define::Item::BOOSTER_MOVEPLUS_ADDNUM);
            return Plain;
        case BoosterId::BoosterBoomerang: mPG.Assist->Begin(); return 0;
        default: return 0;
    }
}

// Changes one random piece per kind, 0.1 seconds apart, and returns the time to wait afterwards.
// For a rocket and a bomb the waits are 0 and 0.1, and the result is 0.2 + 2 * 0.1 = 0.4. Kinds
// for which no piece is left are dropped.
float PreBoosters::ChangePieces(const List<PO_KIND>& kinds) {
    const PieceList pieces = PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs());
    const int32_t trigger = PuzzleUtil::GetTriggerUniqueNumber(), count = std::min(kinds.Count(), pieces.Count());
    for (int32_t i = 0; i < count; ++i)
        Change(*pieces[i], kinds[i], CRUSHREASON::PREBOOSTER, static_cast<float>(i) * PieceStep, trigger);
    return Settling + static_cast<float>(count) * PieceStep;
}

void PreBoosters::GiveBack(bool withLimited) {
    StageContext& stage = GetStageContext();
    // Taking the backup also empties it, so a second call refunds nothing.
    const StageContext::Boosters left =
        std::exchange(stage.mUsePuzzlePreBoostersBackup, StageContext::Boosters::Empty());
    stage.mUsePuzzlePreBoosters = StageContext::Boosters::Empty(); // otherwise the next stage would use them too
    if (left.IsEmpty()) return;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    for (const auto& [booster, item] : left) {
        const auto id = static_cast<int32_t>(item);
        // The upper bounds are exclusive. Items outside these ranges aren't refunded, nor are
        // limited ones unless the caller asks.
        const bool isOwn = (item >= Id::PaidBoosterMissile && item < Id::PaidBooster_Max) ||
                           (item >= Id::FreeBoosterMissile && item < Id::FreeBooster_Max) ||
                           (withLimited && item >= Id::FreeLimitedBoosterMissile && item < Id::FreeLimitedBooster_Max);
        if (isOwn && !data->mItem->IsInfinityBoosterEnable(id))
            data->mItem->AddItemWithActionLog(id, 1, Define::ActionLog::GET_SPOT::ReturnBooster, 0, 0, false);
    }
    data->SaveItemData();
}

void PreBoosters::AddMoveItemRoutine(const Callback<>& finished) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (!data || !data->mItem->IsEnableAddMoveItem() || GetStageContext().IsBeginnerEventStage()) return finished();
    // Read once, so the log and both score calls use the same number even if the stock changes
    // during the animations. The items aren't used up here.
    const int32_t moves = data->mItem->GetItemNum(Id::AddMoveItem);
    const auto gain = [this, moves] {
        GetPuzzleLog().item_move_up += moves;
        mPG.Score->RecoveryMoveNum(moves);
        mPG.Score->AddMoveNum(moves);
    };
    const auto arrived = [this, gain, finished] {
        mPG.Hud->PlayMovePlusAnimeEffect({&mPG, gain});
        finished();
    };
    mPG.Hud->PlayAddMoveItem({&mPG, arrived});
}

void PreBoosters::ImmediatelyItemRoutine(float _waittime, const Callback<>& finished) {
    mPG.Clock->Run(GiveImmediately(_waittime, finished));
}

// All items draw from one shuffled list through next, so no piece is changed twice. What is left
// when the pieces run out is dropped.
Steps<float> PreBoosters::GiveImmediately(float wait, Callback<> finished) {
    const PieceList pieces = PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs());
    int32_t next = 0;
    for (const ImmediateItem item : mImmediatelyItems) {
        if (item.Id < Id::Immediately_Homing || item.Id > Id::Immediately_MillorBall) continue;
        const PO_KIND rocket = item.Id == Id::Immediately_Missile ? PuzzleUtil::DrawRocket() : PO_KIND::NONE;
        float delay = wait;
        // A skipped piece advances next but not i, so another piece takes its place.
        for (int32_t i = 0; i < item.Num && next < pieces.Count(); ++next) {
            PuzzleObject* piece = pieces[next];
            if (piece->mDestroyed || !piece->IsStay()) continue; // the piece was hit meanwhile
            const PO_KIND kind = item.Id == Id::Immediately_Homing       ? PO_KIND::BOOMERANG
                                 : item.Id == Id::Immediately_Bomb       ? PO_KIND::BOMB
                                 : item.Id == Id::Immediately_MillorBall ? Horn(mPG.Ratios->GetRandomPOKind())
                                                                         : rocket;
            // The effect comes first, and the change follows 0.2 seconds later.
            mPG.Clock->AddPuzzleInvoke(delay, {&mPG, [piece] { PieceEffects::MakeChangeSPPieceEffect(*piece, true); }});
            Change(*piece, kind, CRUSHREASON::NONE, delay + Settling, PuzzleUtil::GetTriggerUniqueNumber());
            delay += PieceStep;
            ++i;
        }
        // With wait 0 and two pieces, the effects start at 0 and 0.1, the changes at 0.2 and 0.3,
        // and the next item follows after 0.4.
        co_yield delay + Settling;
    }
    mImmediatelyItems.Clear();
    finished();
}
